#include "server/bots/BotMovementSystems.h"

#include "gameplay/simulation/court/ECSBotRules.h"
#include "model/bots/BotConfig.h"

namespace Gameplay {

using Platform::Rect;

namespace {

Vector3 RandomPositionIn(const Rect& area, float height, Platform::UniformRandom& random) {
    const float x = random.Range(area.XMin(), area.XMax());
    return {x, height, random.Range(area.YMin(), area.YMax())};
}

// Returns true if the position is in the area or on its edge.
bool IsInside(Vector3 position, const Rect& area) {
    return position.x >= area.XMin() && position.x <= area.XMax() && position.z >= area.YMin() &&
           position.z <= area.YMax();
}

const auto BotRulesMatcher =
    GameStateMatcher::AllOf(GameStateMatcher::ECSRules, GameStateMatcher::ECSBotRules, GameStateMatcher::ECSScore);

}  // namespace

ECSBotServeReceiveDecisionSystem::ECSBotServeReceiveDecisionSystem(const BotWorld& world)
    : world(world),
      undecided(Needs(world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSBotServeReceiveMove)
                                                         .NoneOf(GameMatcher::ECSFixedTimer, GameMatcher::ECSExpired,
                                                                 GameMatcher::ECSBotServeReceiveMoveDecision)))),
      waitingBots(Needs(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBot, GameMatcher::ECSPosition)
              .NoneOf(GameMatcher::ECSServer, GameMatcher::ECSReceiver, GameMatcher::ECSStroker)))) {}

void ECSBotServeReceiveDecisionSystem::Execute() {
    if (world.GlobalTick() < 1) return;
    for (GameEntity* move : undecided) {
        for (GameEntity* bot : waitingBots) {
            if (bot->eCSBot().Id != move->eCSOwner().Id) continue;
            const auto decision = move->eCSBotServeReceiveMove().Config->GetDecision(world.random.Value());
            move->AddECSFixedTimer(world.Ticks(world.random.Range(1.0f, 1.3f)));
            move->AddECSBotServeReceiveMoveDecision(decision);
        }
    }
}

ECSBotPreMoveOnServeReceiveSystem::ECSBotPreMoveOnServeReceiveSystem(const BotWorld& world)
    : world(world),
      due(world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSBotServeReceiveMoveDecision,
                                                            GameMatcher::ECSOwner, GameMatcher::ECSExpired))),
      endedPoints(world.contexts.gameState().GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSFault))),
      rallies(world.contexts.gameState().GetGroup(GameStateMatcher::ECSRallyCounter)),
      rules(world.contexts.gameState().GetGroup(BotRulesMatcher)) {
    NeedsOneOf(due, endedPoints);
}

void ECSBotPreMoveOnServeReceiveSystem::Execute() {
    if (!rallies.Empty()) {
        for (GameEntity* decided : due) {
            acted.push_back(decided);
            Act(*decided);
        }
    }
    if (endedPoints.Empty()) return;
    for (GameEntity* decided : acted) {
        if (decided->hasECSBotServeReceiveMoveDecision()) decided->RemoveECSBotServeReceiveMoveDecision();
    }
    acted.clear();
}

void ECSBotPreMoveOnServeReceiveSystem::Act(GameEntity& decided) {
    using Decision = Metagame::BotReceiveServeDecisionType;
    const Decision decision = decided.eCSBotServeReceiveMoveDecision().Decision;
    if (decision == Decision::StandStill) return;
    const int32_t id = decided.eCSOwner().Id;
    for (GameEntity* bot : world.contexts.game().GetEntitiesWithECSBot(id)) {
        const auto magnitude = static_cast<float>(decided.eCSBotServeReceiveMove().Config->WalkMagnitude);
        const float awayFromNet = bot->eCSPosition().Position.z > 0.0f ? magnitude : -magnitude;
        Vector3 target = bot->eCSPosition().Position;
        if (decision == Decision::Advance) {
            target.z -= awayFromNet;
        } else {
            for (GameStateEntity* state : rules) {
                const ECSScoreComponent& score = state->eCSScore();
                const Rect area = state->eCSBotRules().BotRules->GetServiceReceiverWalkableArea(
                    score.ScoreTeamA, score.ScoreTeamB, bot->eCSTeam().Team);
                if (decision == Decision::Random) {
                    target = RandomPositionIn(area, target.y, world.random);
                } else {
                    target.x = area.Center().x;
                    target.z = bot->eCSPosition().Position.z + awayFromNet;
                }
            }
        }
        // Create the same entity as if a client had sent this input.
        const int32_t tick = world.GlobalTick() + 1;
        InputEntity* input = world.contexts.input().CreateEntity();
        input->AddECSPreMoveInput(tick, id, target);
        input->AddECSClock(tick);
        input->AddECSOwner(id);
        input->setECSWaiting(true);
    }
}

