#pragma once

#include <utility>
#include <vector>

#include "platform/stage/animation/Timeline.h"

// Plays several timelines when it starts, to look at a screen's movements alone.
class UIAnimationTestDelegate final : public Platform::Behaviour {
public:
    using Playing = std::pair<Platform::Ref<Platform::TimelineDirector>, std::shared_ptr<const Platform::Timeline>>;
    std::vector<Playing> directors;

    void OnStart() override {
        for (const auto& [director, timeline] : directors) {
            if (director) director->Play(timeline);
        }
    }
};
