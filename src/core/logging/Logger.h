#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "core/logging/LogEvent.h"

using LogEnricher = std::shared_ptr<const ILogEventEnricher>;

// Writes structured logs. Pass a message with named placeholders, and then their values in the same order.
//
//   Logger::LogError("Tournament Match {MatchId} already exists", matchId);
//
// Never log tokens, keys or other credentials. Thread-safe.
class LoggerInstance {
public:
    LoggerInstance() = default;
    explicit LoggerInstance(LogEnricher enricher) : enricher(std::move(enricher)) {}

    template <class... Values>
    void Log(LogLevel level, std::string_view messageTemplate, const Values&... values) const {
        if (IsEnabled(level)) Write(level, "", messageTemplate, {LogValue(values)...});
    }
    template <class... Values>
    void Log(LogLevel level, const std::exception& error, std::string_view messageTemplate,
             const Values&... values) const {
        if (IsEnabled(level)) Write(level, Describe(error), messageTemplate, {LogValue(values)...});
    }

    template <class... Args>
    void LogVerbose(const Args&... args) const {
        Log(LogLevel::Verbose, args...);
    }
    template <class... Args>
    void LogDebug(const Args&... args) const {
        Log(LogLevel::Debug, args...);
    }
    template <class... Args>
    void LogInfo(const Args&... args) const {
        Log(LogLevel::Information, args...);
    }
    template <class... Args>
    void LogWarning(const Args&... args) const {
        Log(LogLevel::Warning, args...);
    }
    template <class... Args>
    void LogError(const Args&... args) const {
        Log(LogLevel::Error, args...);
    }
    template <class... Args>
    void LogFatal(const Args&... args) const {
        Log(LogLevel::Fatal, args...);
    }

private:
    static bool IsEnabled(LogLevel level);
    static std::string Describe(const std::exception& error);
    void Write(LogLevel level, std::string exception, std::string_view messageTemplate,
               std::vector<LogValue> values) const;

    LogEnricher enricher;
};

// The logger of the whole process. It writes each event to standard output as a line of JSON, or passes it to a custom
// sink.
class Logger {
public:
    using Sink = std::function<void(const LogEvent&)>;

    static ::LogLevel GetLogLevel() { return level; }
    static void SetLogLevel(::LogLevel minimum) { level = minimum; }
    // Enrichers add properties to every event of this process. A sink, if set, receives the events instead of standard
    // output, for example in tests.
    static void AddEnricher(LogEnricher enricher);
    static void SetSink(Sink sink);
    static void WriteToStandardOutput(const LogEvent& event);

    // Returns a logger whose events also get the properties that this enricher adds.
    static LoggerInstance ForContext(LogEnricher enricher) { return LoggerInstance(std::move(enricher)); }

    template <class... Args>
    static void LogVerbose(const Args&... args) {
        LoggerInstance().LogVerbose(args...);
    }
    template <class... Args>
    static void LogDebug(const Args&... args) {
        LoggerInstance().LogDebug(args...);
    }
    template <class... Args>
    static void LogInfo(const Args&... args) {
        LoggerInstance().LogInfo(args...);
    }
    template <class... Args>
    static void LogWarning(const Args&... args) {
        LoggerInstance().LogWarning(args...);
    }
    template <class... Args>
    static void LogError(const Args&... args) {
        LoggerInstance().LogError(args...);
    }
    template <class... Args>
    static void LogFatal(const Args&... args) {
        LoggerInstance().LogFatal(args...);
    }

private:
    friend class LoggerInstance;
    static inline std::atomic<::LogLevel> level = ::LogLevel::Error;
};

// Adds enrichers to all events that this thread logs while the scope exists. The enrichers must outlive the scope.
class [[nodiscard]] LogScope {
public:
    explicit LogScope(const std::vector<LogEnricher>& enrichers);
    LogScope(const LogScope&) = delete;
    ~LogScope();

private:
    size_t count;
};
