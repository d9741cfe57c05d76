#include "core/CacheServer.h"

#include "core/BaseBuffer.h"

QString CacheServer::GetCache()
{
    const BaseBuffer &buffer = BaseBuffer::sharedInstance();
    return buffer.isAllExpired() ? "0.0M" : QString::number(double(buffer.size()) / (1024 * 1024), 'f', 2) + " M";
}

bool CacheServer::ClearCache()
{
    return BaseBuffer::sharedInstance().clear();
}
