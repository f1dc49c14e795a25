#pragma once

#include "court/hud/messages/IUIStrokeIndicatorViews.h"
#include "court/presentation/surroundings/MessageVFX.h"
#include "platform/data/Fields.h"
#include "platform/random/UniformRandom.h"
#include "ui/animation/UIFxActionPlayer.h"

// Shows what a player shouts while hitting the ball, which depends on the type of the stroke.
class UIStrokeTypeIndicatorView final : public Platform::Behaviour, public IUIStrokeTypeIndicatorView {
public:
    Platform::Ref<Gameplay::StrokeTypeIndicatorVFX> strokeTypeIndicatorVfx;

    void PlayVolleyAnimation() override { Shout("volley_roar_", 3); }
    void PlayBackhandAnimation() override { Shout("backhand_roar_", 5); }
    void PlayForehandAnimation() override { Shout("forehand_roar_", 5); }
    void PlayServeAnimation() override { Shout("serve_roar_", 3); }

    FIELDS(strokeTypeIndicatorVfx)

private:
    // Shows a random shout. Its translation key is `keyPrefix`, followed by a random number from 1 to `count`.
    void Shout(const std::string& keyPrefix, int count);
};

// Shows the bonus that a player's racket string adds to a stroke.
class UIStringSkillIndicatorView final : public Platform::Behaviour, public IUIStringSkillIndicatorView {
public:
    using Player = Platform::Ref<UIFxActionPlayer>;

    Platform::Ref<Platform::Text> strokeTypeLabel;
    Player criticalAnimation, longCatchAnimation, quickCatchAnimation, greatCatchAnimation, exitAnimation;

    void PlayQuickCatchAnimation() override { Play("attribute_quick_catch_label", quickCatchAnimation); }
    void PlayLongCatchAnimation() override { Play("attribute_long_catch_label", longCatchAnimation); }
    void PlayCritical() override { Play("attribute_critical_buff_label", criticalAnimation); }
    void PlayBackhandCatchAnimation() override { Play("attribute_plus_precision_label", greatCatchAnimation); }
    void PlayForehandCatchAnimation() override { Play("attribute_plus_precision_label", greatCatchAnimation); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("label", self.strokeTypeLabel);
        visit("critical", self.criticalAnimation);
        visit("longCatch", self.longCatchAnimation);
        visit("quickCatch", self.quickCatchAnimation);
        visit("greatCatch", self.greatCatchAnimation);
        visit("exit", self.exitAnimation);
    }

private:
    void Play(const char* textKey, const Player& animation);
};
