#pragma once

#include <string>

#include "core/logging/LogEvent.h"

// Formats a log event as a JSON object. The fixed members come first, followed by the event's properties.
class CustomJsonFormatter {
public:
    // Returns one line, without a line break at its end.
    static std::string FormatEvent(const LogEvent& event);
};
