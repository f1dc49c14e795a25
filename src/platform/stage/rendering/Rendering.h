#pragma once

#include <memory>
#include <vector>

#include "platform/stage/rendering/Camera.h"
#include "platform/stage/rendering/Renderer.h"

namespace Platform {

class Screen;

// Draws the frame: every running camera by depth, then shows it.
class Rendering {
public:
    Rendering(std::unique_ptr<IGraphics> graphics, const Screen& screen, std::shared_ptr<const Shader> copyShader);

    IGraphics& Graphics() { return *graphics; }
    const Screen& GetScreen() const { return screen; }

    ShaderValues& Globals() { return globals.values; }
    void SetGlobalKeyword(const std::string& keyword, bool on);

    // A target for a short use; it goes back when its last user lets go of it.
    std::shared_ptr<RenderTexture> GetTemporary(int width, int height,
                                                RenderTexture::Depth depth = RenderTexture::Depth::None,
                                                Texture::Filter filter = Texture::Filter::Bilinear);

    // Draws a texture over a whole target (none: the screen) with a material, which finds it as its main texture.
    // Without a material it is copied.
    void Blit(std::shared_ptr<const Texture> source, const RenderTexture* destination, Material* material = nullptr,
              int pass = DrawCall::AllPasses);

    void RenderFrame(double time);
    void Render(Camera& camera);
    // Draws the frame once more and returns the screen's picture.
    Image Capture();
    // What the cameras of a smaller depth show on the screen, for backgrounds.
    std::shared_ptr<RenderTexture> CaptureBelow(float depth);

    void Add(Renderer& renderer) { renderers.push_back(&renderer); }
    void Remove(Renderer& renderer) { std::erase(renderers, &renderer); }
    void Add(Camera& camera) { cameras.push_back(&camera); }
    void Remove(Camera& camera) { std::erase(cameras, &camera); }

private:
    struct Temporary {
        std::shared_ptr<RenderTexture> texture;
        bool usedInFrame = true;
    };

    void SetTime(double time);
    std::vector<Ref<Camera>> CamerasByDepth() const;
    void RenderCameras();
    void Draw(Camera& camera, const RenderPass& pass);
    void ApplyEffects(Camera& camera);

    std::unique_ptr<IGraphics> graphics;
    const Screen& screen;
    GlobalValues globals;
    std::vector<Renderer*> renderers;
    std::vector<Camera*> cameras;
    std::vector<Temporary> temporaries;
    DrawList drawList;
    Mesh fullScreen{"FullScreen"};
    Material copy;
};

}  // namespace Platform
