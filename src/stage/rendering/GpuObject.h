#pragma once

#include <memory>

namespace Platform {

// The base class of the graphics card's resources that belong to a texture, a mesh or a shader, for example OpenGL
// buffers. A resource is destroyed together with its owner.
class GpuObject {
public:
    virtual ~GpuObject() = default;
};

}  // namespace Platform
