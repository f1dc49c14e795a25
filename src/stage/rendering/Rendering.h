#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "stage/rendering/Camera.h"
#include "stage/rendering/Renderer.h"

namespace Platform {

class Light;
class Screen;

// Draws each frame. The enabled cameras draw one after the other, beginning with the smallest depth.
class Rendering {
public:
    Rendering(std::unique_ptr<IGraphics> graphics, const Screen& screen, std::shared_ptr<const Shader> copyShader);

    IGraphics& Graphics() { return *graphics; }

    ShaderValues& Globals() { return globals.values; }
    void SetGlobalKeyword(const std::string& keyword, bool on);

    // Returns a texture for temporary use. Once all pointers to the texture are gone, a later call can reuse it.
    std::shared_ptr<RenderTexture> GetTemporary(int width, int height,
                                                RenderTexture::Depth depth = RenderTexture::Depth::None,
                                                Texture::Filter filter = Texture::Filter::Bilinear, int samples = 1);

    // Draws a texture over the whole of `destination`, or over the whole screen if `destination` is null. Uses
    // `material`, which gets the texture as its main texture. Without a material, copies the texture unchanged.
    void Blit(std::shared_ptr<const Texture> source, const RenderTexture* destination, Material* material = nullptr,
              int pass = DrawCall::AllPasses);

    // The quality at which perspective cameras draw on the screen. It can be lower than that of the user interface,
    // because the 3D scene takes more time to draw than everything else.
    struct SceneQuality {
        float resolution = 1.0f;  // fraction of the screen's resolution
        bool smooth = true;       // whether to smooth edges, if the display allows it
    };
    SceneQuality sceneQuality;
    int displaySamples = 1;  // how many samples per pixel the display has

    void RenderFrame(double time);
    void Render(Camera& camera);
    // Draws the current frame again and returns it as an image.
    Image Capture();
    // Returns a picture of everything that cameras with a smaller depth than this show on the screen, for example as
    // the background of a popup.
    std::shared_ptr<RenderTexture> CaptureBelow(float depth);

    void Add(Renderer& renderer) { renderers.push_back(&renderer); }
    void Remove(Renderer& renderer) { std::erase(renderers, &renderer); }
    // Returns a number that decides which of two cameras with the same depth draws first: the one with the smaller
    // number.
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
    std::vector<Light*> lights;  // in the order in which they were enabled
    std::vector<Camera*> cameras;
    std::vector<Temporary> temporaries;
    DrawList drawList;
    Mesh fullScreen{"FullScreen"};
    Material copy;
};

}  // namespace Platform
