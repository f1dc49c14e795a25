#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/data/Fields.h"

namespace Backend {

// The names and countries that bots pretend to have.
class BotPeople {
public:
    struct Person {
        std::string name;
        std::string regionFlag;
        int32_t hoursAhead = 0;  // time difference to UTC where the person lives
    };

    // Throws a DataError if there are no regions, or if a region has no names.
    void Check() const;
    // Returns the number of different names.
    size_t Count() const;
    // Returns a person for any number. Consecutive numbers give people from different regions. Beyond Count(), people
    // repeat.
    Person Get(size_t number) const;

    FIELDS(content)

private:
    struct Region {
        std::string regionFlag;
        int32_t hoursAhead = 0;
        std::vector<std::string> names, families;

        FIELDS(regionFlag, hoursAhead, names, families)
    };
    std::vector<Region> content;  // all regions have the same number of names
};

}  // namespace Backend
