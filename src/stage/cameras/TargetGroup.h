#pragma once

#include <vector>

#include "platform/scene/Ref.h"
#include "platform/scene/SceneObject.h"

namespace Platform {

// A group of objects that a camera keeps in view together. Moves its own object to the weighted average position of the
// members.
class TargetGroup : public Behaviour {
public:
    struct Member {
        Ref<SceneObject> target;  // a member without a target is ignored
        float weight = 1.0f;
        float radius = 0.0f;
    };
    std::vector<Member> members;

    void UpdatePosition();

    void OnLateFrame() override { UpdatePosition(); }
    int Order() const override { return 940; }
};

}  // namespace Platform
