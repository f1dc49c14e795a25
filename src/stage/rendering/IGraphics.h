#pragma once

#include "stage/rendering/DrawList.h"
#include "stage/rendering/Texture.h"

namespace Platform {

// What a camera clears in its target before it draws.
enum class CameraClear { Color, Depth, Nothing };

// Describes where the next calls draw, and what is cleared first.
struct RenderPass {
    const RenderTexture* target = nullptr;  // if null, they draw on the screen
    Rect viewport;                          // in pixels from the lower left corner
    CameraClear clear = CameraClear::Color;
    Color background = Color::Black;
};

// Values and keywords that all shaders can use.
struct GlobalValues {
    ShaderValues values;
    std::vector<std::string> keywords;
};

// The interface to the graphics card. One implementation uses OpenGL ES; RecordedGraphics only records the draw calls.
class IGraphics {
public:
    virtual ~IGraphics() = default;

    virtual void BeginPass(const RenderPass& pass) = 0;
    virtual void Draw(const DrawCall& call, const GlobalValues& globals) = 0;
    // Compiles a shader with these keywords now, so that its first use doesn't delay a frame.
    virtual void Prepare(const Shader& shader, uint32_t keywords, bool skinned) = 0;
    // Ends the frame and shows it.
    virtual void Present() = 0;
    // Returns the lower left part of a target's picture. If the target is null, reads the screen, which is possible
    // only before Present.
    virtual Image Read(const RenderTexture* target, int width, int height) = 0;
};

}  // namespace Platform
