// Measures how much time the engine itself needs in the main loop.

#include <benchmark/benchmark.h>

#include "platform/loop/Engine.h"

using namespace Platform;

namespace {

struct Ticking : Behaviour {
    void OnFrame() override { ++frames; }
    int frames = 0;
};

// Measures a frame in which many new behaviours start, as when a screen opens, and the time that it takes to deactivate
// all of them.
void StartBehaviours(benchmark::State& state) {
    Engine engine;
    for (auto _ : state) {
        state.PauseTiming();
        SceneObject& parent = engine.scenes.Create("parent");
        for (int64_t i = 0; i < state.range(0); ++i) parent.CreateChild("child").Add<Ticking>();
        state.ResumeTiming();
        engine.RunFrame();
        parent.SetActive(false);
        state.PauseTiming();
        parent.DestroyNow();
        state.ResumeTiming();
    }
}
BENCHMARK(StartBehaviours)->Arg(1000)->Arg(4000)->Arg(16000)->Unit(benchmark::kMillisecond);

}  // namespace
