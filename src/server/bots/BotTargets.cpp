#include "server/bots/BotTargets.h"

#include "core/util/VectorExtensionUtil.h"
#include "ecs/generated/components/bot.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/GameContextExtensionUtil.h"

namespace Gameplay {

BotTargets::BotTargets(GameContext& game, const GameStateEntity& state, Team team, Platform::UniformRandom& random)
    : botRules(*state.eCSBotRules().BotRules),
      team(team),
      serving(GameContextExtensionUtil::TeamIsServing(game, team)),
      random(random) {
    const ECSScoreComponent& score = state.eCSScore();
    const ECSRules& rules = *state.eCSRules().Rules;
    inbounds = serving ? rules.GetServeInboundsRect(score.ScoreTeamA, score.ScoreTeamB, team)
                       : rules.GetRallyInboundsRect(team);
}

Vector3 BotTargets::GetRandomPosition(const Rect& area) {
    // Leave out the last tenth of the width and height, as a margin.
    const float x = random.Range(area.x, area.x + area.width * 0.9f);
    return {x, 0.0f, random.Range(area.y, area.y + area.height * 0.9f)};
}

Rect BotTargets::GetBaselineRect() const {
    const float half = inbounds.height * 0.5f;
    const bool beyondNet = inbounds.y + half > 0.0f;
    return {inbounds.x, beyondNet ? inbounds.y + half : inbounds.y, inbounds.width, half};
}

Rect BotTargets::GetClosestRectFromOpponent(Vector3 opponent) const {
    const float w = inbounds.width / 2.0f;
    const float h = inbounds.height / 2.0f;
    Rect closest;
    float distance = Platform::Mathf::Infinity;
    for (const Rect& quarter : {Rect{inbounds.x, inbounds.y + h, w, h},
                                {inbounds.x, inbounds.y, w, h},
                                {inbounds.x + w, inbounds.y + h, w, h},
                                {inbounds.x + w, inbounds.y, w, h}}) {
        const float away = Distance(quarter.Center(), Utils::VectorExtensionUtil::To2d(opponent));
        if (away >= distance) continue;
        closest = quarter;
        distance = away;
    }
    return closest;
}

Vector3 BotTargets::GetTargetPositionCloseToOpponent(Vector3 opponent) {
    return GetRandomPosition(serving ? GetBaselineRect() : GetClosestRectFromOpponent(opponent));
}

Vector3 BotTargets::GetRandomTargetPosition() { return GetRandomPosition(serving ? GetBaselineRect() : inbounds); }

Vector3 BotTargets::GetNobleTargetPosition() {
    switch (random.Index(4)) {
        case 0: return GetRandomPosition(botRules.GetLeftPerimeterRect(team));
        case 1: return GetRandomPosition(botRules.GetRightPerimeterRect(team));
        case 2: return GetRandomPosition(botRules.GetBackPerimeterRect(team));
        default: return GetRandomPosition(botRules.GetFrontPerimeterRect(team));
    }
}

Vector3 BotTargets::GetMissedTargetPosition(float furthestOut) {
    const int side = random.Index(3);
    const Vector3 onLine = GetRandomPosition(side == 0   ? botRules.GetLeftStripeRect(team)
                                             : side == 1 ? botRules.GetRightStripeRect(team)
                                                         : botRules.GetBackStripeRect(team));
    const float out = random.Range(0.1f, furthestOut);
    return {onLine.x + (onLine.x > 0.0f ? out : -out), onLine.y, onLine.z + (onLine.z > 0.0f ? out : -out)};
}

}  // namespace Gameplay
