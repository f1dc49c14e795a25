#pragma once

#include <map>
#include <string>
#include <string_view>

namespace Backend {

// The target of a request, such as "/friends?id=a&id=b", split into path and parameters. Escaped characters are
// decoded.
struct Target {
    explicit Target(std::string_view text);

    std::string path;
    std::multimap<std::string, std::string> parameters;

    // Returns the value of the first parameter with this name, or `absent` if there is none.
    std::string Get(const std::string& name, const std::string& absent = "") const {
        const auto found = parameters.find(name);
        return found == parameters.end() ? absent : found->second;
    }
    // Returns a parameter as a number, or `absent` if it isn't a number. Limits the result to the range from 1 to
    // `most`.
    int32_t GetNumber(const std::string& name, int32_t absent, int32_t most) const;
};

}  // namespace Backend
