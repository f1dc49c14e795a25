#include "backend/players/BotPeople.h"

#include "platform/data/DataError.h"

namespace Backend {

void BotPeople::Check() const {
    if (content.empty()) throw Platform::DataError("there are no regions");
    for (const Region& region : content) {
        if (region.names.empty() || region.families.empty())
            throw Platform::DataError("the region " + region.regionFlag + " has no names");
    }
}

size_t BotPeople::Count() const {
    const Region& region = content.at(0);
    return content.size() * region.names.size() * region.families.size();
}

BotPeople::Person BotPeople::Get(size_t number) const {
    const Region& region = content.at(number % content.size());
    const size_t inRegion = number / content.size();
    const size_t name = inRegion % region.names.size();
    // Add the index of the first name. Otherwise, consecutive people in a region would have the same family name.
    const size_t family = (inRegion / region.names.size() + name) % region.families.size();
    return {region.names[name] + " " + region.families[family], region.regionFlag, region.hoursAhead};
}

}  // namespace Backend
