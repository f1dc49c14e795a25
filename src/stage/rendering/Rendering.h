#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "stage/rendering/Camera.h"
#include "stage/rendering/Renderer.h"

namespace Platform {

class Light;
class Screen;

// Draws the frame: every running camera by depth, then shows it.
class Rendering {
public:
    Rendering(std::unique_ptr<IGraphics> graphics, const Screen& screen, std::shared_ptr<const Shader> copyShader);

    IGraphics& Graphics() { return *graphics; }

    ShaderValues& Globals() { return globals.values; }
    void SetGlobalKeyword(const std::string& keyword, bool on);

    // A target for a short use; it goes back when its last user lets go of it.
    std::shared_ptr<RenderTexture> GetTemporary(int width, int height,
                                                RenderTexture::Depth depth = RenderTexture::Depth::None,
                                                Texture::Filter filter = Texture::Filter::Bilinear, int samples = 1);

    // Draws a texture over a whole target (none: the screen) with a material, which finds it as its main texture.
    // Without a material it is copied.
    void Blit(std::shared_ptr<const Texture> source, const RenderTexture* destination, Material* material = nullptr,
              int pass = DrawCall::AllPasses);

    // How the scene is drawn: what cameras with a perspective show on the screen. It costs more than all else.
    struct SceneQuality {
        float resolution = 1.0f;  // of the picture, as a share of the screen's
        bool smooth = true;       // as far as the display is
    };
    SceneQuality sceneQuality;
    int displaySamples = 1;  // a pixel, of the display

    void RenderFrame(double time);
    void Render(Camera& camera);
    // Draws the frame once more and returns the screen's picture.
    Image Capture();
    // What the cameras of a smaller depth show on the screen, for backgrounds.
    std::shared_ptr<RenderTexture> CaptureBelow(float depth);

    void Add(Renderer& renderer) { renderers.push_back(&renderer); }
    void Remove(Renderer& renderer) { std::erase(renderers, &renderer); }
    // Grows in the order in which cameras of equal depth draw.
    size_t NumberOf(const Camera& camera) const {
        return static_cast<size_t>(std::ranges::find(cameras, &camera) - cameras.begin());
    }

    void Add(Light& light) { lights.push_back(&light); }
    void Remove(Light& light) { std::erase(lights, &light); }
    void Add(Camera& camera) { cameras.push_back(&camera); }
    void Remove(Camera& camera) { std::erase(cameras, &camera); }

private:
    struct Temporary {
        std::shared_ptr<RenderTexture> texture;
        bool usedInFrame = true;
    };

    void SetTime(double time);
    const ShaderValues* LightOn(int layer) const;
    std::vector<Ref<Camera>> CamerasByDepth() const;
    void RenderCameras();
    static bool IsNeededUnseen(const Camera& camera);
    void Draw(Camera& camera, const RenderPass& pass);
    bool IsShownDirectly(const Camera& camera) const;
    void ShowPicture(Camera& camera, const Rect& pixels);
    void DrawOver(std::shared_ptr<const Texture> source, const RenderTexture* destination, const Rect& area,
                  Material& material, int pass);

    std::unique_ptr<IGraphics> graphics;
    const Screen& screen;
    GlobalValues globals;
    std::vector<Renderer*> renderers;
    std::vector<Light*> lights;  // the latest last
    std::vector<Camera*> cameras;
    std::vector<Temporary> temporaries;
    DrawList drawList;
    Mesh fullScreen{"FullScreen"};
    Material copy;
};

}  // namespace Platform
