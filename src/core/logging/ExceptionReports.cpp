#include "core/logging/ExceptionReports.h"

#include <mutex>
#include <optional>
#include <stdexcept>
#include <thread>

#include "core/logging/Logger.h"
#include "core/reports/CallStack.h"
#include "core/tasks/MainThreadDispatcher.h"
#include "platform/data/TypeName.h"

namespace Marrowvale {

namespace {

struct MainThread {
    std::thread::id id;
    MainThreadDispatcher dispatcher;
};
std::mutex mutex;
std::optional<MainThread> mainThread;

// Returns the main thread's dispatcher. Returns nothing if this is the main thread, or if no main thread was set.
std::optional<MainThreadDispatcher> WayToMainThread() {
    const std::lock_guard lock(mutex);
    if (!mainThread || mainThread->id == std::this_thread::get_id()) return std::nullopt;
    return mainThread->dispatcher;
}

void Report(ExceptionReport report) {
    report.callStack = CallStack();
    report.time = DeviceUtcNow();
    const auto way = WayToMainThread();
    if (!way) return OnExceptionReported()(report);
    way->Dispatch([report = std::move(report)] { OnExceptionReported()(report); });
}

}  // namespace

void LogException(const std::exception& error, std::string_view message) {
    Logger::LogError(error, "{0}", message);
    ReportException(error, message);
}

void ReportException(const std::exception& error, std::string_view message) {
    Report({.type = Platform::TypeName(typeid(error)), .text = error.what(), .message = std::string(message)});
}

void LogCaughtException(std::string_view message) {
    try {
        throw;
    } catch (const std::exception& error) {
        LogException(error, message);
    } catch (...) {
        LogException(std::runtime_error("an exception of an unknown type"), message);
    }
}

void ReportError(const std::string& reason) {
    Logger::LogError("{0}", reason);
    Report({.text = reason});
}

Platform::Event<const ExceptionReport&>& OnExceptionReported() {
    static Platform::Event<const ExceptionReport&> event;
    return event;
}

void SetMainThread(const MainThreadDispatcher& dispatcher) {
    const std::lock_guard lock(mutex);
    mainThread = MainThread{std::this_thread::get_id(), dispatcher};
}

}  // namespace Marrowvale
