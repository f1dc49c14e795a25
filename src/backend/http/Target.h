#pragma once

#include <map>
#include <string>
#include <string_view>

namespace Backend {

// What a request asks for, as somebody meant it before it was escaped: "/friends?id=a&id=b".
struct Target {
    explicit Target(std::string_view text);

    std::string path;
    std::multimap<std::string, std::string> parameters;

    // The first of that name.
    std::string Get(const std::string& name, const std::string& absent = "") const {
        const auto found = parameters.find(name);
        return found == parameters.end() ? absent : found->second;
    }
    // A number within limits, also when something else was said.
    int32_t GetNumber(const std::string& name, int32_t absent, int32_t most) const;
};

}  // namespace Backend
