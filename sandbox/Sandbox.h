#pragma once

#include "sandbox/Handler.h"

#include <chrono>

// The local platform: the national service and one province, each on a port of its own, with one memory.
// Tests tell it what to refuse, delay or cut off, and ask what it received.
class Sandbox
{
public:
    using Answer = sandbox::Answer;

    // On free ports, unless told which.
    explicit Sandbox(quint16 nationalPort = 0, quint16 provincePort = 0);
    ~Sandbox();

    QString nationalUrl() const;
    QString provinceUrl() const;

    // From now on, until allow(). Paths are written as the services write them.
    void answerWith(const QString &path, const Answer &answer);
    void refuse(const QString &path, const QString &code, const QString &message = {});
    void refuse(const QString &path); // "系统繁忙，请稍后再试"
    void delay(const QString &path, std::chrono::milliseconds time);
    void cutOff(const QString &path); // in the middle of its answer
    void allow(const QString &path);

    void expireSessions();
    void signInElsewhere();

    int count(const QString &path) const;
    sandbox::Call last(const QString &path) const; // the request received last

    // What the handlers remember, to look at or to prepare.
    template<class State>
    State &state()
    {
        return memory_.of<State>();
    }

private:
    class Server;
    sandbox::Memory memory_;
    std::unique_ptr<Server> server_;
};
