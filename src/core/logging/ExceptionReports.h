#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "core/time/DateTime.h"
#include "platform/loop/Event.h"

namespace Marrowvale {

class MainThreadDispatcher;

// Logs an exception that was caught and isn't rethrown, and reports it to listeners, such as a crash reporter. Can be
// called on any thread.
void LogException(const std::exception& error, std::string_view message);
// Like LogException, but for the exception that is being handled, whatever its type.
void LogCaughtException(std::string_view message);
// Like LogException, but for an exception that is already in the log.
void ReportException(const std::exception& error, std::string_view message);
// Like LogException, but for an unmet expectation without an exception. Use Logger::LogError instead if a line in the
// log is enough.
void ReportError(const std::string& reason);

struct ExceptionReport {
    std::string type;       // empty for an unmet expectation
    std::string text;       // the exception's what(), or the reason
    std::string message;    // from the code that caught the exception
    std::string callStack;  // shows where the exception was thrown
    DateTime time;
};
// Raised on the main thread for each report.
Platform::Event<const ExceptionReport&>& OnExceptionReported();
// Makes the calling thread the main thread. Reports from other threads are passed on to it through the dispatcher.
void HearOtherThreads(const MainThreadDispatcher& dispatcher);

}  // namespace Marrowvale
