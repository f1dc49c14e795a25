#include "app/scenes/ShowScene.h"

#include <algorithm>
#include <stdexcept>
#include <thread>

#include "app/LocalSettings.h"
#include "app/Signals.h"
#include "app/scenes/BullseyeManager.h"
#include "app/scenes/OnlineManager.h"
#include "app/scenes/PracticeManager.h"
#include "app/scenes/ReplayManager.h"
#include "app/scenes/ScriptedManager.h"
#include "app/scenes/TutorialManager.h"
#include "core/device/Preferences.h"
#include "core/reports/AnalyticsManager.h"
#include "match/client/debugging/BotSkillConfigurationDebug.h"
#include "platform/data/Files.h"
#include "platform/stage/rendering/ImageFile.h"

namespace App {

namespace {

template <class Scene>
DevelopmentScene& Create(Platform::SceneObject& object, const SceneOptions& options) {
    return object.Add<Scene>(options);
}

DevelopmentScene& OpenScene(Platform::Engine& engine, const SceneSettings& settings) {
    const auto known = Scenes();
    const auto entry = std::ranges::find(known, settings.name, &SceneEntry::name);
    if (entry == known.end())
        throw Platform::DataError("There is no scene \"" + settings.name + "\"; --help tells them");
    engine.application.TakeDevice();
    Marrowvale::Preferences::Of(engine);  // throws now when its file is damaged
    StartReports(engine, "Client");
    Marrowvale::AnalyticsManager::Instance(engine)->FollowPlayer();
    Platform::Stage::Create(engine, settings.stage);
    if (settings.options.botSkill) Gameplay::BotSkillConfigurationDebug::Create(engine, *settings.options.botSkill);
    return entry->create(engine.scenes.Create(settings.name), settings.options);
}

// Every picture as small as it has to be for the row to be seen at once.
Platform::Image JoinPictures(const std::vector<Platform::Image>& pictures) {
    constexpr int WidestRow = 2200;
    const int width = pictures[0].width, height = pictures[0].height;
    const int count = static_cast<int>(pictures.size());
    const int shrink = (width * count + WidestRow - 1) / WidestRow;
    Platform::Image row(width / shrink * count, height / shrink);
    for (int x = 0; x < row.width; ++x) {
        for (int y = 0; y < row.height; ++y) {
            const int picture = x / (width / shrink), left = x % (width / shrink) * shrink;
            int sum[3] = {};
            for (int i = 0; i < shrink * shrink; ++i) {
                const auto color =
                    pictures[static_cast<size_t>(picture)].At(left + i % shrink, y * shrink + i / shrink);
                sum[0] += color.r, sum[1] += color.g, sum[2] += color.b;
            }
            const auto mean = [&](int channel) { return static_cast<uint8_t>(sum[channel] / (shrink * shrink)); };
            row.At(x, y) = {mean(0), mean(1), mean(2), 255};
        }
    }
    return row;
}

// The scene's time passes as fast as the machine can.
class Photographer {
public:
    explicit Photographer(const SceneSettings& settings)
        : keyPress(settings.keyPress),
          failures(engine.onException.Add([this](const std::string& error) { failure = error; })),
          scene(OpenScene(engine, settings)) {
        Platform::Stage::Of(engine)->isDrawing = false;
        while (!scene.HasBegun()) {
            PassFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));  // files are read meanwhile
        }
        begin = engine.time.time;
    }

    void WaitForEnd() {
        while (!scene.HasEnded()) PassFrame();
    }

    // Goes on while pictures are taken, until somebody saves it.
    void Record(const Recording& recording) {
        heard.channels = 2;
        listening = Platform::Stage::Of(engine)->audio.onUnheard.Add([this, recording](auto frames) {
            const double now = engine.time.time - begin;
            if (now < recording.from || now >= recording.to) return;
            heard.samples.insert(heard.samples.end(), frames.begin(), frames.end());
        });
    }
    void Save(const Recording& recording) {
        while (engine.time.time - begin < recording.to) PassFrame();
        Platform::WriteFile(recording.file, heard.Encode());
    }

