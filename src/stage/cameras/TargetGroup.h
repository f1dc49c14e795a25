#pragma once

#include <vector>

#include "platform/scene/Ref.h"
#include "platform/scene/SceneObject.h"

namespace Platform {

// Several things that a camera keeps in view together. Its object stands in their weighted middle.
class TargetGroup : public Behaviour {
public:
    struct Member {
        Ref<SceneObject> target;  // none: the member does not count
        float weight = 1.0f;
        float radius = 0.0f;
    };
    std::vector<Member> members;

    void UpdatePosition();

    void OnLateFrame() override { UpdatePosition(); }
    int Order() const override { return 940; }
};

}  // namespace Platform
