// Measures the engine's own work in the main loop.

#include <benchmark/benchmark.h>

#include "platform/loop/Engine.h"

using namespace Platform;

namespace {

struct Ticking : Behaviour {
    void OnFrame() override { ++frames; }
    int frames = 0;
};

// Measures the frame in which many new behaviours start, such as those of a screen or a crowd, and how long it takes to
// deactivate them all.
void StartBehaviours(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        Engine engine;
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
