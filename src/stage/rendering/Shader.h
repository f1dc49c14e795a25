#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "stage/rendering/GpuObject.h"

namespace Platform {

// Materials with a smaller queue number are drawn first. Numbers between these constants are allowed, too.
namespace RenderQueue {
inline constexpr int Background = 1000;
inline constexpr int Geometry = 2000;     // sorted from front to back
inline constexpr int Transparent = 3000;  // sorted from back to front
inline constexpr int Overlay = 4000;
}  // namespace RenderQueue

// The render state of one pass of a shader.
struct PassState {
    enum class Blend { Off, Alpha, Premultiplied, Additive, Multiply };
    enum class Cull { Back, Front, Off };
    Blend blend = Blend::Off;
    Cull cull = Cull::Back;
    bool depthTest = true;
    bool depthWrite = true;
    bool colorWrite = true;
    bool oncePerPixel = false;  // draws each pixel at most once, so that overlapping shadows don't get too dark

    friend bool operator==(const PassState&, const PassState&) = default;
};

// A shader program, which is read from a text file:
//
//   #pragma include Light           another file in the same folder
//   #pragma keywords _NAME ...      keywords that materials can turn on
//   #pragma queue 3000
//   #pragma pass blend=alpha cull=off depthWrite=off
//   ...GLSL with the parts  #ifdef VERTEX  and  #ifdef FRAGMENT
//
// The code before the first pass belongs to all passes. ShaderPrelude.h contains the declarations that every shader
// has.
class Shader {
public:
    struct Pass {
        PassState state;
        std::string source;
    };

    using Include = std::function<std::string(const std::string& name)>;

    // Reads the text of a shader. Throws a DataError with the line number if the text is invalid.
    Shader(std::string name, std::string_view text, const Include& include = nullptr);

    const std::string name;
    std::vector<std::string> keywords;
    int queue = RenderQueue::Geometry;
    std::vector<Pass> passes;

    // Returns the bit that stands for this keyword, or 0 if the shader doesn't have this keyword.
    uint32_t KeywordBit(std::string_view keyword) const;

    mutable std::unique_ptr<GpuObject> gpu;
};

}  // namespace Platform