ECSBotWalkDecisionSystem::ECSBotWalkDecisionSystem(const BotWorld& world)
    : world(world),
      undecided(Needs(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBotMovement)
              .NoneOf(GameMatcher::ECSFixedTimer, GameMatcher::ECSExpired, GameMatcher::ECSBotMovementDecision)))),
      joggingBots(Needs(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBot, GameMatcher::ECSJogging, GameMatcher::ECSMovement)))),
      receivingPeople(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSReceiver).NoneOf(GameMatcher::ECSBot))),
      balls(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSBallScore))) {}

void ECSBotWalkDecisionSystem::Execute() {
    for (GameEntity* walk : undecided) {
        for (GameEntity* bot : joggingBots) {
            if (bot->eCSBot().Id != walk->eCSOwner().Id) continue;
            const float chance = world.random.Value();
            walk->AddECSBotMovementDecision(WantsToAdvance(*walk, chance)
                                                ? Metagame::BotMovementDecisionType::AdvanceToNet
                                                : walk->eCSBotMovement().Config->GetDecision(chance));
            walk->AddECSFixedTimer(1);
        }
    }
}

bool ECSBotWalkDecisionSystem::WantsToAdvance(const GameEntity& undecidedBot, float chance) const {
    if (receivingPeople.Empty()) return false;
    for (GameEntity* ball : balls) {
        const auto score = static_cast<float>(ball->eCSBallScore().Score);
        if (world.config.Parameters.TimeToLandIncreaseByScore(score) > 0.0f &&
            chance < undecidedBot.eCSBotMovement().Config->AdvanceOnPowerDumpChance) {
            return true;
        }
    }
    return false;
}

ECSBotPreMoveOnWalkSystem::ECSBotPreMoveOnWalkSystem(const BotWorld& world)
    : world(world),
      due(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBotMovementDecision, GameMatcher::ECSOwner, GameMatcher::ECSExpired))),
      restingBots(
          world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSBot).NoneOf(GameMatcher::ECSJogging))),
      balls(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSBallScore))),
      rallies(world.contexts.gameState().GetGroup(GameStateMatcher::ECSRallyCounter)),
      rules(world.contexts.gameState().GetGroup(BotRulesMatcher)) {
    Needs(world.contexts.game().GetGroup(GameMatcher::ECSBotMovementDecision));
}

void ECSBotPreMoveOnWalkSystem::Execute() {
    if (!rallies.Empty()) {
        for (GameEntity* decided : due) {
            for (GameEntity* bot : world.contexts.game().GetEntitiesWithECSBot(decided->eCSOwner().Id)) {
                for (GameEntity* ball : balls) {
                    acted.push_back(decided);
                    Act(*decided, *bot, *ball);
                }
            }
        }
    }
    if (acted.empty() || restingBots.Empty()) return;
    for (GameEntity* decided : acted) {
        if (decided->hasECSBotMovementDecision()) decided->RemoveECSBotMovementDecision();
    }
    acted.clear();
}

void ECSBotPreMoveOnWalkSystem::Act(GameEntity& decided, GameEntity& bot, GameEntity& ball) {
    using Decision = Metagame::BotMovementDecisionType;
    const Vector3 position = bot.eCSPosition().Position;
    const Team team = bot.eCSTeam().Team;
    Vector3 target = position;
    switch (decided.eCSBotMovementDecision().Decision) {
        case Decision::RandomWalk:
            for (GameStateEntity* state : rules) {
                target = RandomPositionIn(state->eCSBotRules().BotRules->GetRandomWalkableArea(team), position.y,
                                          world.random);
            }
            break;
        case Decision::FastWalk: {
            // Run faster only if the bot would otherwise be too late for the ball.
            if (!bot.hasECSMovement()) return;
            const ECSMovementComponent& movement = bot.eCSMovement();
            const float bounce = ball.eCSFlightState().Trajectory().TimeTillNthBounce(1);
            const float way = std::abs(movement.TargetPosition.x - position.x) *
                              static_cast<float>(decided.eCSBotMovement().Config->FastWalkDistanceThreshold);
            if (bounce >= movement.TimeToReachParametricTarget() || std::abs(bounce * 1.5f * movement.Speed) >= way) {
                return;
            }
            target = movement.TargetPosition;
            break;
        }
        case Decision::AdvanceToNet: {
            bool thereAlready = false;
            for (GameStateEntity* state : rules) {
                const Rect area = state->eCSBotRules().BotRules->GetCloseToNetArea(team);
                thereAlready |= IsInside(position, area);
                target = RandomPositionIn(area, position.y, world.random);
            }
            if (thereAlready) return;
            break;
        }
        default: return;
    }
    world.contexts.input().CreateEntity()->AddECSPreMoveInput(world.GlobalTick(), bot.eCSPlayer().Id, target);
}

}  // namespace Gameplay
