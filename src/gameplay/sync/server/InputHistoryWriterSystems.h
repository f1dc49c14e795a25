#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/sync/InputKinds.h"

namespace Gameplay {

// Records the inputs that the match server simulates, together with its global tick, so that the match can be replayed.
template <class Kind>
class ServerInputHistoryWriter final : public Ecs::ReactiveSystem<InputEntity> {
public:
    ServerInputHistoryWriter(HistoryContext& history, InputContext& input, GameContext& game);

private:
    bool Filter(InputEntity* entity) override;
    void Execute(const Entities& entities) override;

    HistoryContext& history;
    const Ecs::Group<GameEntity>& globalClock;
};

using ECSServerMoveInputHistoryWriterSystem = ServerInputHistoryWriter<MoveKind>;
using ECSServerStrokeInputHistoryWriterSystem = ServerInputHistoryWriter<StrokeKind>;
using ECSServerThrowInputHistoryWriterSystem = ServerInputHistoryWriter<ThrowKind>;
using ECSServerReceiveBallInputHistoryWriterSystem = ServerInputHistoryWriter<ReceiveBallKind>;
using ECSServerTimeToOpponentStrikeInputHistoryWriterSystem = ServerInputHistoryWriter<TimeToOpponentStrikeKind>;
using ECSServerEmojiInputHistoryWriterSystem = ServerInputHistoryWriter<EmojiKind>;
using ECSServerForfeitInputHistoryWriterSystem = ServerInputHistoryWriter<ForfeitKind>;
using ECSServerNoStrokeInputHistoryWriterSystem = ServerInputHistoryWriter<NoStrokeKind>;

class ECSServerInputHistoryWriterSystems final : public Feature {
public:
    explicit ECSServerInputHistoryWriterSystems(Contexts& contexts);
};

}  // namespace Gameplay
