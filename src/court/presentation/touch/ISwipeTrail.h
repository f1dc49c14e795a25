#pragma once

#include "platform/math/Gradient.h"
#include "platform/math/Vector3.h"

namespace Platform {
class Camera;
class SceneObject;
}  // namespace Platform

namespace Gameplay {

// The line that a swipe draws on the court.
class ISwipeTrail {
public:
    virtual ~ISwipeTrail() = default;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void SetCamera(Platform::Camera& camera) = 0;
    // Sets the finger's current position and the position where it went down: in pixels of the screen, or in the world.
    virtual void SetSwipePosition(Platform::Vector2 position, Platform::Vector2 startPosition) = 0;
    virtual void SetSwipePosition(Platform::Vector3 position, Platform::Vector3 startPosition) = 0;
    virtual void AnimateLateInput() = 0;
    virtual Platform::SceneObject& HostObject() const = 0;
    virtual void SetGradient(const Platform::Gradient& gradient) = 0;
    // Called when a finger starts to draw the line, and when it is lifted.
    virtual void Touch() = 0;
    virtual void Untouch() = 0;
};

// Converts a rating from 0 to 1 into colours.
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
