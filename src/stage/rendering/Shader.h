#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "stage/rendering/GpuObject.h"

namespace Platform {

// When something is drawn within a camera's picture; a material may stand between two of them.
namespace RenderQueue {
inline constexpr int Background = 1000;
inline constexpr int Geometry = 2000;     // from front to back
inline constexpr int Transparent = 3000;  // from back to front
inline constexpr int Overlay = 4000;
}  // namespace RenderQueue

// The fixed settings of one pass.
struct PassState {
    enum class Blend { Off, Alpha, Premultiplied, Additive, Multiply };
    enum class Cull { Back, Front, Off };
    Blend blend = Blend::Off;
    Cull cull = Cull::Back;
    bool depthTest = true;
    bool depthWrite = true;
    bool colorWrite = true;
    bool oncePerPixel = false;  // draws no pixel twice: for shadows that overlap

    friend bool operator==(const PassState&, const PassState&) = default;
};

// A program for the graphics processor, read from a text file:
//
//   #pragma include Light           another file of the folder
//   #pragma keywords _NAME ...      what materials can switch on
//   #pragma queue 3000
//   #pragma pass blend=alpha cull=off depthWrite=off
//   ...GLSL with the parts  #ifdef VERTEX  and  #ifdef FRAGMENT
//
// What stands before the first pass belongs to all of them. What every shader finds declared stands in
// ShaderPrelude.h.
class Shader {
public:
    struct Pass {
        PassState state;
        std::string source;
    };

    using Include = std::function<std::string(const std::string& name)>;

    // Throws a DataError that names the line of what it cannot read.
    Shader(std::string name, std::string_view text, const Include& include = nullptr);

    const std::string name;
    std::vector<std::string> keywords;
    int queue = RenderQueue::Geometry;
    std::vector<Pass> passes;

    // The keyword's bit; 0 when the shader does not know it.
    uint32_t KeywordBit(std::string_view keyword) const;

    mutable std::unique_ptr<GpuObject> gpu;
};

}  // namespace Platform
