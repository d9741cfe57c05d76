#pragma once

class ViewController;

/// A screen to which the payment page returns: a list of fines, of orders, of fees.
class AwaitsPayment
{
public:
    /// The page has closed. Whether anything was paid, only the server knows: ask it again.
    virtual void paymentEnded() = 0;

protected:
    ~AwaitsPayment() = default;
};

/// Leaves a payment page for the first screen, from the root, that waits for a payment, and tells it. Where none does,
/// only the page goes.
void returnFromPayment(ViewController &page);
