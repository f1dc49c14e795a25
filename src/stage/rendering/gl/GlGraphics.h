#pragma once

#include "stage/rendering/IGraphics.h"
#include "stage/rendering/gl/GlObjects.h"
#include "stage/window/Window.h"

namespace Platform {

// Draws into a window with OpenGL ES 3.
class GlGraphics final : public IGraphics {
public:
    explicit GlGraphics(Window& window);
    ~GlGraphics() override;

    void BeginPass(const RenderPass& pass) override;
    void Draw(const DrawCall& call, const GlobalValues& globals) override;
    void Prepare(const Shader& shader, uint32_t keywords, bool skinned) override;
    void Present() override;
    Image Read(const RenderTexture* target, int width, int height) override;

private:
    void BindTarget(const RenderTexture* target);
    void BindTexture(int unit, const Texture* texture);
    void Resolve(const Texture& target);
    void Apply(const PassState& state);
    void SetUniforms(GlProgram& program, const DrawCall& call, const GlobalValues& globals);
    void SetBones(const GlProgram& program, std::span<const Matrix4x4> bones);

    Window& window;
    GLuint framebuffer = 0;  // the framebuffer that draw calls currently go to
    std::shared_ptr<GlGraveyard> graveyard = std::make_shared<GlGraveyard>();
    Texture white;  // replaces textures that a material doesn't set
    std::vector<Vector4> boneRows;
    std::optional<PassState> state;
};

}  // namespace Platform
