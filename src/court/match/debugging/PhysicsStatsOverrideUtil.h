#pragma once

#include <boost/json/object.hpp>
#include <span>
#include <string>

#include "core/device/Preferences.h"
#include "ecs/generated/GameContext.h"
#include "match/GameMatch.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "model/cards/attributes/ItemPhysics.h"

// Other strengths for the players of a match than their items give them, as a developer wishes: a JSON object whose
// keys name what is replaced.
namespace Gameplay::PhysicsStatsOverrideUtil {

// The preference that holds the object, as text.
inline constexpr const char* StatsOverrideKey = "stats_override_info";

struct Stat {
    const char* key;
    float& (*of)(Metagame::PhysicsAttributes& attributes);
    float min, average, max;  // of the players that there are
};
std::span<const Stat> Stats();

// The preference that holds one value of it.
std::string SavedStatKey(std::string_view stat);
// Gives a player of a running match other strengths; the object comes as text. Throws a DataError for one that is none.
void OverrideStats(const Server::GameMatch& match, int32_t playerId, const std::string& stats);

// Each value for itself. Throws a DataError at the first one that is no number; those before it are saved.
void SaveOverride(Marrowvale::Preferences& preferences, const boost::json::object& info);

// A value that is no number, and a speed that is not above 0, is passed over: the player's times are shares of it.
void OverrideAttributes(Metagame::PhysicsAttributes& physics, Metagame::DeckDependentAttributes& deckDependent,
                        const boost::json::object& info, const Metagame::ConstantPhysicsItemInfo& character,
                        GameEntity& player);

boost::json::object GetAllMinStatsPreset();
boost::json::object GetAllAverageStatsPreset();
boost::json::object GetAllMaxStatsPreset();

void ForceSlowdownFactor(GameContext& game, const boost::json::object& info);
void SetScoreByBallHeightWeight(GameEntity& player, const boost::json::object& info);

}  // namespace Gameplay::PhysicsStatsOverrideUtil
