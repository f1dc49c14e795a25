#include "core/reports/Monitor.h"

#include "core/logging/EngineConsole.h"

namespace Marrowvale {

void Monitor::LogEvent(const std::string& eventId, const Parameters& parameters) const {
    Parameters all = DefaultParameters;
    for (const auto& [key, value] : parameters) all[key] = value;
    std::string text;
    for (const auto& [key, value] : all) text += (text.empty() ? "" : ";") + key + "=" + value;
    Write(eventId, text);
}

void Monitor::Write(const std::string& eventId, const std::string& parameters) const {
    WriteToConsole(ConsoleLine::Warning,
                   "Monitor: Event logged = " + Id + "." + eventId + " parameters=> " + parameters);
}

}  // namespace Marrowvale
