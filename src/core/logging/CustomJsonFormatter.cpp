#include "core/logging/CustomJsonFormatter.h"

#include <utility>

#include "core/logging/MessageTemplate.h"
#include "core/time/DateTime.h"
#include "platform/data/JsonText.h"

using Platform::Json::AppendString;

namespace {

constexpr const char* LevelNames[] = {"Verbose", "Debug", "Information", "Warning", "Error", "Fatal"};

}  // namespace

std::string CustomJsonFormatter::FormatEvent(const LogEvent& event) {
    std::string line = "{\"time\":\"" +
                       Marrowvale::FormatRoundTrip(std::chrono::floor<Marrowvale::TimeSpan>(event.time)) +
                       "\",\"msg\":";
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
