// Effects that move, rotate or scale an element.
#include "platform/loop/Engine.h"
#include "stage/Stage.h"
#include "stage/ui/widgets/Selectable.h"
#include "ui/animation/effects/EffectPlay.h"

using namespace Platform;
using namespace UIFx;

namespace {

// Shifts the element by deltaPosition from where Prepare() finds it. From x = 100 with a delta of
// 40, a progress eased to 0.5 gives 120. ResetState() uses the position at construction instead.
class UIFxMoveImpl final : public EffectPlay<UIFxMoveEffect> {
public:
    UIFxMoveImpl(const UIFxMoveEffect& effect, const UIFxPayload& payload)
        : EffectPlay(effect, payload), initialPosition(Element().AnchoredPosition()) {}

    void Prepare() override { startPosition = Element().AnchoredPosition(); }
    void Show(float time) override {
        const float way = effect.clamped ? EasedWithin(time) : Eased(time);
        Element().SetAnchoredPosition(startPosition + effect.deltaPosition * way);
    }
    void ResetState() override { Element().SetAnchoredPosition(initialPosition); }

private:
    Vector2 initialPosition, startPosition;
};

// The base class of effects that set the element's position relative to its parent.
template <class Effect>
class LocalMove : public EffectPlay<Effect> {
public:
    // Records the position before Prepare() of a subclass can move the element, so that
    // ResetState() can restore it. Subclasses set startPosition and finalPosition in Prepare().
    LocalMove(const Effect& effect, const UIFxPayload& payload)
        : EffectPlay<Effect>(effect, payload), initialPosition(this->Place().localPosition) {}
    void ResetState() override { this->Place().localPosition = initialPosition; }

protected:
    const Vector3 initialPosition;
    Vector3 startPosition, finalPosition;
};

class UIFxMoveTowardsImpl final : public LocalMove<UIFxMoveTowardsEffect> {
public:
    using LocalMove::LocalMove;

    void Prepare() override {
        // Without an origin or a target, the position concerned keeps its old value. Local
        // positions are taken over unconverted, so both objects need the same parent space as the
        // element.
        if (payload.originTransform) startPosition = payload.originTransform->transform.localPosition;
        if (payload.targetTransform) finalPosition = payload.targetTransform->transform.localPosition;
        // The control point is a fraction of the way on each axis: between (0, 0) and (200, 100),
        // a fraction of (0.5, 1) gives (100, 100).
        controlPosition = {Mathf::Lerp(startPosition.x, finalPosition.x, effect.controlPoint.x),
                           Mathf::Lerp(startPosition.y, finalPosition.y, effect.controlPoint.y), 0.0f};
    }
    void Show(float time) override {
        const float way = EasedWithin(time);
        if (!effect.curved) {
            Place().localPosition = LerpUnclamped(startPosition, finalPosition, way);
            return;
        }
        // Follows a curve that bends towards controlPosition. The two inner steps use the raw
        // time, the last one the eased time. With the points from the example in Prepare(), time
        // 0.5 gives (50, 50) and (150, 100). If the ease turns 0.5 into 0.25, the element is at
        // (75, 62.5).
        const Vector3 before = LerpUnclamped(startPosition, controlPosition, time);
        const Vector3 behind = LerpUnclamped(controlPosition, finalPosition, time);
        Place().localPosition = LerpUnclamped(before, behind, way);
    }

private:
    Vector3 controlPosition;
};

class UIFxSlideImpl final : public LocalMove<UIFxSlideEffect> {
public:
    using LocalMove::LocalMove;

    void Prepare() override {
        const Screen& screen = Stage::Of(Object().GetEngine())->screen;
        const float width = 2.0f * static_cast<float>(screen.Width()),
                    height = 2.0f * static_cast<float>(screen.Height());
        // The current place becomes the goal, so the element must already be at its final position
        // before Prepare().
        startPosition = finalPosition = {Place().localPosition.x, Place().localPosition.y, 0.0f};
        // Replaces one coordinate and keeps the other. With a screen width of 1920, LeftToRight
        // starts at x = -3840, wherever the goal is.
        switch (effect.mode) {
            case UIFxDirection::TopToBottom: startPosition.y = height; break;
            case UIFxDirection::BottomToTop: startPosition.y = -height; break;
            case UIFxDirection::LeftToRight: startPosition.x = -width; break;
            case UIFxDirection::RightToLeft: startPosition.x = width; break;
        }
        Place().localPosition = startPosition;
    }
    void Show(float time) override { Place().localPosition = LerpUnclamped(startPosition, finalPosition, Eased(time)); }
};

class UIFxWheelImpl final : public LocalMove<UIFxWheelEffect> {
public:
    using LocalMove::LocalMove;

