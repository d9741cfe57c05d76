#include "platform/PushChannel.h"

PushChannel &PushChannel::shared()
{
    static PushChannel channel;
    return channel;
}
