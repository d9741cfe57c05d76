#include "platform/Fingerprint.h"

#include "platform/Timer.h"

static Fingerprint::Sensor connected;

void Fingerprint::connect(Sensor sensor)
{
    connected = std::move(sensor);
}

bool Fingerprint::isAvailable()
{
    return bool(connected);
}

void Fingerprint::ask(const QString &reason, Reply reply)
{
    runLater(0, [reason, reply = std::move(reply)] {
        if (connected)
            connected(reason, reply);
        else
            reply(FingerprintOutcome::NotAvailable);
    });
}
