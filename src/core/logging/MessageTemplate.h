#pragma once

#include <string_view>
#include <vector>

// The named holes of a message template: "Match {MatchId} took {Elapsed:0.00} s". Doubled braces are text.
struct MessageHole {
    std::string_view name;
    std::string_view format;
};

std::vector<MessageHole> FindHoles(std::string_view messageTemplate);
