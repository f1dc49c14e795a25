#include "match/replay/ReplayInfo.h"

namespace Gameplay {

std::map<std::string, int16_t> BasicMatchInfo::GameIds() const {
    std::map<std::string, int16_t> ids;
    for (const BasicGameplayProfileInfo& profile : profiles) ids[profile.playerId] = profile.id;
    return ids;
}

std::map<int16_t, std::string> BasicMatchInfo::MetagameIds() const {
    std::map<int16_t, std::string> ids;
    for (const BasicGameplayProfileInfo& profile : profiles) ids[profile.id] = profile.playerId;
    return ids;
}

}  // namespace Gameplay
