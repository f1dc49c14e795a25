#pragma once

#include <string>

#include "core/logging/LogEvent.h"

// The log line: one JSON object with the fixed members first, then the event's properties in their order.
class CustomJsonFormatter {
public:
    // Without a line end.
    static std::string FormatEvent(const LogEvent& event);
};
