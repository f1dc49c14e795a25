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
    // Of the finger, in pixels of the screen, and where it went down; or the same in the world.
    virtual void SetSwipePosition(Platform::Vector2 position, Platform::Vector2 startPosition) = 0;
    virtual void SetSwipePosition(Platform::Vector3 position, Platform::Vector3 startPosition) = 0;
    virtual void AnimateLateInput() = 0;
    virtual Platform::SceneObject& HostObject() const = 0;
    virtual void SetGradient(const Platform::Gradient& gradient) = 0;
    // A finger draws it, or has let go of it.
    virtual void Touch() = 0;
    virtual void Untouch() = 0;
};

// Turns how good something is, from 0 to 1, into colours.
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