    void Prepare() override {
        const Vector2 size = Element().Size();
        Vector3 way;
        switch (effect.mode) {
            case UIFxDirection::TopToBottom: way.y = -size.y; break;
            case UIFxDirection::BottomToTop: way.y = size.y; break;
            case UIFxDirection::LeftToRight: way.x = size.x; break;
            case UIFxDirection::RightToLeft: way.x = -size.x; break;
        }
        // Uses the position at construction instead of the current one, so a repeated Prepare()
        // keeps the same goal.
        finalPosition = {initialPosition.x, initialPosition.y, 0.0f};
        // The element starts one length of its own size before the goal. With a width of 300 and a
        // goal at x = 50, LeftToRight starts at x = -250.
        startPosition = finalPosition - way;
        Place().localPosition = startPosition;
    }
    void Show(float time) override {
        Place().localPosition = LerpUnclamped(startPosition, finalPosition, EasedWithin(time));
    }
};

class UIFxRotateImpl final : public EffectPlay<UIFxRotateEffect> {
public:
    UIFxRotateImpl(const UIFxRotateEffect& effect, const UIFxPayload& payload)
        : EffectPlay(effect, payload), initialRotation(Place().localRotation) {}

    void Prepare() override { startAngle = Place().Rotation().ToEuler(); }
    // Interpolates each angle separately instead of taking the shortest turn: from 0 to 270
    // degrees, a progress eased to 0.5 gives 135. The target is an absolute local rotation, not an
    // offset.
    void Show(float time) override {
        Place().localRotation = Quaternion::Euler(LerpUnclamped(startAngle, effect.eulerAngles, EasedWithin(time)));
    }
    void ResetState() override { Place().localRotation = initialRotation; }

private:
    Quaternion initialRotation;
    Vector3 startAngle;
};

class UIFxScaleImpl final : public EffectPlay<UIFxScaleEffect> {
public:
    UIFxScaleImpl(const UIFxScaleEffect& effect, const UIFxPayload& payload)
        : EffectPlay(effect, payload), initialScale(Place().localScale) {}

    void Prepare() override {
        if (!payload.revert) {
            startScale = effect.startScale;
            Place().localScale = {startScale.x, startScale.y, 1.0f};
        }
        // Disables the control during the animation. Complete(), Skip() or ResetState() must come
        // before the next Prepare(), which would otherwise find it disabled and drop the reference
        // needed to enable it again.
        button = Object().GetInChildren<Selectable>();
        if (button && !button->IsEnabled()) button = nullptr;  // already disabled, so don't enable it afterwards
        if (button) button->SetEnabled(false);
    }
    void Show(float time) override {
        // Without clamp, an ease that overshoots to 1.1 turns a scale from 0.5 to 1 into 1.05.
        const Vector2 scale =
            LerpUnclamped(startScale, effect.finalScale, effect.clamp ? EasedWithin(time) : Eased(time));
        Place().localScale = {scale.x, scale.y, 1.0f};
    }
    void Complete() override {
        Skip();
        // The qualified name calls the base version. A plain Complete() would call itself without
        // end.
        EffectPlay::Complete();
    }
    void Skip() override {
        if (button) button->SetEnabled(true);
    }
    void ResetState() override {
        // Without this, a reset in the middle of the animation would leave the button disabled.
        Skip();
        Place().localScale = initialScale;
    }

private:
    Vector3 initialScale;
    Vector2 startScale;  // stays zero if played backwards
    Ref<Selectable> button;
};

}  // namespace

std::unique_ptr<IUIFxImplementation> UIFxMoveEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxMoveImpl>(*this, payload);
}
std::unique_ptr<IUIFxImplementation> UIFxMoveTowardsEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxMoveTowardsImpl>(*this, payload);
}
std::unique_ptr<IUIFxImplementation> UIFxSlideEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxSlideImpl>(*this, payload);
}
std::unique_ptr<IUIFxImplementation> UIFxWheelEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxWheelImpl>(*this, payload);
}
std::unique_ptr<IUIFxImplementation> UIFxRotateEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxRotateImpl>(*this, payload);
}
std::unique_ptr<IUIFxImplementation> UIFxScaleEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxScaleImpl>(*this, payload);
}
