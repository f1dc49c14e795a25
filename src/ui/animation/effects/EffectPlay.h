/*
 * Supplies the shared base and helpers for effects. A typical effect derives from EffectPlay,
 * notes its starting values in Prepare() and changes the element in Show(), which both
 * ExecuteClip() and Complete() call.
 */
#pragma once

#include "ui/animation/UIFxEffects.h"

namespace UIFx {

// The base class of most effects. Converts the time to a progress between 0 and 1, and passes the progress to Show().
template <class Effect>
class EffectPlay : public IUIFxImplementation {
public:
    EffectPlay(const Effect& effect, const UIFxPayload& payload) : effect(effect), payload(payload) {}

    void ExecuteClip(double frameTime, double duration) override {
        const double end = payload.revert ? 0.0 : 1.0;
        // A clip without a duration goes straight to its end. Backwards play isn't mirrored here,
        // so the caller has to count the time down: 0.5 s of 2 s gives 0.25 in both directions.
        Show(Platform::Mathf::Clamp01(static_cast<float>(duration > 0.0 ? frameTime / duration : end)));
    }
    void Complete() override { Show(payload.revert ? 0.0f : 1.0f); }

protected:
    virtual void Show(float time) {}

    float Eased(float time) const { return Platform::Easing(effect.ease)(time); }
    float EasedWithin(float time) const { return Platform::Mathf::Clamp01(Eased(time)); }
    Platform::RectTransform& Element() const { return payload.binding; }
    Platform::SceneObject& Object() const { return payload.binding.Object(); }
    Platform::Transform& Place() const { return Object().transform; }

    const Effect effect;
    const UIFxPayload payload;
};

// Adds the component only if the object lacks it, so repeated calls return the same one.
template <class T>
T& Ensure(Platform::SceneObject& object) {
    T* part = object.Get<T>();
    return part ? *part : object.Add<T>();
}

inline Platform::Vector3 On(Platform::Vector2 point) { return {point.x, point.y, 0.0f}; }

}  // namespace UIFx
