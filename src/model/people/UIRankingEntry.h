#pragma once

#include <boost/json/fwd.hpp>
#include <string>

#include "core/time/DateTime.h"
#include "model/people/PlayerOnlineStatus.h"

namespace Metagame {

// A player in a ranking or in a list of friends.
struct UIRankingEntry {
    int32_t Rank = 0;
    int32_t Trophies = 0;
    std::string Name;
    bool IsPlayer = false;  // whether this is the local player
    std::string PublicId;
    std::string ProviderUserPicURL;
    std::string RegionFlag;
    std::string Stack;  // the back-end on which the player is registered
    Marrowvale::DateTime UpdatedAt;
    bool DiffStack = false;  // whether the local player uses a different back-end
    PlayerOnlineStatus OnlineStatus = PlayerOnlineStatus::Offline;

    static UIRankingEntry FromJson(const boost::json::object& json, const std::string& playersPublicId,
                                   const std::string& playersStack);

    bool IsOnline() const { return OnlineStatus != PlayerOnlineStatus::Offline; }
};

}  // namespace Metagame
