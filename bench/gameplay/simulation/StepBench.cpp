// Measures a single step of a match in which two players keep the ball in play.

#include <benchmark/benchmark.h>

#include "bench/AllocationCount.h"
#include "ecs/generated/components/flight.h"
#include "tests/gameplay/simulation/ScriptedMatch.h"

using namespace Gameplay;

namespace {

void PlayStep(ScriptedMatch& match) {
    if (match.ball->hasECSStrokeCollision()) {
        match.Receive(match.ball->eCSStrokeCollision().PlayerId == 1 ? *match.receiver : *match.server);
    }
    for (GameEntity* player : {match.server, match.receiver}) {
        if (!player->hasECSStrokeContact() || player->eCSStrokeContact().StrokeTick != match.Tick() + 1) continue;
        player->eCSStamina().CurrentValue = 100.0f;
        const float across = player->eCSPosition().Position.x > 0.0f ? -1.0f : 1.0f;
        if (player->hasECSServing()) {
            match.Stroke(*player, {-2.0f, 0.0f, 5.0f}, 0.7f);
        } else {
            match.Stroke(*player, {across, 0.0f, player == match.server ? 9.0f : -9.0f}, 1.3f);
        }
    }
    match.Step();
}

void StepOfRally(benchmark::State& state) {
    ScriptedMatch match;
    match.Throw();
    for (int i = 0; i < 500; ++i) PlayStep(match);
    const long before = AllocationCount();
    for (auto _ : state) PlayStep(match);
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(AllocationCount() - before), benchmark::Counter::kAvgIterations);
    if (!match.ball->isECSInGame()) state.SkipWithError("the rally ended too early");
}
BENCHMARK(StepOfRally);

}  // namespace
