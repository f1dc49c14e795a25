/*
 * Fades the icon between full and half opacity with one endless tween, which runs from OnStart()
 * until the view is destroyed.
 */
#pragma once

#include "platform/loop/Engine.h"
#include "platform/tween/Tween.h"
#include "stage/ui/drawing/Picture.h"
#include "ui/views/RegularView.h"

// An icon that pulses while the match server doesn't respond.
class UIBadConnectionPopupView final : public Marrowvale::UI::RegularView {
public:
    Platform::Ref<Platform::Picture> imgBadConnection;

    void OnStart() override {
        pulse = GetEngine().tweens.FromTo(1.0f, 0.5f, 0.5f, [this](float alpha) { imgBadConnection->SetAlpha(alpha); });
        pulse.SetLoops(-1, Platform::TweenLoop::BackAndForth).SetObject(*imgBadConnection);
        imgBadConnection->SetColor(Platform::Color::White);
    }
    // The tween repeats forever (-1) and its setter captures `this`, so it must stop when the view
    // goes away.
    void OnDestroyed() override { pulse.Kill(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("image", self.imgBadConnection);
    }

private:
    Platform::Tween pulse;
};
