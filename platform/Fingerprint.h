#pragma once

enum class FingerprintOutcome { Accepted, NotRecognised, Cancelled, OtherWayChosen, LockedOut, NotAvailable };

// The phone's own prompt for the owner's finger. It is available only where a sensor is connected: a desktop has
// none, so a setting or a test connects one that asks a person.
class Fingerprint
{
public:
    using Reply = std::function<void(FingerprintOutcome)>;
    using Sensor = std::function<void(const QString &reason, Reply reply)>;

    static void connect(Sensor sensor); // an empty one takes it away
    static bool isAvailable();

    // The reply comes later, never from within this call.
    static void ask(const QString &reason, Reply reply);
};
