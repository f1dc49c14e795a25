#pragma once

#include "stage/rendering/DrawList.h"
#include "stage/rendering/Texture.h"

namespace Platform {

// What a camera does with its target before it draws.
enum class CameraClear { Color, Depth, Nothing };

// One picture, or a part of it, into one target.
struct RenderPass {
    const RenderTexture* target = nullptr;  // none: the screen
    Rect viewport;                          // pixels from the lower left corner
    CameraClear clear = CameraClear::Color;
    Color background = Color::Black;
};

// Values and keywords that all shaders see.
struct GlobalValues {
    ShaderValues values;
    std::vector<std::string> keywords;
};

// The back-end that draws: OpenGL ES, or one that only writes down what it is asked for.
class IGraphics {
public:
    virtual ~IGraphics() = default;

    virtual void BeginPass(const RenderPass& pass) = 0;
    virtual void Draw(const DrawCall& call, const GlobalValues& globals) = 0;
    // Makes a shader ready now, with these of its keywords, so that its first use does not halt a frame.
    virtual void Prepare(const Shader& shader, uint32_t keywords, bool skinned) = 0;
    // The frame is complete: shows it.
    virtual void Present() = 0;
    // The lower left part of a target's picture, or of the screen's before it is presented.
    virtual Image Read(const RenderTexture* target, int width, int height) = 0;
};

}  // namespace Platform
