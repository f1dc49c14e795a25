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

// Draws the graphics of its object and all descendants in tree order, and fills its camera's picture. If no camera is
// set, the canvas creates a child with a camera that shows only this canvas.
class Canvas final : public Renderer {
public:
    static constexpr int Layer = Layers::UI;  // the layer that the cameras of canvases show

    Ref<Camera> camera;
    // Whether the canvas stays at its object's place in the world, where every camera that shows its layer sees it.
    bool inWorld = false;
    float planeDistance = 100.0f;  // from the camera, if the canvas didn't create it

    // The number of screen pixels per canvas unit.
    float ScaleFactor() const { return scaleFactor; }
    RectTransform& GetRect() const { return *rect; }
    Ui& GetUi() const { return *ui; }

    // Fits the canvas to the screen, updates its layout and rebuilds its mesh if necessary. Called in every frame after
    // all callbacks.
    void Update();

    // Appends the graphics under a point of the screen, topmost first.
    void RayCast(Vector2 screenPoint, std::vector<UiHit>& hits) const;
    // Converts a point of the screen to a rectangle's own coordinates, where its pivot is the origin.
    Vector2 ToLocal(Vector2 screenPoint, const RectTransform& rectangle) const;

    void Draw(DrawList& list, const Camera& camera) override;
    bool SetAnimated(std::string_view, float) override { return false; }
    void OnPlaced() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // How a graphic was last drawn. The canvas keeps its mesh as long as all nodes stay the same.
    struct Node {
        Ref<Graphic> graphic;  // a Ref, because the graphic may be destroyed before the next ray cast
        uint64_t meshVersion = 0;
        Matrix4x4 toCanvas;
        Rect clip;
        Color tint = Color::White;
        bool visible = true;  // whether any part of it is in view
        bool touchable = true;

        friend bool operator==(const Node&, const Node&) = default;
    };
    // What a rectangle inherits from its ancestors.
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
    bool IsLargeAndPlain(const Node& node) const;
    Batch& BatchFor(const Node& node);

    RectTransform* rect = nullptr;
    Ui* ui = nullptr;
    Ref<Camera> ownCamera;
    float scaleFactor = 1.0f;
    std::vector<Node> nodes;
    size_t nodeCount = 0;
    bool changed = true;
    Mesh mesh{"Canvas"};
    std::vector<Batch> batches;
    size_t batchCount = 0;
};

}  // namespace Platform
