#pragma once

#include <boost/json/object.hpp>

#include "match/data/MatchmakingData.h"

namespace Metagame {

class BotsConfig;
class ItemConfigCollection;

// Makes matchmaking data of what the back-end tells a client about the match that it has found.
class LocalGameplayMatchManager {
public:
    // The configurations must outlive it.
    LocalGameplayMatchManager(const ItemConfigCollection& items, const BotsConfig& bots) : items(items), bots(bots) {}

    // Throws a DataError when something is missing or not configured.
    MatchmakingData CreateMatchmakingData(const std::string& tourId, const boost::json::object& found) const;

private:
    std::shared_ptr<const Gameplay::PlayerMatchmakingProfile> CreateProfile(const boost::json::object& player,
                                                                            Gameplay::Team team) const;

    const ItemConfigCollection& items;
    const BotsConfig& bots;
};

}  // namespace Metagame
