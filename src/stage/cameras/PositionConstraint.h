#pragma once

#include <vector>

#include "platform/scene/SceneObject.h"

namespace Platform {

// Keeps its object at the weighted average position of other objects, plus an offset.
class PositionConstraint final : public Behaviour {
public:
    struct Source {
        Ref<SceneObject> target;
        float weight = 1.0f;
    };
    std::vector<Source> sources;
    Vector3 translationOffset;
    Vector3 translationAtRest;  // the position relative to the parent if there are no sources

    void UpdatePosition();

    void OnLateFrame() override { UpdatePosition(); }
    int Order() const override { return 930; }  // runs before target groups, because they might contain this object
};

}  // namespace Platform
