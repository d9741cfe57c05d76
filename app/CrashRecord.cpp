#include "app/CrashRecord.h"

#include "platform/Documents.h"

#include <QFile>

#include <csignal>
#include <cstring>
#include <exception>
#include <execinfo.h>
#include <fcntl.h>
#include <sys/resource.h>
#include <unistd.h>

namespace {

// Fixed storage: a program that is going down can't ask for more.
char path[1024];

QString recordFile()
{
    return documentsPath() + "/crash.txt";
}

/// Only calls that are allowed in a signal handler. Addresses and function names hold no texts that a person typed.
void leaveRecord(int signal)
{
    const int file = open(path, O_WRONLY | O_CREAT | O_TRUNC, 0600);
    if (file >= 0) {
        const char *name = sigabbrev_np(signal);
        [[maybe_unused]] const auto written = write(file, name, std::strlen(name)) + write(file, "\n", 1);
        void *frames[64];
        backtrace_symbols_fd(frames, backtrace(frames, 64), file);
        close(file);
    }
    std::signal(signal, SIG_DFL);
    std::raise(signal);
}

/// The system's own record would hold all memory, and with it the password.
void preventCoreDumps()
{
    rlimit core{};
    getrlimit(RLIMIT_CORE, &core);
    core.rlim_cur = qMin<rlim_t>(1, core.rlim_max); // unlike 0 it also counts for a program that collects dumps
    setrlimit(RLIMIT_CORE, &core);
}

} // namespace

void recordCrashes()
{
    preventCoreDumps();
    qstrncpy(path, QFile::encodeName(recordFile()).constData(), sizeof path);
    void *frame;
    backtrace(&frame, 1); // its first call loads a library, which must not happen in the handler
    for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT})
        std::signal(signal, leaveRecord);
}

QString earlierCrash()
{
    QFile file(recordFile());
    constexpr qint64 most = 64 * 1024;
    return file.open(QFile::ReadOnly) ? QString::fromUtf8(file.read(most)) : QString();
}

void forgetCrash()
{
    QFile::remove(recordFile());
}
