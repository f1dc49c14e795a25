#pragma once

#include <memory>

namespace Platform {

// The base class of graphics resources, such as OpenGL buffers, that belong to a texture, a mesh or a shader. They are
// destroyed with their owner.
class GpuObject {
public:
    virtual ~GpuObject() = default;
};

}  // namespace Platform
