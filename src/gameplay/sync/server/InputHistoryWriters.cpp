#include "gameplay/sync/server/InputHistoryWriters.h"

#include "ecs/generated/components/core.h"

namespace Gameplay {

namespace {

// Nine of ten matches between people have fewer inputs, and no kind makes up more than half of them.
constexpr int ExpectedRecords = 400;

// The record of a match only grows. Filled once and wiped before the match, the history has its room by then, so
// that strokes allocate nothing. A longer match is recorded all the same.
void MakeRoom(HistoryContext& history, const Ecs::Group<GameEntity>& players) {
    using Frequent = KindList<MoveKind, StrokeKind, ThrowKind, ReceiveBallKind, TimeToOpponentStrikeKind>;
    for (GameEntity* player : players) {
        for (size_t i = 0; i < ExpectedRecords / players.Count(); ++i) {
            HistoryEntity* record = history.CreateEntity();
            record->AddECSClock(0);
            if (i % 2) continue;
            Frequent::ForEach([&]<class Kind>() {
                typename Kind::Input input{};
                input.OwnerId = player->eCSPlayer().Id;
                AddCopy<typename Kind::Input>(*record, Kind::recorded, input);
            });
        }
    }
    history.Reset();
}

}  // namespace

template <class Kind>
ServerInputHistoryWriter<Kind>::ServerInputHistoryWriter(HistoryContext& history, InputContext& input,
                                                         GameContext& game)
    : ReactiveSystem(input.GetGroup(Kind::input)),
      history(history),
      globalClock(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock))) {}

template <class Kind>
bool ServerInputHistoryWriter<Kind>::Filter(InputEntity* entity) {
    return entity->HasComponent(Kind::input.index);
}

template <class Kind>
void ServerInputHistoryWriter<Kind>::Execute(const Entities& entities) {
    using Input = typename Kind::Input;
    for (GameEntity* clock : globalClock) {
        for (InputEntity* entity : entities) {
            HistoryEntity* record = history.CreateEntity();
            AddCopy<Input>(*record, Kind::recorded, ComponentOf<Input>(*entity, Kind::input));
            record->AddECSClock(clock->eCSClock().Tick);
        }
    }
}

ECSServerInputHistoryWriterSystems::ECSServerInputHistoryWriterSystems(Contexts& contexts)
    : Feature("Server Input History Writer Systems") {
    MakeRoom(contexts.history(), contexts.game().GetGroup(GameMatcher::ECSPlayer));
    using InOrder = KindList<MoveKind, StrokeKind, ThrowKind, ReceiveBallKind, TimeToOpponentStrikeKind, EmojiKind,
                             ForfeitKind, NoStrokeKind>;
    InOrder::ForEach([&]<class Kind>() {
        Add<ServerInputHistoryWriter<Kind>>(contexts.history(), contexts.input(), contexts.game());
    });
}

}  // namespace Gameplay
