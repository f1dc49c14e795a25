// Measures the frames of a match with the court and all elements of the HUD, once without drawing and once drawn by a
// software renderer. Without drawing, most allocations are made to record the draw calls. Also measures screens with
// many cards or pictures. Set SDL_VIDEODRIVER=offscreen if there is no display.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>

#include "bench/AllocationCount.h"
#include "core/tasks/BackgroundWork.h"

#include "stage/Stage.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/Light.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "stage/ui/widgets/Slider.h"

using namespace Platform;

namespace {

void CourtFrame(benchmark::State& state, StageSettings::Display display) {
    auto manual = std::make_unique<ManualClock>();
    ManualClock& clock = *manual;
    Engine engine(std::move(manual));
    Stage& stage = Stage::Create(engine, {.display = display, .width = 540, .height = 1170, .audible = false});
    SceneObject& scene = engine.scenes.Create("Court");
    scene.Add<Light>();
    stage.assets.LoadModel("Seaside/Seaside")->Instantiate(scene);
    for (const float side : {-1.0f, 1.0f}) {
        SceneObject& player = stage.assets.LoadModel("Alma")->Instantiate(scene);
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
    Ui::Of(engine).views.types.skipsUnknown = true;  // the HUD's controllers aren't linked into this program
    SceneObject& hud = Ui::Of(engine).views.Get("ExampleMatch").Create(scene);
    auto& stamina = *hud.GetInChildren<Slider>();
    auto& seconds = *hud.Find("clock")->Get<Text>();
    SceneObject& call = *hud.Find("call");
    const auto frame = [&] {
        clock.Advance(1.0 / 60.0);
        // Change some elements in each frame, as during a rally.
        const auto now = static_cast<float>(engine.time.time);
        stamina.SetValue(0.5f + 0.4f * std::sin(now));
        seconds.SetText("0:" + std::to_string(10 + Mathf::FloorToInt(now) % 50));
        call.transform.localScale = Vector3::One * (1.0f + 0.1f * std::sin(now * 5.0f));
        engine.RunFrame();
        // Wait until the frame has been drawn, by reading one of its pixels.
        if (display == StageSettings::Display::Window) stage.rendering.Graphics().Read(nullptr, 1, 1);
    };
    for (int i = 0; i < 5; ++i) frame();  // the first frames compile the shaders
    const long before = AllocationCount();
    for (auto _ : state) frame();
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(AllocationCount() - before), benchmark::Counter::kAvgIterations);
}

void PutTogether(benchmark::State& state) { CourtFrame(state, StageSettings::Display::None); }
void Shown(benchmark::State& state) { CourtFrame(state, StageSettings::Display::Window); }

// Opens a screen with a grid of a hundred cards.
class Cards {
public:
    explicit Cards(const char* view = "ExampleCards", StageSettings::Display display = StageSettings::Display::None)
        : stage(Stage::Create(engine, {.display = display, .width = 540, .height = 1170, .audible = false})) {
        Ui::Of(engine).views.types.skipsUnknown = true;  // the cards' controllers aren't linked into this program
        SceneObject& screen = Ui::Of(engine).views.Get(view).Create(engine.scenes.Active());
        area = screen.GetInChildren<ScrollArea>();
        for (int i = 0; i < 100; ++i) Ui::Of(engine).views.Get("ExampleCard").Create(*screen.Find("cards"));
        engine.RunFrame();
    }

    Engine engine{std::make_unique<ManualClock>()};
    Stage& stage;
    ScrollArea* area;
};

void OpenCards(benchmark::State& state) {
    Cards cards;
    for (auto _ : state) {
        SceneObject& holder = cards.engine.scenes.Create("More");
        for (int i = 0; i < 100; ++i) Ui::Of(cards.engine).views.Get("ExampleCard").Create(holder);
        holder.DestroyNow();
    }
}

void ScrollCards(benchmark::State& state) {
    Cards cards;
    float offset = 0.0f;
    const long before = AllocationCount();
    for (auto _ : state) {
        cards.area->SetOffset({0, offset = offset > 5000.0f ? 0.0f : offset + 10.0f});
        cards.engine.RunFrame();
    }
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(AllocationCount() - before), benchmark::Counter::kAvgIterations);
}

// Scrolls a list of a hundred rackets and draws every frame. A frame may take at most 16.7 ms to reach 60 frames per
// second.
void ScrollShownCards(benchmark::State& state) {
    Cards cards("CardsView", StageSettings::Display::Window);
    float offset = 0.0f;
    double longest = 0.0;
    for (auto _ : state) {
        const auto begin = std::chrono::steady_clock::now();
        cards.area->SetOffset({0, offset = offset > 5000.0f ? 0.0f : offset + 25.0f});
        cards.engine.RunFrame();
        cards.stage.rendering.Graphics().Read(nullptr, 1, 1);
        const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - begin;
        longest = std::max(longest, time.count());
    }
    state.counters["longest_ms"] = longest;
}

// Opens a screen with a hundred pictures that haven't been loaded yet, and waits until all of them are visible. Reports
// the longest frame, because players notice it as a stutter.
void OpenPictures(benchmark::State& state) {
    // Use the processor time of this thread, so that other programs don't affect the result.
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
    };
    Engine engine{std::make_unique<ManualClock>()};
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None, .width = 540, .height = 1170});
    Ui& ui = Ui::Of(engine);
    ui.views.types.skipsUnknown = true;
    stage.assets.background.perform = [&](std::function<void()> job) {
        static_cast<void>(Marrowvale::BackgroundWork::Run(engine, std::move(job)));
    };
    std::vector<std::string> names;
    for (const std::string& file : stage.assets.GetFiles()->Files()) {
        if (file.ends_with(".png") && names.size() < 100) names.push_back(file.substr(0, file.size() - 4));
    }
    SceneObject& screen = ui.views.Get("ExampleCards").Create(engine.scenes.Active());
    engine.RunFrame();
    stage.assets.background.Finish();  // loads the pictures that belong to the screen itself
    const size_t pages = ui.sprites.PageCount();
    double longest = 0.0, opening = 0.0;
    const auto timed = [&](const auto& work) {
        const double begin = now();
        work();
        return now() - begin;
    };
    for (auto _ : state) {
        SceneObject* cards = nullptr;
        opening = std::max(opening, timed([&] {
                               cards = &screen.Find("cards")->CreateChild("shown");
                               for (const std::string& name : names) {
                                   ui.views.Get("ExampleCard")
                                       .Create(*cards)
                                       .CreateChild("picture")
                                       .Add<Picture>()
                                       .SetSprite(ui.sprites.Load(name));
                               }
                               engine.RunFrame();
                           }));
        while (stage.assets.background.IsBusy()) longest = std::max(longest, timed([&] { engine.RunFrame(); }));
        cards->DestroyNow();
        engine.RunFrame();
        stage.assets.DropUnused();
        if (ui.sprites.PageCount() > pages) state.SkipWithError("unused pictures are still in memory");
    }
    state.counters["opening_ms"] = opening;
    state.counters["longest_later_frame_ms"] = longest;
}

BENCHMARK(OpenPictures)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(OpenCards)->Unit(benchmark::kMicrosecond);
BENCHMARK(ScrollCards)->Unit(benchmark::kMicrosecond);
BENCHMARK(ScrollShownCards)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime();
BENCHMARK(PutTogether)->Unit(benchmark::kMicrosecond);
BENCHMARK(Shown)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime();

}  // namespace
