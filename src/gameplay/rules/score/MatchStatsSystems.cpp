#include "gameplay/rules/score/MatchStatsSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"

namespace Gameplay {

WinnerGroups::WinnerGroups(GameStateContext& gameState, TimeoutContext& timeout)
    : flights(timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSFlightTimeout, TimeoutMatcher::ECSFlightState,
                                                     TimeoutMatcher::ECSDecisive, TimeoutMatcher::ECSInGame,
                                                     TimeoutMatcher::ECSOwner, TimeoutMatcher::ECSExpired,
                                                     TimeoutMatcher::ECSValidTrajectory)
                                   .NoneOf(TimeoutMatcher::ECSStrokable, TimeoutMatcher::ECSThrow))),
      points(gameState.GetGroup(GameStateMatcher::ECSPoint)) {}

ECSWinnerCounterSystem::ECSWinnerCounterSystem(GameStateContext& gameState, TimeoutContext& timeout)
    : gameState(gameState), won(gameState, timeout) {
    Needs(won.points);
    Needs(won.flights);
}

void ECSWinnerCounterSystem::Execute() {
    using namespace StrokeTypeExtensionUtil;
    for (const TimeoutEntity* flight : won.flights) {
        const StrokeType stroke = flight->eCSFlightState().StrokeType;
        for (GameStateEntity* stats : gameState.GetEntitiesWithECSMatchStatsWinner(flight->eCSOwner().Id)) {
            ECSMatchStatsWinnerComponent& winners = stats->eCSMatchStatsWinner();
            if (IsService(stroke)) ++winners.Serve;
            if (IsVolley(stroke)) ++winners.Volley;
            if (IsForehandGroundStroke(stroke)) ++winners.Forehand;
            if (IsBackhandGroundStroke(stroke)) ++winners.Backhand;
        }
    }
}

ECSStringSkillOccurrenceKeepSystem::ECSStringSkillOccurrenceKeepSystem(GameContext& game, GameStateContext& gameState,
                                                                       TimeoutContext& timeout)
    : game(game),
      gameState(gameState),
      strokes(
          Needs(timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSStrokeDelay, TimeoutMatcher::ECSExpired)))) {}

void ECSStringSkillOccurrenceKeepSystem::Execute() {
    for (const TimeoutEntity* stroke : strokes) {
        const int32_t id = stroke->eCSStrokeDelay().PlayerId;
        for (const GameEntity* player : game.GetEntitiesWithECSPlayer(id)) {
            for (GameStateEntity* stats : gameState.GetEntitiesWithECSMatchStatsStringSkillsPoints(id)) {
                if (player->isECSLongCatchBoost()) stats->setECSLongCatchRally(true);
                if (player->hasECSQuickCatch()) stats->setECSQuickCatchRally(true);
                if (player->hasECSPowerBuff()) stats->setECSPowerBuffRally(true);
            }
        }
    }
}

ECSStringSkillOccurenceSystem::ECSStringSkillOccurenceSystem(GameStateContext& gameState, TimeoutContext& timeout)
    : gameState(gameState), won(gameState, timeout) {
    Needs(won.points);
    Needs(won.flights);
}

void ECSStringSkillOccurenceSystem::Execute() {
    for (const TimeoutEntity* flight : won.flights) {
        for (GameStateEntity* stats : gameState.GetEntitiesWithECSMatchStatsStringSkillsPoints(flight->eCSOwner().Id)) {
            ECSMatchStatsStringSkillsPointsComponent& skills = stats->eCSMatchStatsStringSkillsPoints();
            if (stats->isECSLongCatchRally()) ++skills.LongCatch;
            if (stats->isECSQuickCatchRally()) ++skills.QuickCatch;
            if (stats->isECSPowerBuffRally()) ++skills.PowerBuff;
        }
    }
}

ECSStringSkillOcurrenceResetSystem::ECSStringSkillOcurrenceResetSystem(GameStateContext& gameState,
                                                                       TimeoutContext& timeout)
    : won(gameState, timeout),
      longCatches(gameState.GetGroup(GameStateMatcher::ECSLongCatchRally)),
      quickCatches(gameState.GetGroup(GameStateMatcher::ECSQuickCatchRally)),
      powerBuffs(gameState.GetGroup(GameStateMatcher::ECSPowerBuffRally)) {
    Needs(won.points);
    Needs(won.flights);
}

void ECSStringSkillOcurrenceResetSystem::Execute() {
    for (GameStateEntity* stats : longCatches) stats->setECSLongCatchRally(false);
    for (GameStateEntity* stats : quickCatches) stats->setECSQuickCatchRally(false);
    for (GameStateEntity* stats : powerBuffs) stats->setECSPowerBuffRally(false);
}

ECSIndividualMatchStatsSystems::ECSIndividualMatchStatsSystems(Contexts& contexts) {
    Add<ECSWinnerCounterSystem>(contexts.gameState(), contexts.timeout());
    Add<ECSStringSkillOccurrenceKeepSystem>(contexts.game(), contexts.gameState(), contexts.timeout());
    Add<ECSStringSkillOccurenceSystem>(contexts.gameState(), contexts.timeout());
    Add<ECSStringSkillOcurrenceResetSystem>(contexts.gameState(), contexts.timeout());
}

}  // namespace Gameplay
