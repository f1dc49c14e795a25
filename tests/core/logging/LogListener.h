#pragma once

#include <string>
#include <vector>

#include "core/logging/Logger.h"

// While this object exists, log messages are sent to it instead of standard output.
class LogListener {
public:
    LogListener(LogLevel minimum, Logger::Sink hear) {
        Logger::SetLogLevel(minimum);
        Logger::SetSink(std::move(hear));
    }
    explicit LogListener(Logger::Sink hear) : LogListener(Logger::GetLogLevel(), std::move(hear)) {}
    // Records only the message templates, without their arguments.
    LogListener(LogLevel minimum, std::vector<std::string>& messages)
        : LogListener(minimum, [&](const LogEvent& event) { messages.push_back(event.messageTemplate); }) {}
    explicit LogListener(std::vector<std::string>& messages) : LogListener(Logger::GetLogLevel(), messages) {}
    // Discards all log messages, for tests that cause errors on purpose.
    LogListener() : LogListener([](const LogEvent&) {}) {}
    LogListener(const LogListener&) = delete;
    ~LogListener() {
        Logger::SetSink(Logger::WriteToStandardOutput);
        Logger::SetLogLevel(before);
    }

private:
    const LogLevel before = Logger::GetLogLevel();
};
