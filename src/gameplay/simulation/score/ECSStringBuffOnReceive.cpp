/*
 * Goes through the receive inputs and stores the string bonuses as components on the receiving
 * player. The two catch methods set a fixed score in ECSBallScoreOverride, Counter sets
 * ECSScoreBuff, and DrawCriticalPower sets ECSPowerBuff. Later steps read what earlier ones left
 * on the player, so the calls in Execute depend on their order.
 */
#include "gameplay/simulation/score/ECSStringBuffOnReceive.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/score/BallScoreCalculatorUtil.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

using Metagame::GameplayAttributes;
namespace Mathf = Platform::Mathf;

namespace {

// Strokes with at most this accuracy score lose power, because the player doesn't meet the ball well.
constexpr int32_t MaxScoreWithPowerDump = 59;

// Interpolates between the two limits and rounds to a whole score. With limits of 60 and 80, a
// share of 0.25 gives 65, and a share of 1.5 is clamped to 1 and gives 80.
int32_t ScoreBetween(int32_t lowest, int32_t highest, float share) {
    const float low = static_cast<float>(lowest);
    return Mathf::RoundToInt(low + (static_cast<float>(highest) - low) * Mathf::Clamp01(share));
}

}  // namespace

ECSStringBuffOnReceive::ECSStringBuffOnReceive(GameContext& game, InputContext& input, const GameConfig& config)
    : game(game), config(config), receives(Needs(input.GetGroup(InputMatcher::ECSReceiveBallInput))) {}

void ECSStringBuffOnReceive::Execute() {
    for (InputEntity* receive : receives) {
        const ECSReceiveBallInputComponent& received = receive->eCSReceiveBallInput();
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(received.OwnerId)) {
            for (GameEntity* ball : game.GetEntitiesWithECSBall(received.BallId)) {
                // A ball that the player already owns isn't an incoming stroke, and without
                // ECSStrokeContact the catch methods have no contact data to read.
                if (!player->hasECSStrokeContact() || ball->eCSOwner().Id == player->eCSPlayer().Id) continue;
                // Both catches must come before Counter, which is refused if either has applied,
                // and before DrawCriticalPower, which checks the fixed score that they may set.
                CatchQuickly(*player);
                CatchFarAway(*player);
                Counter(*player, *ball);
                DrawCriticalPower(*player);
            }
        }
    }
}

void ECSStringBuffOnReceive::CatchQuickly(GameEntity& player) const {
    GameplayAttributes& attributes = *player.eCSGameplayAttributes().CharacterAttributes;
    Metagame::QuickCatchAttributes& skill = attributes.StringSkills().QuickCatch;
    const float handicapTime = player.eCSStrokeContact().ScoreVariables.HandicapTime;
    if (!skill.HasEffect(handicapTime)) return;

    const float help =
        skill.GetNormalizedHelp(handicapTime, attributes.UnableToSwing(), skill.GetUnableToSwingMultiplier());
    // This component also marks the fixed score as set by the string. ECSStringBuffResetOnReceive
    // looks for it before it removes the score.
    player.ReplaceECSQuickCatch(help);
    player.ReplaceECSBallScoreOverride(
        player.eCSPlayer().Id,
        ScoreBetween(attributes.MinQuickCatchScoreOverride(), attributes.MaxQuickCatchScoreOverride(),
                     config.Parameters.QuickCatchScoreOverride(help)));
    skill.IncreaseUsage();
}

void ECSStringBuffOnReceive::CatchFarAway(GameEntity& player) const {
    GameplayAttributes& attributes = *player.eCSGameplayAttributes().CharacterAttributes;
    Metagame::LongCatchAttributes& skill = attributes.StringSkills().LongCatch;
    if (!skill.HasEffect() || !player.eCSStrokeContact().LongCatch) return;

    player.setECSLongCatchBoost(true);
    // If the quick catch has applied as well, this score replaces the one that it set.
    player.ReplaceECSBallScoreOverride(
        player.eCSPlayer().Id,
        ScoreBetween(attributes.MinLongCatchScoreOverride(), attributes.MaxLongCatchScoreOverride(),
                     config.Parameters.LongCatchScoreOverride(skill.GetNormalizedHelp())));
    skill.IncreaseUsage();
}

void ECSStringBuffOnReceive::Counter(GameEntity& player, const GameEntity& ball) {
    const StrokeType incoming = ball.eCSFlightState().StrokeType;
    for (const Metagame::CounterStrokeAttributes& counter :
         player.eCSGameplayAttributes().CharacterAttributes->StringSkills().Counters) {
        if (CanGiveCounter(player) && counter.HasCounterAgainstStroke(incoming)) {
            // If several counters match the stroke, the last one in the list wins, because each
            // match replaces the buff.
            player.ReplaceECSScoreBuff(counter.ErrorRadiusMultiplier);
        }
    }
}

void ECSStringBuffOnReceive::DrawCriticalPower(GameEntity& player) {
    if (!player.hasECSConsumableCriticalLowStamina()) return;
    const int32_t drawn = player.eCSRandomCount().CriticalCount;
    const float bonus = player.eCSConsumableCriticalLowStamina().GetPowerBonus(drawn);
    // The count goes up even if this draw gives no bonus, so the next stroke draws with a new
    // number.
    player.ReplaceECSRandomCount(drawn + 1);
    // The bonus is a multiplier, so a value of 1 or less adds no power and isn't stored.
    if (bonus > 1.0f && NoPowerDump(player)) player.ReplaceECSPowerBuff(bonus);
}

bool ECSStringBuffOnReceive::CanGiveCounter(const GameEntity& player) {
    return !player.hasECSQuickCatch() && !player.isECSLongCatchBoost();
}

bool ECSStringBuffOnReceive::NoPowerDump(const GameEntity& player) {
    // A fixed score takes precedence over the calculated one. A value of 59 still loses power, and
    // 60 doesn't.
    if (player.hasECSBallScoreOverride()) return player.eCSBallScoreOverride().Value > MaxScoreWithPowerDump;
    const BallScoreCalculatorUtil::ShotScoreParts shot = BallScoreCalculatorUtil::ShotScore(
        player.eCSGameplayAttributes().CharacterAttributes->BallScoreCurves(), player.eCSStrokeContact().ScoreVariables,
        player.eCSScoreByBallHeightWeight(), player.eCSScoreHandicapParameters());
    // The total is truncated before the comparison, as in ECSBallScoreSystem, so 59.9 counts as 59
    // and loses power.
    return Mathf::TruncateToInt(shot.Total()) > MaxScoreWithPowerDump;
}

}  // namespace Gameplay
