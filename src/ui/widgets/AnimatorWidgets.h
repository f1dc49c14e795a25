#pragma once

#include <functional>
#include <string>

#include "platform/scene/SceneObject.h"
#include "stage/animation/Animator.h"
#include "stage/animation/AnimatorId.h"

// Calls a callback when this object's animator leaves a certain state for the first time.
class EndCallbackController final : public Platform::Behaviour {
public:
    explicit EndCallbackController(int32_t state = 0) : state(state) {}

    void SetStateExitCallback(std::function<void()> callback) { exitCallback = std::move(callback); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        std::string name;
        visit("state", name);
        self.state = Platform::AnimatorId(name);
    }

    void OnCreated() override {
        exits = Object().Get<Platform::Animator>()->onStateExit.Add([this](int32_t left) {
            if (left != state) return;
            if (const auto callback = std::exchange(exitCallback, {})) callback();
        });
    }

private:
    int32_t state;
    std::function<void()> exitCallback;
    Platform::Subscription exits;
};

namespace Social {

// Plays an emoticon's animation. Each emoticon has a number, which is also the name of the trigger in the animator.
class EmoticonItemView final : public Platform::Behaviour {
public:
    void SetTrigger(int number) {
        index = number;
        if (Object().IsActive()) Trigger();
    }

    void OnEnabled() override { Trigger(); }
    void OnDisabled() override { index = -1; }

private:
    void Trigger() {
        if (index != -1) Object().Get<Platform::Animator>()->SetTrigger(Platform::AnimatorId(std::to_string(index)));
    }

    int index = -1;
};

}  // namespace Social
