#pragma once

#include <boost/json/object.hpp>

#include "match/data/MatchmakingData.h"

namespace Metagame {

class BotsConfig;
class ItemConfigCollection;

// Creates a client's matchmaking data from the back-end's JSON about the match that was found.
class LocalGameplayMatchManager {
public:
    // The configurations must outlive this object.
    LocalGameplayMatchManager(const ItemConfigCollection& items, const BotsConfig& bots) : items(items), bots(bots) {}

    // Throws a DataError if a field is missing or an item or bot skill isn't configured.
    MatchmakingData CreateMatchmakingData(const std::string& tourId, const boost::json::object& found) const;

private:
    std::shared_ptr<const Gameplay::PlayerMatchmakingProfile> CreateProfile(const boost::json::object& player,
                                                                            Gameplay::Team team) const;

    const ItemConfigCollection& items;
    const BotsConfig& bots;
};

}  // namespace Metagame
