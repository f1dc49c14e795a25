#pragma once

#include "platform/loop/Engine.h"
#include "stage/animation/Animator.h"

// Gives animators random speeds and start times, so that neighbouring characters don't all move in the same way.
class UIAnimatorRandomizer final : public Platform::Behaviour {
public:
    explicit UIAnimatorRandomizer(std::vector<Platform::Ref<Platform::Animator>> animators)
        : animators(std::move(animators)) {}

    size_t animationLayer = 0;
    float minSpeed = 0.85f, maxSpeed = 1.1f;

    void OnStart() override {
        const auto any = [this](float from, float to) {
            return std::uniform_real_distribution<float>(from, to)(GetEngine().random);
        };
        for (const auto& animator : animators) {
            if (!animator) continue;
            animator->speed = any(minSpeed, maxSpeed);
            animator->Play(animator->CurrentState(animationLayer), animationLayer, any(0.0f, 1.0f));
        }
    }

private:
    const std::vector<Platform::Ref<Platform::Animator>> animators;
};
