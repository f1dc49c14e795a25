#pragma once

#include <string>
#include <vector>

#include "core/logging/Logger.h"

// Hears what is logged during its life, in place of standard output.
class LogListener {
public:
    LogListener(LogLevel minimum, Logger::Sink hear) {
        Logger::SetLogLevel(minimum);
        Logger::SetSink(std::move(hear));
    }
    explicit LogListener(Logger::Sink hear) : LogListener(Logger::GetLogLevel(), std::move(hear)) {}
    // Keeps the messages, without what fills their places.
    LogListener(LogLevel minimum, std::vector<std::string>& messages)
        : LogListener(minimum, [&](const LogEvent& event) { messages.push_back(event.messageTemplate); }) {}
    explicit LogListener(std::vector<std::string>& messages) : LogListener(Logger::GetLogLevel(), messages) {}
    // For what is expected to complain.
    LogListener() : LogListener([](const LogEvent&) {}) {}
    LogListener(const LogListener&) = delete;
    ~LogListener() {
        Logger::SetSink(Logger::WriteToStandardOutput);
        Logger::SetLogLevel(before);
    }

private:
    const LogLevel before = Logger::GetLogLevel();
};
