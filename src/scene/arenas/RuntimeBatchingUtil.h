#pragma once

#include <vector>

#include "platform/scene/SceneObject.h"

namespace Utils {

// When it starts, merges the meshes below each of the groupParents.
class RuntimeBatchingUtil final : public Platform::Behaviour {
public:
    std::vector<Platform::Ref<Platform::SceneObject>> groupParents;

    void OnStart() override;
};

}  // namespace Utils
