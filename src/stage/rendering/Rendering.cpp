#include "stage/rendering/Rendering.h"

#include <algorithm>
#include <cmath>

#include "platform/scene/SceneObject.h"
#include "stage/rendering/CommonProperties.h"
#include "stage/rendering/Frustum.h"
#include "stage/rendering/Light.h"
#include "stage/window/Screen.h"

namespace Platform {

namespace {

Rect Whole(const RenderTexture* target, const Screen& screen) {
    return {0.0f, 0.0f, static_cast<float>(target ? target->Width() : screen.Width()),
            static_cast<float>(target ? target->Height() : screen.Height())};
}

bool IsBelow(const SceneObject& object, const SceneObject& branch) {
    const SceneObject* at = &object;
    while (at && at != &branch) at = at->Parent();
    return at != nullptr;
}

}  // namespace

Rendering::Rendering(std::unique_ptr<IGraphics> usedGraphics, const Screen& screen,
                     std::shared_ptr<const Shader> copyShader)
    : graphics(std::move(usedGraphics)), screen(screen), copy(std::move(copyShader)) {
    // A single triangle that is large enough to cover the whole target. Two triangles would have a visible seam along
    // the diagonal.
    fullScreen.vertices = {{.position = {-1, -1, 0}, .uv = {0, 0}},
                           {.position = {-1, 3, 0}, .uv = {0, 2}},
                           {.position = {3, -1, 0}, .uv = {2, 0}}};
    fullScreen.indices = {0, 1, 2};
    fullScreen.Changed();
    globals.values.Set("_ColorCorrectMatrix", Matrix4x4{});
    SetTime(0.0);
}

void Rendering::SetGlobalKeyword(const std::string& keyword, bool on) {
    std::erase(globals.keywords, keyword);
    if (on) globals.keywords.push_back(keyword);
}

std::shared_ptr<RenderTexture> Rendering::GetTemporary(int width, int height, RenderTexture::Depth depth,
                                                       Texture::Filter filter, int samples) {
    for (Temporary& temporary : temporaries) {
        const auto& texture = temporary.texture;
        if (texture.use_count() == 1 && texture->Width() == width && texture->Height() == height &&
            texture->depth == depth && texture->GetFilter() == filter && texture->samples == samples) {
            temporary.usedInFrame = true;
            return texture;
        }
    }
    temporaries.push_back({std::make_shared<RenderTexture>("Temporary", width, height, depth, filter, samples)});
    return temporaries.back().texture;
}

void Rendering::Blit(std::shared_ptr<const Texture> source, const RenderTexture* destination, Material* material,
                     int pass) {
    DrawOver(std::move(source), destination, Whole(destination, screen), material ? *material : copy, pass);
}

void Rendering::DrawOver(std::shared_ptr<const Texture> source, const RenderTexture* destination, const Rect& area,
                         Material& material, int pass) {
    material.SetMainTexture(std::move(source));
    graphics->BeginPass({destination, area, CameraClear::Nothing, {}});
    DrawCall call;
    call.mesh = &fullScreen;
    call.part = fullScreen.GetPart(0);
    call.material = &material;
    call.pass = pass;
    graphics->Draw(call, globals);
    // Release the texture, so that it can be reused if it is a temporary one.
    material.values.Remove(Properties::MainTexture);
}

// Sets the time for shaders, which get it as a float. Begins again at 0 every four hours, because after some days, a
// float would be too coarse for smooth movements.
void Rendering::SetTime(double time) {
    constexpr double Period = 4 * 3600.0;
    const auto seconds = static_cast<float>(std::fmod(time, Period));
    globals.values.Set(Properties::Time, Vector4{seconds / 20.0f, seconds, seconds * 2.0f, seconds * 3.0f});
}

void Rendering::RenderFrame(double time) {
    SetTime(time);
    RenderCameras();
    graphics->Present();
    // Delete temporary textures that weren't needed in this frame.
    std::erase_if(temporaries, [](const Temporary& temporary) {
        return !temporary.usedInFrame && temporary.texture.use_count() == 1;
    });
    for (Temporary& temporary : temporaries) temporary.usedInFrame = false;
}

// Returns all enabled cameras, sorted by depth. The references are weak, because callbacks of one camera might destroy
// another one.
std::vector<Ref<Camera>> Rendering::CamerasByDepth() const {
    std::vector<Ref<Camera>> byDepth(cameras.begin(), cameras.end());
    std::ranges::stable_sort(byDepth, {}, [](const Ref<Camera>& camera) { return camera->depth; });
    return byDepth;
}

bool Rendering::IsNeededUnseen(const Camera& camera) {
    return camera.target || std::ranges::any_of(camera.effects, &ImageEffect::RunsUnseen);
}

void Rendering::RenderCameras() {
    const std::vector<Ref<Camera>> byDepth = CamerasByDepth();
    const auto covers = [](const Ref<Camera>& camera) {
        return camera->coversScreen && camera->IsRunning() && !camera->target;
    };
    const auto cover = std::find_if(byDepth.rbegin(), byDepth.rend(), covers);
    const auto hidden = cover == byDepth.rend() ? 0 : byDepth.rend() - cover - 1;
    // Clear the screen, because tile-based GPUs would otherwise read its previous picture back from memory.
    if (hidden > 0) graphics->BeginPass({nullptr, Whole(nullptr, screen), CameraClear::Color, Color::Black});
    for (auto camera = byDepth.begin(); camera != byDepth.end(); ++camera) {
        if (!*camera || !(*camera)->IsRunning()) continue;
        if (camera - byDepth.begin() >= hidden || IsNeededUnseen(**camera)) {
            Render(**camera);
        } else {
            // Raise the events even though the camera draws nothing. For example, a popup waits for them before it
            // captures its background.
            (*camera)->onPreCull();
            if (*camera) (*camera)->onPostRender();
        }
    }
}

std::shared_ptr<RenderTexture> Rendering::CaptureBelow(float depth) {
    const auto picture = GetTemporary(screen.Width(), screen.Height(), RenderTexture::Depth::Buffer);
    graphics->BeginPass({picture.get(), Whole(picture.get(), screen), CameraClear::Color, Color::Black});
    for (const Ref<Camera>& camera : CamerasByDepth()) {
        if (!camera || !camera->IsRunning() || camera->target || camera->depth >= depth) continue;
        camera->target = picture;
        Render(*camera);
        if (camera) camera->target.reset();
    }
    return picture;
}

Image Rendering::Capture() {
    RenderCameras();
    return graphics->Read(nullptr, screen.Width(), screen.Height());
}

bool Rendering::IsShownDirectly(const Camera& camera) const {
    if (!camera.effects.empty()) return false;
    const bool isScene = !camera.target && !camera.orthographic && camera.clear == CameraClear::Color;
    return !isScene || (sceneQuality.resolution >= 1.0f && (sceneQuality.smooth || displaySamples == 1));
}

void Rendering::Render(Camera& camera) {
    camera.onPreCull();
    const Rect pixels = camera.PixelRect();
    if (IsShownDirectly(camera)) {
        camera.active = camera.target;
        Draw(camera, {camera.active.get(), pixels, camera.clear, camera.background});
        camera.onPostRender();
    } else {
        const bool isScene = !camera.target && !camera.orthographic;
        const float resolution = isScene ? std::min(sceneQuality.resolution, 1.0f) : 1.0f;
        const auto size = [&](float length) { return std::max(Mathf::RoundToInt(length * resolution), 1); };
        camera.active = GetTemporary(size(pixels.width), size(pixels.height), RenderTexture::Depth::Buffer,
                                     Texture::Filter::Bilinear, sceneQuality.smooth ? displaySamples : 1);
        Draw(camera, {camera.active.get(), Whole(camera.active.get(), screen), camera.clear, camera.background});
        camera.onPostRender();
        ShowPicture(camera, pixels);
    }
    camera.active.reset();
}

const ShaderValues* Rendering::LightOn(int layer) const {
    const auto lit = std::find_if(lights.rbegin(), lights.rend(),
                                  [&](const Light* light) { return (light->layers & (1u << layer)) != 0; });
    return lit == lights.rend() ? nullptr : &(*lit)->Values();
}

void Rendering::Draw(Camera& camera, const RenderPass& pass) {
    const Matrix4x4 worldToCamera = camera.WorldToCamera();
    const Matrix4x4 viewProjection = camera.Projection() * worldToCamera;
    globals.values.Set(Properties::ViewProjection, viewProjection);
    globals.values.Set(Properties::CameraPosition, Vector4(camera.Object().transform.Position(), 1.0f));

    const Frustum frustum(viewProjection);
    for (Renderer* renderer : renderers) {
        if (!(camera.cullingMask & (1u << renderer->Object().layer))) continue;
        if (camera.shownBranch && !IsBelow(renderer->Object(), *camera.shownBranch)) continue;
        const std::optional<Bounds> bounds = renderer->WorldBounds();
        if (bounds && !frustum.Sees(*bounds)) continue;
        drawList.light = LightOn(renderer->Object().layer);
        renderer->Draw(drawList, camera);
    }
    graphics->BeginPass(pass);
    for (const DrawCall* call : drawList.Sort(worldToCamera)) {
        if (camera.replacement) {
            DrawCall replaced = *call;
            replaced.material = camera.replacement.get();
            graphics->Draw(replaced, globals);
        } else {
            graphics->Draw(*call, globals);
        }
    }
    drawList.Clear();
}

void Rendering::ShowPicture(Camera& camera, const Rect& pixels) {
    const bool fillsTarget = pixels == Whole(camera.target.get(), screen);
    const std::vector<ImageEffect*> effects = camera.effects;  // a copy, because an effect might disable itself
    for (size_t i = 0; i < effects.size(); ++i) {
        const bool last = fillsTarget && i + 1 == effects.size();
        const auto next = last ? camera.target : GetTemporary(camera.active->Width(), camera.active->Height());
        const auto source = std::exchange(camera.active, next);
        effects[i]->OnRenderImage(source, next.get());
    }
    if (!fillsTarget || effects.empty()) {
        DrawOver(camera.active, camera.target.get(), pixels, copy, DrawCall::AllPasses);
    }
}

}  // namespace Platform
