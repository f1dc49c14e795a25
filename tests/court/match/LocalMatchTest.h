#pragma once

#include "core/tasks/Singleton.h"
#include "court/match/local/LocalMatchManager.h"
#include "court/match/results/MatchRewardHandlers.h"
#include "court/match/scripted/WindowFinger.h"
#include "court/presentation/cameras/Cameras.h"
#include "court/presentation/controls/CourtView.h"
#include "court/presentation/controls/StageTouchScreen.h"
#include "tests/metagame/caches/CachesTest.h"
#include "tests/platform/UnevenFrames.h"

namespace Gameplay {

// Runs matches of the player "ana" against the tutorial's bot, without a display.
class LocalMatchTest : public Metagame::CachesTest {
protected:
    explicit LocalMatchTest(Platform::Vector2 screen = {540, 1170}) {
        engine.application.dataPath = folder / "data";
        engine.random.seed(5);
        Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None,
                                         .width = static_cast<int>(screen.x),
                                         .height = static_cast<int>(screen.y)});
        match.touchScreen = &Marrowvale::ServiceOf<StageTouchScreen>(engine);
        match.view = &Marrowvale::ServiceOf<CourtView>(engine);
        caches->UpdatePlayerCache(PlayerPayload());
    }

    // Plays the match with simulated swipes until hasEnded returns true. Returns false if this takes more than ten
    // minutes of simulated time.
    template <class Condition>
    bool Play(LocalMatch& lesson, Condition hasEnded, std::function<void()> onBuilt = {}) {
        lesson.Play({AddCameras, [](MatchPresentation& presentation) { AddScriptedFinger(presentation, 3); }},
                    std::move(onBuilt));
        for (int frame = 0; frame < 60 * 600 && !hasEnded(); ++frame) Pass(1.0 / 60.0);
        return hasEnded();
    }
    void Pass(double seconds) {
        clockOfEngine->Advance(frames.Next(seconds));
        engine.RunFrame();
    }

    TestFrames frames;
    Platform::ManualClock* clockOfEngine = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clockOfEngine)};
    const Platform::Subscription failures =
        engine.onException.Add([](const std::string& error) { ADD_FAILURE() << error; });
    GameplayParametersManager parameters;
    MatchServices match{engine, parameters, configuration, caches->Configs->ItemsConfig, caches->Configs->TourConfig};
    std::vector<std::string> finished;
    const LocalMatchManager manager{{match, caches->PlayerCache, caches->PlayerInventoryCache, texts,
                                     [this](const std::string& tutorial, int32_t step, const auto& success) {
                                         finished.push_back(tutorial + " " + std::to_string(step));
                                         success(Json(R"({"reward": {"trophies": 7, "softCurrency": 120}})"));
                                     }}};
};

}  // namespace Gameplay
