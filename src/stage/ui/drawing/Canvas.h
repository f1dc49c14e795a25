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

// Draws the graphics on its object and below, in the order of the tree, and fills its camera's picture. Without a
// camera it makes one below itself, which shows this canvas alone.
class Canvas final : public Renderer {
public:
    static constexpr int Layer = Layers::UI;  // of everything that the cameras of canvases show

    Ref<Camera> camera;
    // Stands where its object is, and is seen by every camera that shows its layer.
    bool inWorld = false;
    float planeDistance = 100.0f;  // from a camera that is not its own

    // Pixels of the screen for a unit of the canvas.
    float ScaleFactor() const { return scaleFactor; }
    RectTransform& GetRect() const { return *rect; }
    Ui& GetUi() const { return *ui; }

    // Takes the screen's size, lays out and puts the picture together. Runs in every frame after all callbacks.
    void Update();

    // What a point of the screen hits, the uppermost first.
    void RayCast(Vector2 screenPoint, std::vector<UiHit>& hits) const;
    // A point of the screen within a rectangle of this canvas, seen from its pivot.
    Vector2 ToLocal(Vector2 screenPoint, const RectTransform& rectangle) const;

    void Draw(DrawList& list, const Camera& camera) override;
    bool SetAnimated(std::string_view, float) override { return false; }
    void OnPlaced() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // A graphic as it is drawn. Equal ones as in the frame before need no new mesh.
    struct Node {
        Ref<Graphic> graphic;  // pointers look for it until the next update, and it may end before
        uint64_t meshVersion = 0;
        Matrix4x4 toCanvas;
        Rect clip;
        Color tint = Color::White;
        bool visible = true;  // something of it can be seen
        bool touchable = true;

        friend bool operator==(const Node&, const Node&) = default;
    };
    // What comes down the tree.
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
    bool isCovered = false;  // by an opaque graphic
    Mesh mesh{"Canvas"};
    std::vector<Batch> batches;
    size_t batchCount = 0;
};

}  // namespace Platform
