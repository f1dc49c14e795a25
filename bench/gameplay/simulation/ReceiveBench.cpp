// What it costs to decide where a player meets the ball.

#include <benchmark/benchmark.h>

#include "gameplay/simulation/receive/IMaxReachWrapper.h"
#include "gameplay/simulation/receive/ReceiveCandidates.h"
#include "tests/gameplay/simulation/FlightFixture.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

using namespace Gameplay;

namespace {

void PickScoreData(benchmark::State& state) {
    PlayerFixture fixture;
    GameEntity* player = fixture.AddPlayer(1, Team::A, {0, 0, -12});
    const ECSFlightStateComponent flight = Drive({0, 1, 11}, {2, 0, -8}, 1.1f);
    const ConstantMaxReachWrapper reach;
    ReceiveCandidates candidates(reach);
    const PlayerStartReceiveState start{5.0f, 0.2f, {0, 0, -12}, player->eCSGameplayAttributes().CharacterAttributes,
                                        HalfCourtSide::Negative};
    for (auto _ : state) {
        candidates.PickScoreData(*player, {-7, -16, 14, 15.5f}, flight, 0.2f, start);
        benchmark::DoNotOptimize(candidates.PickBestScoreData());
    }
    state.counters["candidates"] = static_cast<double>(candidates.GetScoreData().size());
}
BENCHMARK(PickScoreData);

}  // namespace
