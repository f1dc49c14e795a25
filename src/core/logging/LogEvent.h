#pragma once

#include <chrono>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

enum class LogLevel { Verbose, Debug, Information, Warning, Error, Fatal };

// A value in a log event, such as a string or a number.
class LogValue {
public:
    using Sequence = std::vector<std::string>;

    LogValue() = default;
    LogValue(bool value) : value(value) {}
    template <class T>
        requires std::is_integral_v<T>
    LogValue(T value) : value(static_cast<int64_t>(value)) {}
    LogValue(double value) : value(value) {}
    LogValue(std::string_view value) : value(std::string(value)) {}
    LogValue(const char* value) : value(std::string(value)) {}
    LogValue(const std::string& value) : value(value) {}
    LogValue(const Sequence& value) : value(value) {}

    void AppendJson(std::string& text) const;
    // Returns the value as text. The format sets the number of decimals: "0.00" means two.
    std::string Render(std::string_view format) const;

private:
    std::variant<std::monostate, bool, int64_t, double, std::string, Sequence> value;
};

struct LogEvent {
    std::chrono::system_clock::time_point time;
    LogLevel level;
    std::string messageTemplate;
    std::string exception;  // empty if no exception was logged
    std::vector<std::pair<std::string, LogValue>> properties;

    const LogValue* Find(std::string_view name) const;
    void AddIfAbsent(std::string_view name, LogValue value);
    void Overwrite(std::string_view name, LogValue value);
};

// Adds properties to log events.
class ILogEventEnricher {
public:
    virtual ~ILogEventEnricher() = default;
    virtual void Enrich(LogEvent& event) const = 0;
};
