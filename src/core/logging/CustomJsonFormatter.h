#pragma once

#include <string>

#include "core/logging/LogEvent.h"

// Formats an event as a line of the log: a JSON object with the fixed members first, then the event's properties in
// their order.
class CustomJsonFormatter {
public:
    // Returns the line without a line break at its end.
    static std::string FormatEvent(const LogEvent& event);
};
