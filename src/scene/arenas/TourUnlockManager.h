#pragma once

#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"
#include "stage/ui/templates/FieldReader.h"

namespace Arenas {

// Shows a text when a new tour is unlocked. Also runs a countdown, and raises EventTourTimerEnded at its end.
class TourUnlockManager final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> tourUnlockText;
    Platform::Event<> EventTourTimerEnded;

    void ShowTourUnlockText() { tourUnlockText->SetActive(true); }
    void StartCountdown(float seconds) { timer = seconds; }

    void OnFrame() override {
        if (timer <= 0.0f) return;
        timer -= GetEngine().time.deltaTime;
        if (timer <= 0.0f) EventTourTimerEnded();
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("text", self.tourUnlockText);
    }

private:
    float timer = 0.0f;
};

}  // namespace Arenas
