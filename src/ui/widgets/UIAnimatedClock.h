#pragma once

#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/FieldReader.h"

// Turns the hand of a clock, and its shadow, by a quarter every now and then: somebody waits.
class UIAnimatedClock final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::RectTransform> pointer, pointerShadow;

    // Of the face and the hand.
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

// Turns evenly.
class UISpinner final : public Platform::UiBehaviour {
public:
    float rotateSpeed = -360.0f;  // degrees a second

    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("speed", self.rotateSpeed);
    }
};
