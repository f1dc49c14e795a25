#pragma once

#include "stage/rendering/DrawList.h"
#include "stage/rendering/Texture.h"

namespace Platform {

// The buffers to clear before a camera draws.
enum class CameraClear { Color, Depth, Nothing };

// Describes where the following draw calls go, and what to clear before them.
struct RenderPass {
    const RenderTexture* target = nullptr;  // if null, the calls draw on the screen
    Rect viewport;                          // in pixels from the lower left corner
    CameraClear clear = CameraClear::Color;
    Color background = Color::Black;
};

// Shader values and keywords that apply to all shaders.
struct GlobalValues {
    ShaderValues values;
    std::vector<std::string> keywords;
};

// The interface to the graphics card. GlGraphics implements it with OpenGL ES. RecordedGraphics only records the draw
// calls, for tests.
class IGraphics {
public:
    virtual ~IGraphics() = default;

    virtual void BeginPass(const RenderPass& pass) = 0;
    virtual void Draw(const DrawCall& call, const GlobalValues& globals) = 0;
    // Compiles a shader with these keywords in advance. Otherwise, it would be compiled when it is first used, which
    // would delay that frame.
    virtual void Prepare(const Shader& shader, uint32_t keywords, bool skinned) = 0;
    // Ends the frame and shows it on the screen.
    virtual void Present() = 0;
    // Returns the lower left part of `target` as an image of this size. If `target` is null, reads the screen, which is
    // only possible before Present.
    virtual Image Read(const RenderTexture* target, int width, int height) = 0;
};

}  // namespace Platform
