#pragma once

#include <vector>

#include "stage/animation/Timeline.h"

// Plays timelines as soon as the scene starts, to preview them in a test scene.
class UIAnimationTestDelegate final : public Platform::Behaviour {
public:
    std::vector<Platform::Ref<Platform::TimelineDirector>> directors;

    void OnStart() override {
        for (const auto& director : directors) {
            if (director) director->Play();
        }
    }
};
