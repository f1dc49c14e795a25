#pragma once

#include <vector>

#include "ecs/components/PracticeTypes.h"
#include "platform/math/Vector3.h"
#include "platform/scene/Ref.h"

namespace Platform {
class SceneObject;
}

namespace Gameplay {

// A rectangle on the court to aim at.
class IGroundTarget {
public:
    virtual ~IGroundTarget() = default;
    // The centre in the world, and the size along x and z.
    virtual Platform::Vector3 GetPosition() const = 0;
    virtual Platform::Vector3 GetLocalScale() const = 0;
    // Further rectangles that count as the same target, placed and scaled alike.
    virtual const std::vector<Platform::Ref<Platform::SceneObject>>& GetExtraTargets() const = 0;
    virtual int32_t GetPoints() const = 0;
    virtual void PlayHighlight() = 0;
    // The hand that taps on it, if it has one.
    virtual void ShowTap(bool shown) = 0;
    // Goes with the end of the frame. Returns the object.
    virtual Platform::SceneObject& Destroy() = 0;
    virtual GroundTargetType GetTargetType() const = 0;
};

}  // namespace Gameplay
