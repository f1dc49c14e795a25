#pragma once

#include <vector>

#include "platform/scene/Layers.h"
#include "stage/rendering/Camera.h"
#include "stage/rendering/Renderer.h"
#include "stage/ui/drawing/CanvasScaler.h"
#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/layout/RectTransform.h"

namespace Platform {

class Ui;
struct UiMaterials;

// Draws the graphics on its object and all descendants, in the order of the object tree. The canvas fills its camera's
// view. If no camera is set, the canvas creates one that shows only this canvas.
class Canvas final : public Renderer {
public:
    static constexpr int Layer = Layers::UI;  // the layer that is visible to the cameras of canvases

    Ref<Camera> camera;
    // If true, the canvas is an object in the world, which can be seen by all cameras that show its layer. If false,
    // the canvas fills the view of its own camera.
    bool inWorld = false;
    float planeDistance = 100.0f;  // distance to the camera; ignored if the canvas has created its camera itself

    // Returns the size of a canvas unit in screen pixels.
    float ScaleFactor() const { return scaleFactor; }
    RectTransform& GetRect() const { return *rect; }
    Ui& GetUi() const { return *ui; }

    // Fits the canvas to the screen, updates its layout, and rebuilds its mesh if necessary. Called in each frame,
    // after all callbacks.
    void Update();

    // Finds the graphics under a point of the screen, and appends them to `hits`. The topmost graphic comes first.
    void RayCast(Vector2 screenPoint, std::vector<UiHit>& hits) const;
    // Converts a point on the screen to a rectangle's local coordinates, whose origin is the rectangle's pivot.
    Vector2 ToLocal(Vector2 screenPoint, const RectTransform& rectangle) const;

    void Draw(DrawList& list, const Camera& camera) override;
    bool SetAnimated(std::string_view, float) override { return false; }
    void OnPlaced() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // Remembers how a graphic was last drawn. As long as all nodes stay the same, the canvas doesn't rebuild its mesh.
    struct Node {
        Ref<Graphic> graphic;  // a weak reference, because the graphic might be destroyed before the next ray cast
        uint64_t meshVersion = 0;
        Matrix4x4 toCanvas;
        Rect clip;
        Color tint = Color::White;
        bool visible = true;  // false if the graphic is completely out of view
        bool touchable = true;

        friend bool operator==(const Node&, const Node&) = default;
    };
    // The settings that a rectangle inherits from its ancestors.
    struct State {
        Matrix4x4 toCanvas;
        Rect clip;
        Color tint = Color::White;
        bool blocksPointer = true;
    };
    struct Batch {
        Mesh::Part part;
        const Material* material = nullptr;
        const Texture* texture = nullptr;
        Rect clip;
        bool additive = false;
        ShaderValues values;
    };

    void FitScreen();
    const UiMaterials& Materials() const;
    void Visit(RectTransform& rectangle, const State& above);
    void Add(const Node& node);
    void BuildMesh();
    bool IsFilledBy(const Rect& shown) const;
    bool IsLargeAndPlain(const Node& node) const;
    Batch& BatchFor(const Node& node);

    RectTransform* rect = nullptr;
    Ui* ui = nullptr;
    Ref<Camera> ownCamera;
    float scaleFactor = 1.0f;
    std::vector<Node> nodes;
    size_t nodeCount = 0;
    bool changed = true;
    bool isCovered = false;  // true if an opaque graphic fills the canvas
    Mesh mesh{"Canvas"};
    std::vector<Batch> batches;
    size_t batchCount = 0;
};

}  // namespace Platform
