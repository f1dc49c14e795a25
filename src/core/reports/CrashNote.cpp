#include "core/reports/CrashNote.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <climits>
#include <csignal>
#include <cstdio>
#include <ctime>
#include <exception>
#include <sstream>
#include <tuple>

#include "core/reports/CallStack.h"
#include "platform/data/Files.h"
#include "platform/data/TypeName.h"

namespace Marrowvale {

namespace {

// Buffers of fixed size, because a crashing program might be unable to allocate memory. For the same reason, the path
// and the version are stored in advance.
char notePath[PATH_MAX];
char programVersion[64];
char unhandled[256];  // the message of the unhandled exception

void WriteNote(int signal, const void* endOfHandler) {
    const int file = open(notePath, O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    char text[512];
    const int length =
        std::snprintf(text, sizeof text, "%s\n%lld\nsignal %d%s%s\n", programVersion,
                      static_cast<long long>(std::time(nullptr)), signal, *unhandled ? ", " : "", unhandled);
    std::ignore = write(file, text, static_cast<size_t>(length));
    WriteCallStack(file, endOfHandler);
    close(file);
}

void OnSignal(int signal) {
    constexpr unsigned Longest = 5;  // in seconds; after this time, the program ends even if writing hangs
    static std::atomic_flag isWriting;
    alarm(Longest);
    while (isWriting.test_and_set()) pause();  // if other threads crash too, they wait here until the program ends
    WriteNote(signal, __builtin_return_address(0));
    std::signal(signal, SIG_DFL);
    raise(signal);
}

int64_t LastWritten(const std::filesystem::path& file) {
    struct stat status{};
    stat(file.c_str(), &status);
    return status.st_mtim.tv_sec;
}

std::terminate_handler terminateAsUsual;

void OnTerminate() {
    try {
        if (std::current_exception()) throw;
    } catch (const std::exception& error) {
        std::snprintf(unhandled, sizeof unhandled, "%s: %s", Platform::TypeName(typeid(error)).c_str(), error.what());
    } catch (...) {
    }
    terminateAsUsual();
}

}  // namespace

void CrashNote::WriteOnCrash(const std::filesystem::path& file, const std::string& version) {
    if (file.native().size() >= sizeof notePath) return;
    std::snprintf(notePath, sizeof notePath, "%s", file.c_str());
    std::snprintf(programVersion, sizeof programVersion, "%s", version.c_str());
    std::ignore = CallStack();         // loads libgcc now, because the handler can't
    static char ownStack[256 * 1024];  // used by the handler, because the normal stack might be full
    const stack_t stack{.ss_sp = ownStack, .ss_flags = 0, .ss_size = sizeof ownStack};
    sigaltstack(&stack, nullptr);
    struct sigaction action{};
    action.sa_handler = OnSignal;
    action.sa_flags = SA_ONSTACK;
    sigfillset(&action.sa_mask);
    sigdelset(&action.sa_mask, SIGALRM);
    for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) sigaction(signal, &action, nullptr);
    if (std::get_terminate() != OnTerminate) terminateAsUsual = std::set_terminate(OnTerminate);
}

std::optional<CrashNote> CrashNote::Read(const std::filesystem::path& file) {
    std::istringstream text;
    try {
        text.str(Platform::ReadFile(file));
    } catch (const Platform::DataError&) {
        return std::nullopt;
    }
    CrashNote note;
    long long seconds = 0;
    std::getline(text, note.version);
    // If the disk was full, the note is empty. In this case, use the time when the file was written.
    if (!(text >> seconds >> std::ws)) seconds = LastWritten(file);
    note.time = FromEpoch(seconds);
    std::getline(text, note.reason);
    note.callStack.assign(std::istreambuf_iterator<char>(text), {});
    return note;
}

}  // namespace Marrowvale
