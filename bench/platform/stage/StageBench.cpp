// What a frame of the court costs: put together alone, and shown by a software renderer (run it with
// SDL_VIDEODRIVER=offscreen where there is no display).

#include <benchmark/benchmark.h>

#include "platform/stage/Stage.h"
#include "platform/stage/rendering/Light.h"

using namespace Platform;

namespace {

void CourtFrame(benchmark::State& state, StageSettings::Display display) {
    auto manual = std::make_unique<ManualClock>();
    ManualClock& clock = *manual;
    Engine engine(std::move(manual));
    Stage& stage = Stage::Create(engine, {.display = display, .width = 540, .height = 1170, .audible = false});
    SceneObject& scene = engine.scenes.Create("Court");
    scene.Add<Light>();
    stage.assets.LoadModel("Arena")->Instantiate(scene);
    SceneObject& eye = scene.CreateChild("Camera");
    eye.transform.localPosition = {0, 13.5f, -31.0f};
    eye.transform.localRotation = Quaternion::LookRotation({0, -0.4f, 0.9f});
    Camera& camera = eye.Add<Camera>();
    camera.fieldOfView = 44.0f;
    camera.nearClip = 17.0f;
    for (auto _ : state) {
        clock.Advance(1.0 / 60.0);
        engine.RunFrame();
        // Waits for the picture.
        if (display == StageSettings::Display::Window) stage.rendering.Graphics().Read(nullptr, 1, 1);
    }
}

void PutTogether(benchmark::State& state) { CourtFrame(state, StageSettings::Display::None); }
void Shown(benchmark::State& state) { CourtFrame(state, StageSettings::Display::Window); }

BENCHMARK(PutTogether)->Unit(benchmark::kMicrosecond);
BENCHMARK(Shown)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
