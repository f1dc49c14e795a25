#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "court/hud/MatchScreenFactory.h"
#include "gameplay/simulation/inputs/Hosting.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "stage/Stage.h"
#include "tests/core/TemporaryFolder.h"

namespace Gameplay {

// Shows the screen of a match between Ana and Ben, without running a match.
class ScreenFixture : public testing::Test {
protected:
    ScreenFixture() {
        engine.application.dataPath = device.path;
        screen.Setup(Data("Ana", "EE", 1312), Data("Ben", "IT", 7), nullptr, 1.2f);
        screen.PresentImplementation();
        Pass(0.5f);  // until the opening animations have ended
    }

    static UIGameplayPlayerData Data(const std::string& name, const std::string& flag, int32_t trophies) {
        UIGameplayPlayerData data;
        data.name = name;
        data.flagId = flag;
        data.trophies = trophies;
        return data;
    }
    void Pass(float seconds) {
        for (float passed = 0.0f; passed < seconds - 0.001f; passed += 0.05f) {
            clock->Advance(0.05f);
            engine.RunFrame();
        }
    }
    UIGameplayScoresView& Scores() const { return dynamic_cast<UIGameplayScoresView&>(screen.GetGameplayScoresView()); }
    UIGameplayScoreChangeView& Overlay() const {
        return dynamic_cast<UIGameplayScoreChangeView&>(screen.TView().ScoreChangeView());
    }

    const TemporaryFolder device;
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    Platform::Stage& stage = Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
    Analytics::NullAppAnalytics analytics;
    Hosting hosting;
    MatchScreenFactory factory{engine, analytics, &hosting};
    Platform::Camera& court = engine.scenes.Create("Camera").Add<Platform::Camera>();
    UIGameplayViewController& screen = factory.CreateGameplayViewController(court);
};

}  // namespace Gameplay
