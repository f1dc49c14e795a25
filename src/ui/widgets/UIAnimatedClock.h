#pragma once

#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/FieldReader.h"

// An animated clock which shows that the player must wait.
class UIAnimatedClock final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::RectTransform> pointer, pointerShadow;

    // Sets the colour of the clock's face and hand.
    void SetColor(Platform::Color color);

    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("pointer", self.pointer, Platform::MayBeMissing);
        visit("pointerShadow", self.pointerShadow, Platform::MayBeMissing);
    }

private:
    float seconds = 0.0f;
};

// Rotates its object at a constant speed.
class UISpinner final : public Platform::UiBehaviour {
public:
    float rotateSpeed = -360.0f;  // in degrees per second

    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("speed", self.rotateSpeed);
    }
};
