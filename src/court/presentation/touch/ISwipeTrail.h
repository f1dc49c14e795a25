#pragma once

#include "platform/math/Gradient.h"
#include "platform/math/Vector3.h"

namespace Platform {
class Camera;
class SceneObject;
}  // namespace Platform

namespace Gameplay {

// The line on the court that follows a player's swipe.
class ISwipeTrail {
public:
    virtual ~ISwipeTrail() = default;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void SetCamera(Platform::Camera& camera) = 0;
    // Both functions draw the line from where the finger first touched the screen (`startPosition`) to where it is now
    // (`position`). The first function takes screen pixels, and the second one takes positions in world space.
    virtual void SetSwipePosition(Platform::Vector2 position, Platform::Vector2 startPosition) = 0;
    virtual void SetSwipePosition(Platform::Vector3 position, Platform::Vector3 startPosition) = 0;
    virtual void AnimateLateInput() = 0;
    virtual Platform::SceneObject& HostObject() const = 0;
    virtual void SetGradient(const Platform::Gradient& gradient) = 0;
    // Call Touch() when a finger starts to draw the line, and Untouch() when the finger is lifted.
    virtual void Touch() = 0;
    virtual void Untouch() = 0;
};

// Converts the power of a swipe (`ratio`, from 0 to 1) into the colours of the swipe's line.
class ISwipeTrailColor {
public:
    virtual ~ISwipeTrailColor() = default;
    virtual const Platform::Gradient& GetGradient(float ratio) = 0;
    virtual Platform::Color EvaluateColor(float ratio) = 0;
    virtual Platform::Color GetCurrentColor() const = 0;
    virtual void Touch() = 0;
    virtual void Untouch() = 0;
    virtual Platform::SceneObject& HostObject() const = 0;
};

}  // namespace Gameplay
