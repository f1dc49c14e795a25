#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/data/Fields.h"

namespace Backend {

// Who bots pretend to be.
class BotPeople {
public:
    struct Person {
        std::string name;
        std::string regionFlag;
        int32_t hoursAhead = 0;  // of UTC, where he lives
    };

    // Throws a DataError when somebody could be without a name.
    void Check() const;
    // So many different names there are.
    size_t Count() const;
    // Neighbours in number come from different regions. Beyond the last one they begin anew.
    Person Get(size_t number) const;

    FIELDS(content)

private:
    struct Region {
        std::string regionFlag;
        int32_t hoursAhead = 0;
        std::vector<std::string> names, families;

        FIELDS(regionFlag, hoursAhead, names, families)
    };
    std::vector<Region> content;  // with equally many names each
};

}  // namespace Backend
