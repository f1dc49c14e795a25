#include "app/scenes/ShowScene.h"

#include <algorithm>
#include <stdexcept>

#include "app/LocalSettings.h"
#include "app/Reports.h"
#include "app/Signals.h"
#include "app/scenes/BullseyeManager.h"
#include "app/scenes/OnlineManager.h"
#include "app/scenes/PracticeManager.h"
#include "app/scenes/ReplayManager.h"
#include "app/scenes/ScriptedManager.h"
#include "app/scenes/TutorialManager.h"
#include "core/device/Preferences.h"
#include "court/match/debugging/BotSkillConfigurationDebug.h"
#include "stage/pictures/Photographer.h"

namespace App {

namespace {

template <class Scene>
DevelopmentScene& Create(Platform::SceneObject& object, const SceneOptions& options) {
    return object.Add<Scene>(options);
}

DevelopmentScene& OpenScene(Platform::Engine& engine, const SceneSettings& settings,
                            const Platform::PictureSettings& show) {
    const auto known = Scenes();
    const auto entry = std::ranges::find(known, settings.name, &SceneEntry::name);
    if (entry == known.end())
        throw Platform::DataError("There is no scene \"" + settings.name + "\"; --help lists the scenes");
    engine.application.TakeDevice(DeviceFolder());
    Marrowvale::Preferences::Of(engine);  // load the preferences now, to report a damaged file before the scene opens
    StartReports(engine, "Client");
    show.KeepNotchFree(Platform::Stage::Create(engine, show.stage).screen);
    if (settings.options.botSkill) Gameplay::BotSkillConfigurationDebug::Create(engine, *settings.options.botSkill);
    return entry->create(engine.scenes.Create(settings.name), settings.options);
}

void WaitForBegin(Platform::Photographer& photographer, const DevelopmentScene& scene) {
    constexpr double Longest = 600.0;
    if (!photographer.PassUntil([&] { return scene.HasBegun(); }, Longest))
        throw std::runtime_error("The scene does not start");
}

// Simulates a key that is held down from `press.from` to `press.to`. Both times are counted from this call.
Platform::Subscription HoldKey(Platform::Engine& engine, const KeyPress& press) {
    return engine.onFrame.Add([&engine, press, isDown = false, begin = engine.time.time]() mutable {
        const double now = engine.time.time - begin;
        const bool hasToBeDown = now >= press.from && now < press.to;
        if (std::exchange(isDown, hasToBeDown) == hasToBeDown) return;
        using Kind = Platform::InputEvent::Kind;
        Platform::Stage::Of(engine)->input.Push({.kind = isDown ? Kind::KeyDown : Kind::KeyUp, .key = press.key});
    });
}

void TakePictures(const SceneSettings& settings, const Platform::PictureSettings& show) {
    Platform::Photographer photographer(show);
    const auto signals = Signals::Quit(photographer.engine);
    WaitForBegin(photographer, OpenScene(photographer.engine, settings, show));
    Platform::Subscription holding;
    if (settings.keyPress) holding = HoldKey(photographer.engine, *settings.keyPress);
    photographer.TakePictures();
}

void ShowInWindow(const SceneSettings& settings, const Platform::PictureSettings& show) {
    Platform::Engine engine;
    const auto reports = ReportExceptions(engine);
    OpenScene(engine, settings, show);
    const auto signals = Signals::Quit(engine);
    const auto escape = engine.onFrame.Add([&engine, &input = Platform::Stage::Of(engine)->input] {
        if (input.GetKeyDown(Platform::Key::Escape)) engine.Quit();
    });
    engine.Run(FrameRate());
}

// Makes sure that there is a replay to watch. If this device has none yet, simulated touches play a short match, which
// saves one.
void MakeFirstReplay() {
    {
        Platform::Application device;
        device.TakeDevice(DeviceFolder());
        if (!Marrowvale::ReplayManager::Latest(device.dataPath).empty()) return;
    }
    SceneSettings match;
    match.name = "Online";
    match.options.isScripted = true;
    match.options.pointsToWin = 1;
    match.show.stage.display = Platform::StageSettings::Display::None;
    Platform::Photographer photographer(match.show);
    const auto signals = Signals::Quit(photographer.engine);
    const DevelopmentScene& scene = OpenScene(photographer.engine, match, match.show);
    WaitForBegin(photographer, scene);
    while (!scene.HasEnded()) photographer.PassFrame();
}

}  // namespace

std::span<const SceneEntry> Scenes() {
    static constexpr SceneEntry scenes[] = {
        {"Online", Create<Marrowvale::OnlineManager>},     {"Replay", Create<Marrowvale::ReplayManager>},
        {"Scripted", Create<Marrowvale::ScriptedManager>}, {"Bullseye", Create<Marrowvale::BullseyeManager>},
        {"Practice", Create<Marrowvale::PracticeManager>}, {"Tutorial", Create<Marrowvale::TutorialManager>},
    };
    return scenes;
}

bool HasDisplay() { return IsSet("DISPLAY") || IsSet("WAYLAND_DISPLAY") || IsSet("SDL_VIDEODRIVER"); }

int ShowScene(const SceneSettings& settings) {
    Signals::Watch();
    if (IsSet("LOG_LEVEL")) SetLogLevel(Marrowvale::ServerDefines::FromEnvironment());
    if (settings.name == "Replay" && settings.options.replay.empty() && settings.options.download.empty())
        MakeFirstReplay();
    for (const Platform::PictureSettings& show : settings.show.SplitBySize()) {
        (show.IsLive() ? ShowInWindow : TakePictures)(settings, show);
    }
    return 0;
}

}  // namespace App
