#pragma once

#include "platform/loop/Event.h"
#include "platform/math/Ray.h"
#include "platform/scene/Behaviour.h"
#include "stage/rendering/IGraphics.h"

namespace Platform {

class ImageEffect;
class SceneObject;

// Draws what lies in front of its object, into the screen or into a texture. Cameras draw by their depth, the
// smallest first. Screen points are pixels from the lower left corner; their z is the distance along the view.
//
// For a pixel-exact picture, such as a screen of widgets: orthographic, with half the height in pixels as its size.
class Camera final : public Behaviour {
public:
    float depth = 0.0f;
    uint32_t cullingMask = ~0u;    // one bit for each layer
    Ref<SceneObject> shownBranch;  // only what stands on this object and below it; none: everything
    float fieldOfView = 60.0f;     // vertical, degrees
    bool orthographic = false;
    float orthographicSize = 5.0f;  // half the height that it sees
    float nearClip = 0.1f;
    float farClip = 200.0f;
    Rect viewport{0.0f, 0.0f, 1.0f, 1.0f};  // as shares of the target
    CameraClear clear = CameraClear::Color;
    Color background = Color::Black;
    std::shared_ptr<RenderTexture> target;  // none: the screen
    std::optional<Matrix4x4> projection;    // in place of the one that the values above make
    std::shared_ptr<Material> replacement;  // in place of every material
    // Its picture hides everything behind it, so cameras below it don't draw on the screen. Set by its canvas.
    bool coversScreen = false;

    Event<> onPreCull;     // before it looks for what it sees
    Event<> onPostRender;  // its picture is drawn

    // Draws now, whether it runs or not.
    void Render();

    Rect PixelRect() const;
    float Aspect() const;
    Matrix4x4 WorldToCamera() const;
    Matrix4x4 Projection() const;

    Vector3 WorldToScreenPoint(Vector3 point) const;
    Ray ScreenPointToRay(Vector2 point) const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class ImageEffect;
    friend class Rendering;
    std::shared_ptr<RenderTexture> active;  // while it draws: where its picture is; none: straight on the screen
    std::vector<ImageEffect*> effects;
};

// A behaviour on a camera's object that changes the camera's finished picture. Several run in the order in which
// they were enabled.
class ImageEffect : public Behaviour {
public:
    // Fills the destination (none: the screen) from the source.
    virtual void OnRenderImage(const std::shared_ptr<RenderTexture>& source, const RenderTexture* destination) = 0;
    // Whether others use the result, so that the camera has to draw even while another one covers the screen.
    virtual bool RunsUnseen() const { return false; }

    // A derived class that overrides these calls them first.
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<Camera> camera;
};

}  // namespace Platform
