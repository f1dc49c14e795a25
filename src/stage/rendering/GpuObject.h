#pragma once

#include <memory>

namespace Platform {

// What a graphics back-end keeps for a texture, a mesh or a shader. It goes with its owner.
class GpuObject {
public:
    virtual ~GpuObject() = default;
};

}  // namespace Platform
