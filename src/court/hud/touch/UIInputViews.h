#pragma once

#include "platform/scene/Behaviour.h"

// The base class of the areas on the match's screen that are reserved for the player's touches.
class UIInputBasicView : public Platform::Behaviour {};

// The area in which the player swipes.
class UISwipeInputView final : public UIInputBasicView {
public:
    template <class Self, class Visitor>
    static void Describe(Self&, Visitor&&) {}
};

// An input view that does nothing. No template uses it at present.
class UINullInputBasicView final : public UIInputBasicView {
public:
    template <class Self, class Visitor>
    static void Describe(Self&, Visitor&&) {}
};
