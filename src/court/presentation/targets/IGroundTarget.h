#pragma once

#include <vector>

#include "ecs/components/PracticeTypes.h"
#include "platform/math/Vector3.h"
#include "platform/scene/Ref.h"

namespace Platform {
class SceneObject;
}

namespace Gameplay {

// A rectangular target on the court, at which the player aims in practice.
class IGroundTarget {
public:
    virtual ~IGroundTarget() = default;
    // The next two functions return the rectangle's centre in world space, and its size along x and z.
    virtual Platform::Vector3 GetPosition() const = 0;
    virtual Platform::Vector3 GetLocalScale() const = 0;
    // Returns the additional rectangles that belong to this target. The transform of each object holds the rectangle's
    // centre and size.
    virtual const std::vector<Platform::Ref<Platform::SceneObject>>& GetExtraTargets() const = 0;
    virtual int32_t GetPoints() const = 0;
    virtual void PlayHighlight() = 0;
    // Shows or hides the animated hand that asks the player to tap the target. Some targets have no such hand.
    virtual void ShowTap(bool shown) = 0;
    // Destroys the target at the end of the frame, and returns its object.
    virtual Platform::SceneObject& Destroy() = 0;
    virtual GroundTargetType GetTargetType() const = 0;
};

}  // namespace Gameplay
