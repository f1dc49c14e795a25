#pragma once

#include <string_view>
#include <vector>

// A named placeholder in a log message, such as {MatchId} or {Elapsed:0.00}. Write {{ or }} for a plain brace.
struct MessageHole {
    std::string_view name;
    std::string_view format;
};

std::vector<MessageHole> FindHoles(std::string_view messageTemplate);
