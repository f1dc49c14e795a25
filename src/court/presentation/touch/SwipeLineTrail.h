#pragma once

#include "court/presentation/touch/ISwipeTrail.h"
#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/rendering/Camera.h"
#include "stage/rendering/LineRenderer.h"
#include "ui/animation/UIFxEffects.h"

namespace Gameplay {

enum class InterpolationType { Lerp, SmoothStep };

// A line on the court, from the place where a finger first touched the screen to the finger's current place (the line's
// head). When the finger is lifted, the line shrinks towards its head.
class SwipeLineTrail final : public Platform::Behaviour, public ISwipeTrail {
public:
    void Show() override { line->SetEnabled(true); }
    void Hide() override { line->SetEnabled(false); }
    void SetCamera(Platform::Camera& newCamera) override { camera = &newCamera; }
    void SetSwipePosition(Platform::Vector2 position, Platform::Vector2 startPosition) override;
    void SetSwipePosition(Platform::Vector3 position, Platform::Vector3 startPosition) override;
    void AnimateLateInput() override;
    Platform::SceneObject& HostObject() const override { return Object(); }
    // Does nothing, because the material defines the line's colours.
    void SetGradient(const Platform::Gradient&) override {}
    void Touch() override;
    void Untouch() override;

    void OnEnabled() override;
    void OnDestroyed() override;

    FIELDS(line, height, steps, interpolation, plumpDelay, timeToFullPlump, maxPlump, widthEase, returnEase,
           magnitudeRelated, magnitudeMultiplier, returnDelay, timeToFullReturn)

private:
    // Projects a point on the screen onto the horizontal plane in which the line is drawn. Returns the result in world
    // space.
    Platform::Vector3 Project(Platform::Vector2 screenPoint) const;
    // Makes the head of the line gradually thicker while the finger touches the screen.
    void WidenHead();
    void Return();
    void StopReturning();

    Platform::Ref<Platform::LineRenderer> line;
    Platform::Ref<Platform::Camera> camera;
    float height = 0.2f;
    int32_t steps = 30;
    InterpolationType interpolation = InterpolationType::Lerp;
    float plumpDelay = 0.0f, timeToFullPlump = 1.2f, maxPlump = 2.0f;
    Platform::Ease widthEase = Platform::Ease::Linear, returnEase = Platform::Ease::Linear;
    bool magnitudeRelated = true;      // a longer line takes longer to shrink
    float magnitudeMultiplier = 0.5f;  // fraction of timeToFullReturn per metre
    float returnDelay = 0.2f, timeToFullReturn = 1.0f;

    float startWidth = 0.0f, endWidth = 0.0f;  // the widths that the template sets
    float magnitude = 0.0f;                    // the line's length in metres
    bool isTouching = false;
    double startTouchTime = 0.0;
    Platform::Tween points, widths, shake;
};

}  // namespace Gameplay

template <>
struct Platform::Json::EnumNames<Gameplay::InterpolationType> {
    static constexpr std::pair<const char*, Gameplay::InterpolationType> Names[] = {
        {"Lerp", Gameplay::InterpolationType::Lerp}, {"SmoothStep", Gameplay::InterpolationType::SmoothStep}};
};
