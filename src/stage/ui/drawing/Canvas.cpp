#include "stage/ui/drawing/Canvas.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/scene/SceneObject.h"
#include "stage/rendering/CommonProperties.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/drawing/Mask.h"

namespace Platform {

namespace {

// If a graphic covers more than this fraction of the canvas, it gets a draw call of its own, provided that it can then
// use a faster material.
constexpr float LargeShare = 0.05f;

constexpr Rect Everything{-1e6f, -1e6f, 2e6f, 2e6f};

Rect Intersection(const Rect& a, const Rect& b) {
    const Vector2 min{std::max(a.XMin(), b.XMin()), std::max(a.YMin(), b.YMin())};
    const Vector2 max{std::min(a.XMax(), b.XMax()), std::min(a.YMax(), b.YMax())};
    return Rect::MinMax(min, {std::max(min.x, max.x), std::max(min.y, max.y)});
}

Matrix4x4 Place(const Matrix4x4& parent, const Transform& transform) {
    if (transform.localRotation != Quaternion{}) {
        return parent * Matrix4x4::TRS(transform.localPosition, transform.localRotation, transform.localScale);
    }
    // Most objects on a screen aren't rotated, so handle this case faster.
    const auto& [x, y, z, w] = parent.columns;
    const Vector3 position = transform.localPosition, scale = transform.localScale;
    Matrix4x4 placed;
    placed.columns = {x * scale.x, y * scale.y, z * scale.z, x * position.x + y * position.y + z * position.z + w};
    return placed;
}

// Returns the axis-aligned bounding box of a rectangle after its transformation by the matrix.
Rect BoundsOf(const Rect& rect, const Matrix4x4& matrix) {
    const auto& [x, y, z, w] = matrix.columns;
    const Vector2 center = rect.Center(), half = rect.Size() * 0.5f;
    const Vector2 middle{x.x * center.x + y.x * center.y + w.x, x.y * center.x + y.y * center.y + w.y};
    const Vector2 reach{std::abs(x.x) * half.x + std::abs(y.x) * half.y,
                        std::abs(x.y) * half.x + std::abs(y.y) * half.y};
    return Rect::MinMax(middle - reach, middle + reach);
}

// Converts a point on the canvas to a rectangle's local coordinates, whose origin is the rectangle's pivot.
Vector2 FromCanvas(Vector2 point, const Matrix4x4& matrix) {
    const auto& [x, y, z, w] = matrix.columns;
    const Vector2 offset{point.x - w.x, point.y - w.y};
    const float area = x.x * y.y - x.y * y.x;
    if (area == 0.0f) return {INFINITY, INFINITY};
    return {(offset.x * y.y - offset.y * y.x) / area, (offset.y * x.x - offset.x * x.y) / area};
}

}  // namespace

void Canvas::OnPlaced() {
    if (!rect) rect = Object().Get<RectTransform>();
    if (!rect) rect = &Object().Add<RectTransform>();
}

void Canvas::OnCreated() {
    ui = &Ui::Of(GetEngine());
    if (inWorld) return;
    Object().layer = Layer;
    if (camera) return;
    SceneObject& eye = Object().CreateChild("UICamera");
    ownCamera = camera = &eye.Add<Camera>();
    camera->clear = CameraClear::Depth;
    camera->cullingMask = 1u << Layer;
    camera->orthographic = true;
    camera->orthographicSize = 1218.0f;
    camera->nearClip = -100.0f;
    camera->farClip = 100.0f;
    camera->depth = 3.0f;
    camera->shownBranch = &Object();
}

void Canvas::OnEnabled() {
    Renderer::OnEnabled();
    rect->canvas = this;
    ui->Add(*this);
}

void Canvas::OnDisabled() {
    Renderer::OnDisabled();
    rect->canvas = nullptr;
    ui->Remove(*this);
}

void Canvas::FitScreen() {
    const Vector2 screen = camera->PixelRect().Size();
    const auto* scaler = Object().Get<CanvasScaler>();
    const float before = scaleFactor;
    scaleFactor = scaler ? scaler->ScaleFactor(screen) : 1.0f;
    if (scaleFactor != before) changed = true;
    const Vector2 size = screen / scaleFactor;
    rect->SetPivot({0.5f, 0.5f});
    rect->SetSize(size);

    // Scale the canvas so that it exactly fills the camera's view at this distance.
    const float seen = camera->orthographic
                           ? 2.0f * camera->orthographicSize
                           : 2.0f * planeDistance * std::tan(camera->fieldOfView * std::numbers::pi_v<float> / 360.0f);
    Transform& transform = Object().transform;
    const Vector3 above = Object().Parent() ? Object().Parent()->transform.Scale() : Vector3::One;
    const auto scaled = [&](float around) { return around != 0.0f ? seen / size.y / around : 0.0f; };
    transform.localScale = {scaled(above.x), scaled(above.y), scaled(above.z)};
    if (camera == ownCamera) return;
    const Transform& eye = camera->Object().transform;
    transform.SetPosition(eye.Position() + eye.Forward() * planeDistance);
    transform.SetRotation(eye.Rotation());
}

const UiMaterials& Canvas::Materials() const { return inWorld ? ui->worldMaterials : ui->materials; }

void Canvas::Update() {
    if (!camera && !inWorld) return;
    if (!inWorld) FitScreen();
    rect->UpdateLayout();
    const size_t before = std::exchange(nodeCount, 0);
    isCovered = false;
    Visit(*rect, {{}, Everything});
    if (ownCamera) ownCamera->coversScreen = isCovered;
    if (nodeCount != before) changed = true;
    if (changed) BuildMesh();
    changed = false;
}

void Canvas::Visit(RectTransform& rectangle, const State& above) {
    State here = above;
    here.tint = here.tint * rectangle.tint;
    if (&rectangle != rect) here.toCanvas = Place(above.toCanvas, rectangle.Object().transform);
    if (const CanvasGroup* group = rectangle.GetGroup()) {
        if (group->ignoresParents) here.tint.a = 1.0f;
        here.tint.a *= group->alpha;
        here.blocksPointer = (group->ignoresParents || above.blocksPointer) && group->blocksPointer;
    }
    if (const Mask* mask = rectangle.GetMask()) {
        const Padding& inset = mask->inset;
        Rect window = rectangle.LocalRect();
        window = {window.x + inset.left, window.y + inset.bottom, window.width - inset.left - inset.right,
                  window.height - inset.top - inset.bottom};
        here.clip = Intersection(here.clip, BoundsOf(window, here.toCanvas));
    }
    if (Graphic* graphic = rectangle.GetGraphic()) {
        graphic->GetMesh(*this);
        const Rect shown = Intersection(BoundsOf(graphic->MeshBounds(), here.toCanvas), here.clip);
        isCovered |= graphic->isOpaque && here.tint.a >= 1.0f && IsFilledBy(shown);
        Add({.graphic = graphic,
             .meshVersion = graphic->MeshVersion(),
             .toCanvas = here.toCanvas,
             .clip = here.clip,
             .tint = here.tint,
             .visible = here.tint.a > 0.0f && shown.width > 0.0f && shown.height > 0.0f,
             .touchable = here.blocksPointer && graphic->IsTouchable()});
    }
    for (RectTransform* child : rectangle.Children()) {
        if (child->IsRunning() && !child->OwnCanvas()) Visit(*child, here);
    }
}

void Canvas::Add(const Node& node) {
    if (nodeCount == nodes.size()) nodes.emplace_back();
    Node& known = nodes[nodeCount++];
    if (known == node) return;
    if (known.visible || node.visible) changed = true;
    known = node;
}

bool Canvas::IsFilledBy(const Rect& shown) const {
    constexpr float RoundingError = 0.01f;
    const Rect all = rect->LocalRect();
    return shown.XMin() <= all.XMin() + RoundingError && shown.YMin() <= all.YMin() + RoundingError &&
           shown.XMax() >= all.XMax() - RoundingError && shown.YMax() >= all.YMax() - RoundingError;
}

bool Canvas::IsLargeAndPlain(const Node& node) const {
    Graphic& graphic = *node.graphic;
    const bool plain = !graphic.GetTexture() && !graphic.IsAdditive();
    // Exclude texts, whose glyphs have a negative normal.z. Check the last vertex, because a text's mesh might begin
    // with a plain rectangle, which marks the selection.
    if (!plain || graphic.GetMesh(*this).vertices.back().normal.z < 0.0f) return false;
    const Rect shown = Intersection(BoundsOf(graphic.MeshBounds(), node.toCanvas), node.clip);
    const Vector2 all = rect->Size();
    return shown.width * shown.height > LargeShare * all.x * all.y;
}

Canvas::Batch& Canvas::BatchFor(const Node& node) {
    static const ShaderProperty Glow{"_Glow"}, Premultiplied{"_Premultiplied"};
    const bool additive = node.graphic->IsAdditive();
    const Material* material = node.graphic->GetMaterial().get();
    if (!material) material = (IsLargeAndPlain(node) ? Materials().colors : Materials().all).get();
    const std::shared_ptr<const Texture>& texture = node.graphic->GetTexture();
    Batch* batch = batchCount > 0 ? &batches[batchCount - 1] : nullptr;
    // A graphic without a texture can join a batch with any texture.
    const bool together = batch && batch->material == material && batch->clip == node.clip &&
                          batch->additive == additive &&
                          (!texture || !batch->texture || batch->texture == texture.get());
    if (!together) {
        if (batchCount == batches.size()) batches.emplace_back();
        batch = &batches[batchCount++];
        batch->part = {static_cast<uint32_t>(mesh.indices.size()), 0};
        batch->material = material;
        batch->texture = nullptr;
        batch->clip = node.clip;
        batch->additive = additive;
        batch->values.Remove(Properties::MainTexture);
        batch->values.Set(Glow, additive ? 1.0f : 0.0f);
    }
    if (texture && !batch->texture) {
        batch->texture = texture.get();
        batch->values.Set(Properties::MainTexture, texture);
        const bool drawn = dynamic_cast<const RenderTexture*>(texture.get()) != nullptr;
        batch->values.Set(Premultiplied, drawn ? 1.0f : 0.0f);
    }
    return *batch;
}

void Canvas::BuildMesh() {
    static const ShaderProperty Glyphs{"_Glyphs"};
    mesh.vertices.clear();
    mesh.indices.clear();
    batchCount = 0;
    for (size_t i = 0; i < nodeCount; ++i) {
        const Node& node = nodes[i];
        if (!node.visible) continue;
        const UiMesh& drawn = node.graphic->GetMesh(*this);
        if (drawn.indices.empty()) continue;
        Batch& batch = BatchFor(node);
        const auto first = static_cast<uint32_t>(mesh.vertices.size());
        const auto& [x, y, z, w] = node.toCanvas.columns;
        for (const Vertex& vertex : drawn.vertices) {
            Vertex& placed = mesh.vertices.emplace_back(vertex);
            const Vector3 p = vertex.position;
            placed.position = {x.x * p.x + y.x * p.y + z.x * p.z + w.x, x.y * p.x + y.y * p.y + z.y * p.z + w.y,
                               x.z * p.x + y.z * p.y + z.z * p.z + w.z};
            if (node.tint != Color::White) placed.color = Color32(Color(vertex.color) * node.tint);
        }
        for (const uint32_t index : drawn.indices) mesh.indices.push_back(first + index);
        batch.part.indexCount += static_cast<uint32_t>(drawn.indices.size());
    }
    // Clear the values of unused batches, so that they don't keep textures alive.
    for (size_t i = batchCount; i < batches.size(); ++i) batches[i].values.Clear();
    for (size_t i = 0; i < batchCount; ++i) {
        Batch& batch = batches[i];
        batch.values.Set(Glyphs, ui->glyphs.GetTexture());
        const bool simple = !batch.texture && !batch.additive;
        if (simple && batch.material == Materials().all.get()) batch.material = Materials().glyphs.get();
    }
    mesh.Changed(true);
}

void Canvas::Draw(DrawList& list, const Camera& drawing) {
    if (!inWorld && &drawing != camera.Get()) return;
    const Transform& transform = Object().transform;
    DrawCall call;
    call.mesh = &mesh;
    call.objectToWorld = Matrix4x4::TRS(transform.Position(), transform.Rotation(), transform.Scale());
    call.order = sortingOrder;
    const Rect pixels = drawing.PixelRect(), area = rect->LocalRect();
    for (size_t i = 0; i < batchCount; ++i) {
        const Batch& batch = batches[i];
        call.part = batch.part;
        call.material = batch.material;
        call.values = &batch.values;
        call.clip.reset();
        if (batch.clip != Everything && !inWorld) {
            call.clip =
                Rect{pixels.x + (batch.clip.x - area.x) * scaleFactor, pixels.y + (batch.clip.y - area.y) * scaleFactor,
                     batch.clip.width * scaleFactor, batch.clip.height * scaleFactor};
        }
        list.Add(call);
    }
}

void Canvas::RayCast(Vector2 screenPoint, std::vector<UiHit>& hits) const {
    const Vector2 point = rect->LocalRect().Min() + (screenPoint - camera->PixelRect().Min()) / scaleFactor;
    for (size_t i = nodeCount; i-- > 0;) {
        const Node& node = nodes[i];
        if (!node.graphic || !node.touchable || !node.clip.Contains(point)) continue;
        if (!node.graphic->IsHitBy(FromCanvas(point, node.toCanvas))) continue;
        hits.push_back({node.graphic.Get(), &node.graphic->GetRect().Object()});
    }
}

Vector2 Canvas::ToLocal(Vector2 screenPoint, const RectTransform& rectangle) const {
    Matrix4x4 toCanvas;
    const auto place = [&](const auto& self, const RectTransform& at) -> Matrix4x4 {
        if (&at == rect || !at.Parent()) return {};
        return Place(self(self, *at.Parent()), at.Object().transform);
    };
    toCanvas = place(place, rectangle);
    const Vector2 point = rect->LocalRect().Min() + (screenPoint - camera->PixelRect().Min()) / scaleFactor;
    return FromCanvas(point, toCanvas);
}

}  // namespace Platform
