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
// Like LogException, but for the exception that is currently being handled, whatever its type.
void LogCaughtException(std::string_view message);
// Like LogException, but only notifies the listeners, because the exception is already in the log.
void ReportException(const std::exception& error, std::string_view message);
// Logs an unexpected situation that didn't cause an exception, and reports it to listeners. If a line in the log is
// enough, use Logger::LogError instead.
void ReportError(const std::string& reason);

struct ExceptionReport {
    std::string type;       // empty if there was no exception
    std::string text;       // the exception's what(), or the reason passed to ReportError
    std::string message;    // the message passed to LogException
    std::string callStack;  // shows where the exception was thrown
    DateTime time;
};
// Returns the event that is raised on the main thread for each report.
Platform::Event<const ExceptionReport&>& OnExceptionReported();
// Makes the calling thread the main thread. Reports from other threads then reach the listeners through the dispatcher.
void SetMainThread(const MainThreadDispatcher& dispatcher);

}  // namespace Marrowvale
