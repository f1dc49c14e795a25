#pragma once

#include "core/logging/Logger.h"

// Hears what is logged during its life, in place of standard output.
class LogListener {
public:
    LogListener(LogLevel minimum, Logger::Sink hear) {
        Logger::SetLogLevel(minimum);
        Logger::SetSink(std::move(hear));
    }
    explicit LogListener(Logger::Sink hear) : LogListener(Logger::GetLogLevel(), std::move(hear)) {}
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
