// Effects that show, hide or colour an element.
#include <optional>

#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Graphic.h"
#include "ui/animation/effects/EffectPlay.h"

using namespace Platform;
using namespace UIFx;

namespace {

// Does its work in Prepare() and ignores payload.revert. ResetState() restores the state found at
// construction, but only after a Prepare(), so that resetting an effect that hasn't run doesn't
// override a change by other code.
class UIFxActiveImpl final : public IUIFxImplementation {
public:
    UIFxActiveImpl(bool active, SceneObject& object)
        : active(active), object(object), initialState(object.IsActive()) {}

    void Prepare() override {
        object.SetActive(active);
        inEffect = true;
    }
    void ResetState() override {
        if (std::exchange(inEffect, false)) object.SetActive(initialState);
    }

private:
    bool active;
    SceneObject& object;
    bool initialState;
    bool inEffect = false;
};

class UIFxAlphaImpl final : public EffectPlay<UIFxAlphaEffect> {
public:
    UIFxAlphaImpl(const UIFxAlphaEffect& effect, const UIFxPayload& payload) : EffectPlay(effect, payload) {
        // An element without a CanvasGroup counts as opaque and keeps the default of 1. This local
        // variable hides the member of the same name, which stays null until Prepare().
        if (const auto* group = Object().Get<CanvasGroup>()) initialAlpha = group->alpha;
    }

    void Prepare() override {
        group = &Ensure<CanvasGroup>(Object());
        group->alpha = payload.revert ? effect.finalAlpha : effect.startAlpha;
    }
    void Show(float time) override {
        // Needs Prepare(), which sets group. The alpha isn't limited here: from 0.2 to 1.0, a
        // progress eased to 0.5 gives 0.6, and an ease that overshoots to 1.1 gives 1.08.
        group->alpha = Mathf::LerpUnclamped(effect.startAlpha, effect.finalAlpha, Eased(time));
    }
    void ResetState() override {
        if (group) group->alpha = initialAlpha;
    }

private:
    float initialAlpha = 1.0f;
    CanvasGroup* group = nullptr;
};

// Tints the element's Graphic, which must exist, because the constructor dereferences it. Blending
// starts from the colour that Prepare() finds, whereas ResetState() returns to the colour at
// construction.
class UIFxColorImpl final : public IUIFxImplementation {
public:
    UIFxColorImpl(const UIFxColorEffect& effect, const UIFxPayload& payload)
        : effect(effect),
          revert(payload.revert),
          graphic(*payload.binding.Object().Get<Graphic>()),
          initialColor(graphic.GetColor()) {}

    void Prepare() override { startColor = graphic.GetColor(); }
    // Ignores the duration, because both the gradient and the blending depend on the time in seconds.
    void ExecuteClip(double frameTime, double) override {
        const auto seconds = static_cast<float>(frameTime);
        const Color color = effect.colorGradient.Evaluate(seconds);
        // The blends start from startColor instead of the current colour, so that changes don't
        // add up over the frames. Mix also uses the seconds as its weight: at 0.25 s, the result
        // is a quarter of the way to the gradient's colour for 0.25 s.
        switch (effect.blend) {
            case UIFxColorEffect::BlendMode::Mix: return graphic.SetColor(Lerp(startColor, color, seconds));
            case UIFxColorEffect::BlendMode::Add: return graphic.SetColor(startColor + color);
            case UIFxColorEffect::BlendMode::Multiply: return graphic.SetColor(startColor * color);
            case UIFxColorEffect::BlendMode::AlphaOnly: return graphic.SetAlpha(color.a);
        }
    }
    // Ends with the gradient's colour for one second, or for zero seconds if played backwards,
    // whatever the clip's duration was.
    void Complete() override { ExecuteClip(revert ? 0.0 : 1.0, 1.0); }
    void ResetState() override { graphic.SetColor(initialColor); }

private:
    const UIFxColorEffect effect;
    bool revert;
    Graphic& graphic;
    Color initialColor, startColor;
};

class UIFxEventStartImpl final : public IUIFxImplementation {
public:
    explicit UIFxEventStartImpl(std::function<void(double)> onStart) : onStart(std::move(onStart)) {}
    void Prepare() override {
        // Calling an empty std::function would throw an exception.
        if (onStart) onStart(0.0);
    }

private:
    std::function<void(double)> onStart;
};

}  // namespace

std::unique_ptr<IUIFxImplementation> UIFxActiveEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxActiveImpl>(active, payload.binding.Object());
}
std::unique_ptr<IUIFxImplementation> UIFxAlphaEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxAlphaImpl>(*this, payload);
}
std::unique_ptr<IUIFxImplementation> UIFxColorEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxColorImpl>(*this, payload);
}
std::unique_ptr<IUIFxImplementation> UIFxEventStartEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxEventStartImpl>(payload.onActionStartWithDelay);
}
