#pragma once

#include <vector>

#include "platform/scene/SceneObject.h"

namespace Utils {

// Merges the meshes below each of the groupParents when the scene starts.
class RuntimeBatchingUtil final : public Platform::Behaviour {
public:
    std::vector<Platform::Ref<Platform::SceneObject>> groupParents;

    void OnStart() override;
};

}  // namespace Utils
