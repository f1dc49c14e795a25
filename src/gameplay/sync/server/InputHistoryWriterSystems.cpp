#include "gameplay/sync/server/InputHistoryWriterSystems.h"

#include "ecs/generated/components/core.h"

namespace Gameplay {

namespace {

// Called at each toss. Reserves memory for the inputs of a typical rally, so that recording them doesn't allocate. The
// history of a match is never shortened.
void MakeRoomForRally(HistoryContext& history) {
    constexpr size_t strokes = 16;
    using WithEachStroke = KindList<MoveKind, StrokeKind, ReceiveBallKind, TimeToOpponentStrikeKind>;
    WithEachStroke::ForEach([&]<class Kind>() { history.Reserve(Kind::recorded, strokes); });
    history.Reserve(HistoryMatcher::ECSClock, 4 * strokes);
    history.Reserve(4 * strokes, 2);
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
    if constexpr (std::is_same_v<Kind, ThrowKind>) MakeRoomForRally(history);
}

ECSServerInputHistoryWriterSystems::ECSServerInputHistoryWriterSystems(Contexts& contexts)
    : Feature("Server Input History Writer Systems") {
    using InOrder = KindList<MoveKind, StrokeKind, ThrowKind, ReceiveBallKind, TimeToOpponentStrikeKind, EmojiKind,
                             ForfeitKind, NoStrokeKind>;
    InOrder::ForEach([&]<class Kind>() {
        Add<ServerInputHistoryWriter<Kind>>(contexts.history(), contexts.input(), contexts.game());
    });
}

}  // namespace Gameplay
