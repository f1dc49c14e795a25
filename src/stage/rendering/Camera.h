#pragma once

#include "platform/loop/Event.h"
#include "platform/math/Ray.h"
#include "platform/scene/Behaviour.h"
#include "stage/rendering/IGraphics.h"

namespace Platform {

class ImageEffect;
class SceneObject;

// Draws everything that is in front of its scene object, either on the screen or into a texture. The camera with the
// smallest depth draws first.
//
// A point on the screen consists of x and y, in pixels from the lower left corner, and z, its distance from the camera.
//
// To draw a user interface so that one unit is one pixel, set `orthographic`, and set `orthographicSize` to half the
// height in pixels.
class Camera final : public Behaviour {
public:
    float depth = 0.0f;
    uint32_t cullingMask = ~0u;    // the layers to draw, as a bit mask
    Ref<SceneObject> shownBranch;  // if set, only this object and its descendants are drawn
    float fieldOfView = 60.0f;     // vertical angle in degrees
    bool orthographic = false;
    float orthographicSize = 5.0f;  // half the visible height, if orthographic
    float nearClip = 0.1f;
    float farClip = 200.0f;
    Rect viewport{0.0f, 0.0f, 1.0f, 1.0f};  // as a fraction of the size of the target or screen
    CameraClear clear = CameraClear::Color;
    Color background = Color::Black;
    std::shared_ptr<RenderTexture> target;  // the texture to draw into, or null for the screen
    std::optional<Matrix4x4> projection;    // if set, replaces the projection that the values above define
    std::shared_ptr<Material> replacement;  // if set, replaces the materials of all objects
    // If true, this camera hides all cameras with a smaller depth, so they don't draw on the screen. Set by the
    // camera's canvas.
    bool coversScreen = false;

    Event<> onPreCull;     // raised before the camera looks for visible objects
    Event<> onPostRender;  // raised after the camera has drawn its picture

    // Draws the camera's picture now, even if the camera is disabled.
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
    std::shared_ptr<RenderTexture> active;  // texture that is being drawn into, or null for the screen
    std::vector<ImageEffect*> effects;
};

// The base class of effects that change a camera's finished picture, such as a blur. An effect belongs to the camera on
// the same scene object. If there are several effects, they run in the order in which they were enabled.
class ImageEffect : public Behaviour {
public:
    // Applies the effect to `source`, and draws the result into `destination`, or on the screen if `destination` is
    // null.
    virtual void OnRenderImage(const std::shared_ptr<RenderTexture>& source, const RenderTexture* destination) = 0;
    // Returns true if the effect must run even while another camera covers the screen, because its result is also used
    // elsewhere.
    virtual bool RunsUnseen() const { return false; }

    // Derived classes that override OnEnabled or OnDisabled must call these functions first.
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<Camera> camera;
};

}  // namespace Platform
