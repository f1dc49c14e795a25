// Measures how long it takes to send a player's state, to read it, and to compare it with the client's history.

#include <benchmark/benchmark.h>

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

using namespace Gameplay;

namespace {

struct Worlds {
    Contexts contexts;
    GameEntity* player = contexts.game().CreateEntity();
    HistoryEntity* snapshot = contexts.history().CreateEntity();
    RemoteStateEntity* received = contexts.remoteState().CreateEntity();
    Platform::NetworkWriter record;

    Worlds() {
        player->AddECSPlayer({.Id = 1});
        player->AddECSTeam(Team::A);
        player->AddECSClock(100);
        player->AddECSPosition({1, 0, 2});
        player->AddECSSpeed(5);
        player->AddECSStamina({.MaxValue = 100, .RallyValue = 100, .CurrentValue = 90});
        player->AddECSStaminaSpeed(5);
        player->AddECSStaminaBuff(1);
        player->AddECSStrokeSeed(7);
        player->AddECSRandomCount(0);
        player->AddECSMovement({.ParametricTime = 0.5f, .TargetPosition = {3, 0, 4}, .Speed = 5});
        player->AddECSReceiver(0);
        player->AddECSStrokeContact({.TicksFromInitialPosition = 20,
                                     .StrokeTick = 120,
                                     .StrokePoint = {1, 1, 2},
                                     .StrokeType = StrokeType::Forehand});
        player->setECSLockedMovement(true);
        EntityNetworkSerializer::Serialize(*player, record);
        EntityNetworkSerializer::Overwrite(*snapshot, *player);
        Read();
    }
    void Read() {
        Platform::NetworkReader reader(record.Bytes());
        EntityNetworkSerializer::Deserialize(*received, reader);
    }
};

void WriteRecord(benchmark::State& state) {
    Worlds worlds;
    for (auto _ : state) {
        worlds.record.Clear();
        EntityNetworkSerializer::Serialize(*worlds.player, worlds.record);
    }
}
BENCHMARK(WriteRecord);

void ReadRecord(benchmark::State& state) {
    Worlds worlds;
    for (auto _ : state) worlds.Read();
}
BENCHMARK(ReadRecord);

void TakeSnapshot(benchmark::State& state) {
    Worlds worlds;
    for (auto _ : state) EntityNetworkSerializer::Overwrite(*worlds.snapshot, *worlds.player);
}
BENCHMARK(TakeSnapshot);

void CompareWithHistory(benchmark::State& state) {
    Worlds worlds;
    for (auto _ : state) {
        benchmark::DoNotOptimize(EntityNetworkSerializer::Divergents(*worlds.snapshot, *worlds.received));
    }
}
BENCHMARK(CompareWithHistory);

}  // namespace
