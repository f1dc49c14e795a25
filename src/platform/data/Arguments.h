#pragma once

#include <span>
#include <string>
#include <string_view>

#include "platform/data/DataError.h"
#include "platform/data/ParseNumber.h"

namespace Platform {

// Reads command-line arguments one after the other. Each option can be followed by values.
class Arguments {
public:
    explicit Arguments(std::span<const char* const> words) : words(words) {}

    bool IsEmpty() const { return words.empty(); }
    // Returns true if the next argument is a value and not another option.
    bool HasValue() const { return !IsEmpty() && !std::string_view(words.front()).starts_with("--"); }
    // Returns the next value. Throws a DataError if the option has none.
    std::string_view Value(std::string_view option) {
        if (!HasValue()) throw DataError("Missing value after " + std::string(option));
        return Next();
    }
    // Returns the option's next value as a number. Throws a DataError if the value is missing, not a number or out of
    // range.
    template <class Number>
    Number Value(std::string_view option, Number least, Number most) {
        return Within(option, Value(option), least, most);
    }
    std::string_view Next() {
        const std::string_view next = words.front();
        words = words.subspan(1);
        return next;
    }

    template <class Number>
    static Number Within(std::string_view option, std::string_view text, Number least, Number most) {
        const auto number = ParseNumber<Number>(text);
        if (!number || !(*number >= least && *number <= most)) {
            throw DataError("\"" + std::string(text) + "\" is not a valid value for " + std::string(option));
        }
        return *number;
    }
    static DataError Unknown(std::string_view option) {
        return DataError("Unknown option " + std::string(option) + "; --help lists all options");
    }

private:
    std::span<const char* const> words;
};

}  // namespace Platform
