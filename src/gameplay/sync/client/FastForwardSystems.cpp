#include "gameplay/sync/client/FastForwardSystems.h"

#include "ecs/generated/components/core.h"
#include "gameplay/sync/InputKinds.h"

namespace Gameplay {

ECSFastForwardInputCreatorSystem::ECSFastForwardInputCreatorSystem(GameContext& game, HistoryContext& history,
                                                                   InputContext& input)
    : history(history),
      input(input),
      localPlayers(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSLocal, GameMatcher::ECSPlayer)))) {}

void ECSFastForwardInputCreatorSystem::Execute() {
    for (const GameEntity* player : localPlayers) {
        const bool canStrike = player->hasECSReceiver() && player->hasECSStrokeContact();
        CreateInputs<MoveKind>(*player, true);
        CreateInputs<StrokeKind>(*player, canStrike);
        CreateInputs<NoStrokeKind>(*player, canStrike);
        CreateInputs<ThrowKind>(*player, player->hasECSServer() && !player->hasECSStroking());
        CreateInputs<ReceiveBallKind>(*player, player->isECSStroker() || player->isECSServiceReceiver());
        CreateInputs<EmojiKind>(*player, true);
        CreateInputs<TimeToOpponentStrikeKind>(*player,
                                               player->isECSStroker() && !player->hasECSTimeToOpponentStrike());
    }
}

template <class Kind>
void ECSFastForwardInputCreatorSystem::CreateInputs(const GameEntity& player, bool canMake) {
    if (!canMake) return;
    using Input = typename Kind::Input;
    for (const HistoryEntity* record : history.GetGroup(Kind::recorded)) {
        const Input& made = ComponentOf<Input>(*record, Kind::recorded);
        if (made.SimulationTick == player.eCSClock().Tick) AddCopy<Input>(*input.CreateEntity(), Kind::input, made);
    }
}

void FastForwardSystem::Execute() {
    for (GameEntity* entity : entities) {
        entity->setECSClockable(true);
        for (int32_t left = entity->eCSFastForward().Ticks; left > 0; --left) {
            simulation->Cleanup();
            simulation->Execute();
        }
        entity->setECSClockable(false);
    }
    for (GameEntity* entity : entities) entity->RemoveECSFastForward();
}

ECSFastForwardBallSystem::ECSFastForwardBallSystem(std::unique_ptr<Feature> simulation, GameContext& game)
    : FastForwardSystem(
          std::move(simulation),
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFastForward, GameMatcher::ECSClock))) {
}

ECSFastForwardPlayerSystem::ECSFastForwardPlayerSystem(std::unique_ptr<Feature> simulation, GameContext& game)
    : FastForwardSystem(std::move(simulation),
                        game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSFastForward,
                                                         GameMatcher::ECSClock))) {}

}  // namespace Gameplay
