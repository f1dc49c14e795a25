#pragma once

#include <boost/json/fwd.hpp>
#include <string>

#include "core/time/DateTime.h"
#include "model/people/PlayerOnlineStatus.h"

namespace Metagame {

// A player as rankings and lists of friends show him.
struct UIRankingEntry {
    int32_t Rank = 0;
    int32_t Trophies = 0;
    std::string Name;
    bool IsPlayer = false;  // who plays here
    std::string PublicId;
    std::string ProviderUserPicURL;
    std::string RegionFlag;
    std::string Stack;  // the back-end that serves him
    Marrowvale::DateTime UpdatedAt;
    bool DiffStack = false;  // another one than the player's
    PlayerOnlineStatus OnlineStatus = PlayerOnlineStatus::Offline;

    static UIRankingEntry FromJson(const boost::json::object& json, const std::string& playersPublicId,
                                   const std::string& playersStack);

    bool IsOnline() const { return OnlineStatus != PlayerOnlineStatus::Offline; }
};

}  // namespace Metagame
