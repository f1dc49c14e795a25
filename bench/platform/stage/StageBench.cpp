// What a frame of the court costs: put together alone, and shown by a software renderer (run it with
// SDL_VIDEODRIVER=offscreen where there is no display).

#include <benchmark/benchmark.h>

#include "platform/stage/Stage.h"
#include "platform/stage/animation/Animator.h"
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
    for (const float side : {-1.0f, 1.0f}) {
        SceneObject& player = stage.assets.LoadModel("Player")->Instantiate(scene);
        player.transform.localPosition = {side, 0, side * 12.0f};
        stage.assets.LoadModel("Racket")->Instantiate(*player.Find("R_Prop_JNT"));
        Animator& animator = player.Add<Animator>(stage.assets.LoadAnimator("Player"));
        animator.SetBool(AnimatorId("Moving"), true);
        animator.SetFloat(AnimatorId("RunSpeed"), 0.7f);
    }
    SceneObject& eye = scene.CreateChild("Camera");
    eye.transform.localPosition = {0, 13.5f, -31.0f};
    eye.transform.localRotation = Quaternion::LookRotation({0, -0.4f, 0.9f});
    Camera& camera = eye.Add<Camera>();
    camera.fieldOfView = 44.0f;
    camera.nearClip = 17.0f;
    const auto frame = [&] {
        clock.Advance(1.0 / 60.0);
        engine.RunFrame();
        // Waits for the picture.
        if (display == StageSettings::Display::Window) stage.rendering.Graphics().Read(nullptr, 1, 1);
    };
    for (int i = 0; i < 5; ++i) frame();  // shaders are compiled on first use
    for (auto _ : state) frame();
}

void PutTogether(benchmark::State& state) { CourtFrame(state, StageSettings::Display::None); }
void Shown(benchmark::State& state) { CourtFrame(state, StageSettings::Display::Window); }

BENCHMARK(PutTogether)->Unit(benchmark::kMicrosecond);
BENCHMARK(Shown)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime();

}  // namespace
