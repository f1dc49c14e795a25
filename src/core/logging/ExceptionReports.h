#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "platform/loop/Event.h"

namespace Marrowvale {

// Reports an exception that was caught and goes no further: to the log, and to those who listen, such as a crash
// reporter. For the main thread.
void LogException(const std::exception& error, std::string_view message);
// The same for an expectation that was broken without an exception; the reason says which. Logger::LogError only writes
// a line.
void ReportError(const std::string& reason);

Platform::Event<const std::exception&, std::string_view>& OnExceptionReported();

}  // namespace Marrowvale
