#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "core/time/DateTime.h"
#include "platform/loop/Event.h"

namespace Marrowvale {

class MainThreadDispatcher;

// Reports an exception that was caught and goes no further: to the log, and to those who listen, such as a crash
// reporter. From any thread.
void LogException(const std::exception& error, std::string_view message);
// The same of the one that is being handled, whatever its type.
void LogCaughtException(std::string_view message);
// Of one that stands in the log already.
void ReportException(const std::exception& error, std::string_view message);
// Like LogException, for an expectation that was broken without an exception; the reason says which. Logger::LogError
// only writes a line.
void ReportError(const std::string& reason);

struct ExceptionReport {
    std::string type;       // empty for a broken expectation
    std::string text;       // what the exception says, or the reason
    std::string message;    // of whoever has caught it
    std::string callStack;  // to where it was thrown
    DateTime time;
};
// Heard on the main thread.
Platform::Event<const ExceptionReport&>& OnExceptionReported();
// That is the one which calls this. What others report is heard once it gets to it.
void HearOtherThreads(const MainThreadDispatcher& dispatcher);

}  // namespace Marrowvale
