#pragma once

#include <boost/json/object.hpp>
#include <span>
#include <string>

#include "core/device/Preferences.h"
#include "ecs/generated/GameContext.h"
#include "match/GameMatch.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "model/cards/attributes/ItemPhysics.h"

// Lets developers override the attributes that players get from their items. The new values are in a JSON object, whose
// keys are the names of the attributes.
namespace Gameplay::PhysicsStatsOverrideUtil {

// The preference that stores the overridden attributes as JSON text.
inline constexpr const char* StatsOverrideKey = "stats_override_info";

struct Stat {
    const char* key;
    float& (*of)(Metagame::PhysicsAttributes& attributes);
    float min, average, max;  // the range of values among players
};
std::span<const Stat> Stats();

// Returns the name of the preference that stores this attribute.
std::string SavedStatKey(std::string_view stat);
// Changes the attributes of a player in a running match. Throws a DataError if stats isn't a JSON object.
void OverrideStats(const Server::GameMatch& match, int32_t playerId, const std::string& stats);

// Saves each value in its own preference. Throws a DataError at the first value that isn't a number, but keeps the
// values that were saved before it.
void SaveOverride(Marrowvale::Preferences& preferences, const boost::json::object& info);

// Overrides attributes with the values in `info`. Ignores values that aren't numbers. Also ignores a speed of 0 or
// less, because the player's reaction times are divided by the speed.
void OverrideAttributes(Metagame::PhysicsAttributes& physics, Metagame::DeckDependentAttributes& deckDependent,
                        const boost::json::object& info, const Metagame::ConstantPhysicsItemInfo& character,
                        GameEntity& player);

boost::json::object GetAllMinStatsPreset();
boost::json::object GetAllAverageStatsPreset();
boost::json::object GetAllMaxStatsPreset();

void ForceSlowdownFactor(GameContext& game, const boost::json::object& info);
void SetScoreByBallHeightWeight(GameEntity& player, const boost::json::object& info);

}  // namespace Gameplay::PhysicsStatsOverrideUtil
