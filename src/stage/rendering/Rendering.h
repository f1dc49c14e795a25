#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "stage/rendering/Camera.h"
#include "stage/rendering/Renderer.h"

namespace Platform {

class Light;
class Screen;

// Draws and shows each frame. The enabled cameras draw in the order of their depth.
class Rendering {
public:
    Rendering(std::unique_ptr<IGraphics> graphics, const Screen& screen, std::shared_ptr<const Shader> copyShader);

    IGraphics& Graphics() { return *graphics; }

    ShaderValues& Globals() { return globals.values; }
    void SetGlobalKeyword(const std::string& keyword, bool on);

    // Returns a texture for temporary use. It can be reused once nobody holds a pointer to it.
    std::shared_ptr<RenderTexture> GetTemporary(int width, int height,
                                                RenderTexture::Depth depth = RenderTexture::Depth::None,
                                                Texture::Filter filter = Texture::Filter::Bilinear, int samples = 1);

    // Draws a texture over the whole destination, or over the whole screen if the destination is null. The material
    // gets the texture as its main texture. Without a material, the texture is copied.
    void Blit(std::shared_ptr<const Texture> source, const RenderTexture* destination, Material* material = nullptr,
              int pass = DrawCall::AllPasses);

    // The quality of the 3D scene, which is everything that perspective cameras draw on the screen. Drawing the scene
    // takes more time than everything else.
    struct SceneQuality {
        float resolution = 1.0f;  // as a fraction of the screen's resolution
        bool smooth = true;       // whether edges are smoothed, if the display supports it
    };
    SceneQuality sceneQuality;
    int displaySamples = 1;  // samples per pixel on the display

    void RenderFrame(double time);
    void Render(Camera& camera);
    // Draws the frame again, and returns it as an image.
    Image Capture();
    // Returns a picture of what the cameras with a smaller depth show on the screen. Used for backgrounds.
    std::shared_ptr<RenderTexture> CaptureBelow(float depth);

    void Add(Renderer& renderer) { renderers.push_back(&renderer); }
    void Remove(Renderer& renderer) { std::erase(renderers, &renderer); }
    // Returns a number for comparing cameras of equal depth: the one with the smaller number draws first.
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