    void Take(const Filmstrip& strip) {
        std::vector<Platform::Image> pictures;
        for (int i = 0; i < strip.count; ++i) {
            const double share = strip.count > 1 ? i / (strip.count - 1.0) : 0.0;
            const double moment = begin + strip.from + (strip.to - strip.from) * share;
            while (engine.time.time < moment) PassFrame();
            Platform::Stage::Of(engine)->isDrawing = true;
            PassFrame();  // a popup is seen once it has a picture of what lies behind it
            PassFrame();
            Platform::Stage::Of(engine)->isDrawing = false;
            pictures.push_back(Platform::Stage::Of(engine)->rendering.Capture());
        }
        Platform::WritePng(JoinPictures(pictures), strip.file);
    }

private:
    void PassFrame() {
        if (!failure.empty()) throw std::runtime_error(failure);
        if (Signals::HasToEnd() || engine.IsQuitting()) throw std::runtime_error("The scene has ended");
        clock.Advance(1.0 / 60.0);
        HoldKey();
        engine.RunFrame();
    }

    void HoldKey() {
        if (!keyPress || begin == 0.0) return;
        const double now = engine.time.time - begin;
        const bool isDown = now >= keyPress->from && now < keyPress->to;
        if (isDown == isKeyDown) return;
        isKeyDown = isDown;
        using Kind = Platform::InputEvent::Kind;
        Platform::Stage::Of(engine)->input.Push({.kind = isDown ? Kind::KeyDown : Kind::KeyUp, .key = keyPress->key});
    }

    Platform::ManualClock& clock = *new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(&clock)};
    const std::optional<KeyPress> keyPress;
    bool isKeyDown = false;
    std::string failure;
    const Platform::Subscription failures;
    const DevelopmentScene& scene;
    double begin = 0.0;
    Platform::SoundData heard;
    Platform::Subscription listening;
};

// On a device on which nobody has played there is nothing to be watched: a scripted finger plays a short match first.
void MakeFirstReplay() {
    {
        Platform::Application device;
        device.TakeDevice();
        if (!Marrowvale::ReplayManager::Latest(device.dataPath).empty()) return;
    }
    SceneSettings match;
    match.name = "Online";
    match.options.isScripted = true;
    match.options.pointsToWin = 1;
    match.stage.display = Platform::StageSettings::Display::None;
    Photographer(match).WaitForEnd();
}

}  // namespace

std::span<const SceneEntry> Scenes() {
    static constexpr SceneEntry scenes[] = {
        {"Online", "a match against a bot, over the network of this machine", Create<Marrowvale::OnlineManager>},
        {"Replay", "a match of that scene once more", Create<Marrowvale::ReplayManager>},
        {"Scripted", "a match that goes back to its beginning while C is held", Create<Marrowvale::ScriptedManager>},
        {"Bullseye", "a target game, over the network of this machine", Create<Marrowvale::BullseyeManager>},
        {"Practice", "a time trial against the ball machine", Create<Marrowvale::PracticeManager>},
        {"Tutorial", "the first lessons, up to a short match", Create<Marrowvale::TutorialManager>},
    };
    return scenes;
}

bool HasDisplay() { return IsSet("DISPLAY") || IsSet("WAYLAND_DISPLAY") || IsSet("SDL_VIDEODRIVER"); }

int ShowScene(const SceneSettings& settings) {
    Signals::Watch();
    if (IsSet("LOG_LEVEL")) SetLogLevel(Marrowvale::ServerDefines::FromEnvironment());
    if (settings.name == "Replay" && settings.options.replay.empty() && settings.options.download.empty())
        MakeFirstReplay();
    if (!settings.IsLive()) {
        Photographer photographer(settings);
        if (settings.recording) photographer.Record(*settings.recording);
        for (const Filmstrip& strip : settings.pictures) photographer.Take(strip);
        if (settings.recording) photographer.Save(*settings.recording);
        return 0;
    }
    Platform::Engine engine;
    const auto failures = engine.onException.Add([](const std::string& error) { Logger::LogError("{Error}", error); });
    OpenScene(engine, settings);
    const auto ends = engine.onFrame.Add([&engine, &input = Platform::Stage::Of(engine)->input] {
        if (Signals::HasToEnd() || input.GetKeyDown(Platform::Key::Escape)) engine.Quit();
    });
    engine.Run(60);
    return 0;
}

}  // namespace App
