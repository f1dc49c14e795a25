#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "court/presentation/CourtTemplates.h"
#include "ecs/contexts/Contexts.h"
#include "stage/Stage.h"

namespace Gameplay {

// The base class of tests that create single objects of the court, such as a ball. The scene has a main camera, but it
// contains no court, and nothing is shown on a display.
class CourtFixture : public testing::Test {
protected:
    CourtFixture() {
        eye.Add<Platform::Camera>();
        eye.tag = "MainCamera";
    }

    template <class T>
    T& Create(const std::string& name) {
        return CourtTemplates(engine).Get(name).Create<T>(engine.scenes.Active());
    }
    void Frame(float seconds = 1.0f / 60.0f) {
        clock->Advance(seconds);
        engine.RunFrame();
    }

    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    Platform::Stage& stage = Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
    Platform::SceneObject& eye = engine.scenes.Create("Eye");
    Contexts contexts;
};

}  // namespace Gameplay
