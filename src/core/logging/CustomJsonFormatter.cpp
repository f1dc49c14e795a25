#include "core/logging/CustomJsonFormatter.h"

#include <cstdio>
#include <ctime>

#include "core/logging/MessageTemplate.h"
#include "platform/data/JsonText.h"

using Platform::Json::AppendString;

namespace {

constexpr const char* LevelNames[] = {"Verbose", "Debug", "Information", "Warning", "Error", "Fatal"};

// 2026-01-05T10:00:00.1234567Z
std::string UtcText(std::chrono::system_clock::time_point time) {
    using namespace std::chrono;
    const auto ticks = duration_cast<duration<int64_t, std::ratio<1, 10'000'000>>>(time.time_since_epoch()).count();
    const std::time_t seconds = ticks / 10'000'000;
    std::tm utc{};
    gmtime_r(&seconds, &utc);
    char text[40];
    const size_t length = std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%S", &utc);
    std::snprintf(text + length, sizeof text - length, ".%07dZ", static_cast<int>(ticks % 10'000'000));
    return text;
}

}  // namespace

std::string CustomJsonFormatter::FormatEvent(const LogEvent& event) {
    std::string line = "{\"time\":\"" + UtcText(event.time) + "\",\"msg\":";
    AppendString(line, event.messageTemplate);

    bool formatted = false;
    for (const MessageHole& hole : FindHoles(event.messageTemplate)) {
        if (hole.format.empty()) continue;
        line += std::exchange(formatted, true) ? "," : ",\"@r\":[";
        const LogValue* value = event.Find(hole.name);
        AppendString(line, value ? value->Render(hole.format) : "{" + std::string(hole.name) + "}");
    }
    if (formatted) line += ']';

    line += ",\"level\":\"";
    line += LevelNames[static_cast<int>(event.level)];
    line += '"';
    if (!event.exception.empty()) {
        line += ",\"@x\":";
        AppendString(line, event.exception);
    }
    for (const auto& [name, value] : event.properties) {
        line += ',';
        AppendString(line, name.starts_with('@') ? "@" + name : name);
        line += ':';
        value.AppendJson(line);
    }
    return line + '}';
}
