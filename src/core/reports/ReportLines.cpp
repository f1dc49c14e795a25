#include "core/reports/ReportLines.h"

#include "core/time/DateTime.h"
#include "platform/data/JsonText.h"

using Platform::Json::AppendString;

namespace Marrowvale {

namespace {

void AppendObject(std::string& line, const auto& members, auto appendValue) {
    line += '{';
    for (const auto& [name, value] : members) {
        if (line.back() != '{') line += ',';
        AppendString(line, name);
        line += ':';
        appendValue(value);
    }
    line += '}';
}

}  // namespace

std::string ReportLines::Begin(DateTime time, const char* kind, const std::string& name) {
    std::string line = R"({"time":")" + FormatRoundTrip(time) + "\",\"" + kind + "\":";
    AppendString(line, name);
    return line;
}

void ReportLines::End(std::string line) {
    line += R"(,"userId":)";
    AppendString(line, userId);
    Write(line + "}\n");
}

void ReportLines::LogEvent(const std::string& name, const AnalyticsParameters& parameters, DateTime time) {
    std::string line = Begin(time, "event", name);
    if (!parameters.empty()) {
        line += R"(,"parameters":)";
        AppendObject(line, parameters, [&](const AnalyticsValue& value) { value.AppendJson(line); });
    }
    End(std::move(line));
}

void ReportLines::RecordException(const std::string& type, const std::string& message, DateTime time) {
    std::string line = Begin(time, "exception", type) + R"(,"message":)";
    AppendString(line, message);
    line += R"(,"keys":)";
    AppendObject(line, keys, [&](const std::string& value) { AppendString(line, value); });
    End(std::move(line));
}

}  // namespace Marrowvale
