#pragma once

#include "platform/loop/Event.h"
#include "platform/math/Ray.h"
#include "platform/scene/Behaviour.h"
#include "stage/rendering/IGraphics.h"

namespace Platform {

class ImageEffect;
class SceneObject;

// Draws what is in front of its object, to the screen or into a texture. Cameras with a smaller depth draw first.
// Screen points are in pixels from the lower left corner, and their z is the distance from the camera.
//
// For a pixel-exact picture, such as a user interface, set `orthographic`, and set `orthographicSize` to half the
// height in pixels.
class Camera final : public Behaviour {
public:
    float depth = 0.0f;
    uint32_t cullingMask = ~0u;    // the layers to draw, one bit each
    Ref<SceneObject> shownBranch;  // if set, only this object and its descendants are drawn
    float fieldOfView = 60.0f;     // vertical, in degrees
    bool orthographic = false;
    float orthographicSize = 5.0f;  // half the visible height
    float nearClip = 0.1f;
    float farClip = 200.0f;
    Rect viewport{0.0f, 0.0f, 1.0f, 1.0f};  // as a fraction of the target's size
    CameraClear clear = CameraClear::Color;
    Color background = Color::Black;
    std::shared_ptr<RenderTexture> target;  // if null, the camera draws on the screen
    std::optional<Matrix4x4> projection;    // if set, used instead of the values above
    std::shared_ptr<Material> replacement;  // if set, used for all objects instead of their materials

    Event<> onPreCull;     // raised before the camera looks for visible objects
    Event<> onPostRender;  // raised when the camera's picture has been drawn

    // Draws at once, even if the camera is disabled.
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
    std::shared_ptr<RenderTexture> active;  // the texture that is being drawn into; null: the screen
    std::vector<ImageEffect*> effects;
};

// Changes the finished picture of the camera on the same object. Several effects run in the order in which they were
// enabled.
class ImageEffect : public Behaviour {
public:
    // Draws the changed picture into the destination, or on the screen if the destination is null.
    virtual void OnRenderImage(const std::shared_ptr<RenderTexture>& source, const RenderTexture* destination) = 0;

    // Derived classes that override the next two functions must call them first.
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<Camera> camera;
};

}  // namespace Platform
