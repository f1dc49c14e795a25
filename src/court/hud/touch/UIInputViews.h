#pragma once

#include "platform/scene/Behaviour.h"

// The part of the match's screen that the player's finger has for itself.
class UIInputBasicView : public Platform::Behaviour {};

// Where he swipes.
class UISwipeInputView final : public UIInputBasicView {
public:
    template <class Self, class Visitor>
    static void Describe(Self&, Visitor&&) {}
};

// Where nobody plays.
class UINullInputBasicView final : public UIInputBasicView {
public:
    template <class Self, class Visitor>
    static void Describe(Self&, Visitor&&) {}
};
