/*
 * Replaces a player's attributes during a match with values from a JSON object, and provides the
 * presets and preference keys for the debug menu. OverrideStats parses the text, copies the
 * player's current attributes, changes the copy, derives the dependent values and curves from it,
 * and applies the result as a new set. The table in Stats drives both the presets and the
 * overrides, so an attribute added there takes part in both. Members that are absent or have the
 * wrong type leave the current value alone.
 */
#include "court/match/debugging/PhysicsStatsOverrideUtil.h"

#include <cmath>
#include <optional>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/players/PlayerAttributes.h"
#include "match/building/MatchBelongings.h"
#include "model/cards/attributes/PhysicsAggregator.h"
#include "platform/data/DataError.h"
#include "platform/data/JsonText.h"

namespace Gameplay::PhysicsStatsOverrideUtil {

using boost::json::object;
using Metagame::PhysicsAttributes;

namespace {

constexpr const char* StaminaKey = "stamina";
constexpr const char* CharacterSpeedKey = "speed";

// Returns nothing if the member is absent, isn't a number or doesn't fit into a finite float.
// Callers then keep what they have.
std::optional<float> Number(const object& info, std::string_view key) {
    const boost::json::value* value = info.if_contains(key);
    if (!value || !value->is_number()) return std::nullopt;
    const auto number = value->to_number<float>();
    return std::isfinite(number) ? std::optional(number) : std::nullopt;
}

// Only a JSON true counts. A number such as 1 or the text "true" means off.
bool IsOn(const object& info, std::string_view key) {
    const boost::json::value* value = info.if_contains(key);
    return value && value->is_bool() && value->get_bool();
}

// Fractions are cut off, so 2.9 selects curve 2. Without a usable number, the type stays
// unchanged.
void TakeCurve(const object& info, std::string_view key, int16_t& type) {
    if (const auto index = Number(info, key)) type = static_cast<int16_t>(Platform::Mathf::TruncateToInt(*index));
}

// The member pointer selects the column of the table. With &Stat::max, for example, the member
// "stamina" becomes 189.25.
object Preset(float Stat::* value) {
    object preset;
    for (const Stat& stat : Stats()) preset[stat.key] = stat.*value;
    return preset;
}

}  // namespace

std::span<const Stat> Stats() {
    using P = PhysicsAttributes;
    // Each row has a key, a function that returns a reference to the attribute, and the minimum,
    // average and maximum. The scales differ: serve accuracy runs from 63.28 to 119.16, while the
    // other accuracies stay near 1. The array is static, so the returned span stays valid.
    static constexpr Stat stats[] = {
        {StaminaKey, [](P& p) -> float& { return p.Stamina; }, 100.5f, 145.1f, 189.25f},
        {CharacterSpeedKey, [](P& p) -> float& { return p.CharacterSpeed; }, 2.68f, 3.9f, 5.05f},
        {"servePower", [](P& p) -> float& { return p.ServeAttributes.Power; }, 0.74f, 1.1f, 1.4f},
        {"backhandPower", [](P& p) -> float& { return p.BackhandAttributes.Power; }, 0.71f, 1.0f, 1.33f},
        {"fronthandPower", [](P& p) -> float& { return p.ForehandAttributes.Power; }, 0.8f, 1.2f, 1.5f},
        {"volleyPower", [](P& p) -> float& { return p.VolleyAttributes.Power; }, 0.67f, 1.0f, 1.26f},
        {"serveAccuracy", [](P& p) -> float& { return p.ServeAttributes.Accuracy; }, 63.28f, 91.4f, 119.16f},
        {"backhandAccuracy", [](P& p) -> float& { return p.BackhandAttributes.Accuracy; }, 0.6f, 0.9f, 1.12f},
        {"fronthandAccuracy", [](P& p) -> float& { return p.ForehandAttributes.Accuracy; }, 0.67f, 1.0f, 1.26f},
        {"volleyAccuracy", [](P& p) -> float& { return p.VolleyAttributes.Accuracy; }, 0.52f, 0.8f, 0.98f},
    };
    return stats;
}

// All saved values share this prefix, whichever preset they come from: "speed" becomes
// "min_stat_override_speed".
std::string SavedStatKey(std::string_view stat) { return "min_stat_override_" + std::string(stat); }

// Stops with an exception at the first value that isn't a number. The members before it are
// already saved by then.
void SaveOverride(Marrowvale::Preferences& preferences, const object& info) {
    for (const auto& [key, value] : info) {
        if (!value.is_number()) throw Platform::DataError("The value of " + std::string(key) + " is not a number");
        preferences.SetFloat(SavedStatKey(key), value.to_number<float>());
        preferences.Save();
    }
}

void OverrideAttributes(PhysicsAttributes& physics, Metagame::DeckDependentAttributes& deckDependent,
                        const object& info, const Metagame::ConstantPhysicsItemInfo& character, GameEntity& player) {
    for (const Stat& stat : Stats()) {
        const auto value = Number(info, stat.key);
        // A speed of zero or less is ignored, and the character keeps its current speed.
        if (!value || (stat.key == std::string_view(CharacterSpeedKey) && *value <= 0.0f)) continue;
        stat.of(physics) = *value;
        // The stamina also lives in a component of the player, so changing the attribute alone
        // wouldn't affect the running match. All three values of the component are set to the new
        // stamina.
        if (stat.key == std::string_view(StaminaKey)) player.ReplaceECSStamina(*value, *value, *value);
    }
    const Metagame::DeckDependentAttributes before = deckDependent;
    // This must follow the loop, because it derives the values from the possibly overridden speed.
    // It replaces the whole struct, so the four catch score overrides are copied back from before.
    deckDependent = Metagame::PhysicsAggregator::GetDeckDependentAttributes(physics.CharacterSpeed, character);
    deckDependent.MinLongCatchScoreOverride = before.MinLongCatchScoreOverride;
    deckDependent.MaxLongCatchScoreOverride = before.MaxLongCatchScoreOverride;
    deckDependent.MinQuickCatchScoreOverride = before.MinQuickCatchScoreOverride;
    deckDependent.MaxQuickCatchScoreOverride = before.MaxQuickCatchScoreOverride;
}

// Throws DataError if the text isn't a JSON object, before any player is changed. If no player has
// the id, nothing happens.
void OverrideStats(const Server::GameMatch& match, int32_t playerId, const std::string& stats) {
    const boost::json::value parsed = Platform::Json::Parse(stats);
    if (!parsed.is_object()) throw Platform::DataError("The overridden attributes must be a JSON object");
    const object& info = parsed.get_object();
    MatchBelongings& belongings = match.Belongings();
    const auto characters = belongings.services.items.GetAllItemsOfType(Metagame::ItemType::Character);
    GameContext& game = match.Contexts().game();
    for (GameEntity* player : game.GetEntitiesWithECSPlayer(playerId)) {
        const Metagame::GameplayAttributes& before = *player->eCSGameplayAttributes().CharacterAttributes;
        // Works on copies, because the current attributes are const and may still be in use
        // elsewhere.
        Metagame::AttributesUtil attributes{before.Physics(), before.DeckDependent(), before.StringSkills()};
        OverrideAttributes(attributes.Physics, attributes.DeckDependent, info, characters.at(0)->GetConstantPhysics(),
                           *player);
        Metagame::BallScoringAttributes& scoring = attributes.Physics.BallScoreAttributes;
        TakeCurve(info, "scoreByBallHeightCurveIndex", scoring.ScoreByBallRelativeHeightCurveType);
        TakeCurve(info, "scoreByBallAbsoluteHeightCurveIndex", scoring.ScoreByBallAbsoluteHeightCurveType);
        // The curves depend on the curve types, so they must be fetched after both TakeCurve
        // calls.
        auto curves = belongings.assets->CharacterCurveParameters.GetBallScoringCurves(scoring);
        // The match's belongings own each new set. The previous set isn't removed, so pointers to
        // it stay valid after the player switches to the new one.
        ApplyAttributes(*player, *belongings.attributes.emplace_back(
                                     std::make_unique<Metagame::GameplayAttributes>(attributes, std::move(curves))));
        // The time scale belongs to the whole game, so this affects both players and not only the
        // one with playerId.
        ForceSlowdownFactor(game, info);
        SetScoreByBallHeightWeight(*player, info);
    }
}

object GetAllMinStatsPreset() { return Preset(&Stat::min); }
object GetAllAverageStatsPreset() { return Preset(&Stat::average); }
object GetAllMaxStatsPreset() { return Preset(&Stat::max); }

// Only sets the factor when the switch is on. Sending the switch as false later doesn't restore
// the earlier factor.
void ForceSlowdownFactor(GameContext& game, const object& info) {
    if (IsOn(info, "forceSlowdownFactorToOne")) game.eCSTimeScale().Factor = 1.0f;
}

void SetScoreByBallHeightWeight(GameEntity& player, const object& info) {
    // Replaces the whole component, so weights other than Absolute get their default values.
    if (IsOn(info, "enabledScoreByBallAbsoluteHeight")) player.ReplaceECSScoreByBallHeightWeight({.Absolute = 1.0f});
}

}  // namespace Gameplay::PhysicsStatsOverrideUtil
