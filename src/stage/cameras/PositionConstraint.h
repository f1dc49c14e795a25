#pragma once

#include <vector>

#include "platform/scene/SceneObject.h"

namespace Platform {

// Keeps its object in the weighted middle of others, at an offset. Without any it rests.
class PositionConstraint final : public Behaviour {
public:
    struct Source {
        Ref<SceneObject> target;
        float weight = 1.0f;
    };
    std::vector<Source> sources;
    Vector3 translationOffset;
    Vector3 translationAtRest;  // where it is then, relative to its parent

    void UpdatePosition();

    void OnLateFrame() override { UpdatePosition(); }
    int Order() const override { return 930; }  // before the target groups that it may belong to
};

}  // namespace Platform
