/*
 * Builds the objects in the world that a template's elements describe. ApplyObjectAttributes first
 * places the object, then adds what its kind needs: a model's renderers, a generated rectangle or
 * a canvas. Models and quads then go through Paint, which overrides the materials, colour and
 * order of the renderers it finds, so it has to come after the steps that add them. Assets are
 * taken from the Stage of the object's engine.
 */
#include "stage/objects/ObjectElements.h"

#include <algorithm>

#include "platform/scene/Layers.h"
#include "stage/Stage.h"
#include "stage/objects/AssetFields.h"
#include "stage/rendering/CommonProperties.h"
#include "stage/rendering/MeshRenderer.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/templates/ElementAttributes.h"

namespace Platform {

namespace {

// A kind added here also needs a branch in ApplyObjectAttributes. Without one, its objects are
// placed and painted, but nothing is added to them.
constexpr const char* Kinds[] = {"Object", "Model", "Quad", "WorldCanvas"};

void Place(SceneObject& object, ElementAttributes& attributes) {
    // Copied before the attributes are read, so that an object's own "layer" wins over its
    // parent's. It is a copy: if the parent's layer changes later, the child keeps the old one.
    if (object.Parent()) object.layer = object.Parent()->layer;
    attributes.Read("at", object.transform.localPosition);
    attributes.Use("turn", [&](std::string_view text) {
        object.transform.localRotation = Quaternion::Euler(Values::As<Vector3>(text));
    });
    attributes.Read("scale", object.transform.localScale);
    attributes.Read("tag", object.tag);
    attributes.Use("layer", [&](std::string_view text) {
        object.layer = Layers::Find(text);
        if (object.layer < 0) throw Values::InvalidValue{"a layer's name"};
    });
}

// Adds a model to an object. If the model has only one part, it is rendered by the object itself. Otherwise, each part
// becomes a child object.
void AddModel(SceneObject& object, ElementAttributes& attributes) {
    std::string name;
    attributes.Read("text", name);
    const auto model = Stage::Of(object.GetEngine())->assets.LoadModel(name);
    if (model->nodes.size() > 1) {
        model->Instantiate(object);
        return;
    }
    auto& renderer = object.Add<MeshRenderer>();
    renderer.mesh = model->nodes.front().mesh;
    // This copies the list but shares the materials with the model. Paint can replace the list
    // without changing the model.
    renderer.materials = model->nodes.front().materials;
}

// Adds an upright rectangle that faces backwards. If `flat` is set, the rectangle lies flat and faces up instead.
void AddQuad(SceneObject& object, ElementAttributes& attributes) {
    Vector2 size{1.0f, 1.0f};
    bool flat = false;
    std::shared_ptr<const Texture> picture;
    attributes.Read("width", size.x);
    attributes.Read("height", size.y);
    attributes.Read("flat", flat);
    attributes.Use("picture", [&](std::string_view name) {
        picture = Stage::Of(object.GetEngine())->assets.LoadTexture(std::string(name) + ".png");
    });
    auto mesh = std::make_shared<Mesh>("Quad");
    for (const Vector2 corner : {Vector2{0, 0}, Vector2{0, 1}, Vector2{1, 1}, Vector2{1, 0}}) {
        // Centres the rectangle on the object: with a width of 2, the corners 0 and 1 become x =
        // -1 and x = 1. The same corner serves unchanged as the texture coordinate.
        const float x = (corner.x - 0.5f) * size.x, up = (corner.y - 0.5f) * size.y;
        mesh->vertices.push_back({.position = flat ? Vector3{x, 0.0f, up} : Vector3{x, up, 0.0f},
                                  .normal = flat ? Vector3::Up : Vector3::Back,
                                  .uv = corner});
    }
    // Two triangles that share the diagonal from corner 0 to corner 2. They depend on the order of
    // the corners in the loop above.
    mesh->indices = {0, 1, 2, 0, 2, 3};
    mesh->Changed();
    auto material = Stage::Of(object.GetEngine())->assets.CreateMaterial("Unlit");
    material->SetColor(Color::White);
    if (picture) material->SetMainTexture(picture);
    object.Add<MeshRenderer>(std::move(mesh), std::move(material));
}

// Adds a canvas that is placed in the world instead of filling the screen. By default, 100 canvas units are one metre.
void AddWorldCanvas(SceneObject& object, ElementAttributes& attributes) {
    float units = 100.0f;
    Vector2 size{1.0f, 1.0f};
    attributes.Read("width", size.x);
    attributes.Read("height", size.y);
    attributes.Read("units", units);
    auto& canvas = object.Add<Canvas>();
    canvas.inWorld = true;
    // A width of 1.92 with 100 units per metre gives a canvas 192 units wide, which the scale
    // below brings back to 1.92 metres.
    canvas.GetRect().SetSizeDelta(size * units);
    attributes.Read("order", canvas.sortingOrder);
    // Divides the scale instead of replacing it, because Place has already read the element's
    // "scale".
    object.transform.localScale = object.transform.localScale / units;
}

void Paint(SceneObject& object, ElementAttributes& attributes) {
    std::vector<Renderer*> renderers;
    object.CollectInChildren(renderers, true);
    attributes.Use("material", [&](std::string_view text) {
        std::vector<std::shared_ptr<Material>> materials;
        LoadField(Stage::Of(object.GetEngine())->assets, std::string(text), materials);
        for (Renderer* renderer : renderers) {
            // If the new material has no picture, keep the picture that the rectangle already shows.
            const Material* before = renderer->materials.empty() ? nullptr : renderer->materials.front().get();
            const ShaderValue* picture = before ? before->values.Find(Properties::MainTexture) : nullptr;
            // Calling front() is fine here, because LoadField throws rather than return an empty
            // list.
            if (picture && !materials.front()->values.Find(Properties::MainTexture)) {
                materials.front()->values.Set(Properties::MainTexture, *picture);
            }
            // The renderers all get the same material objects, so a later change to one of these
            // shows on each of them.
            renderer->materials = materials;
        }
    });
    attributes.Use("color", [&](std::string_view text) {
        // Set on the renderer and not on its material, which other objects may be using too.
        for (Renderer* renderer : renderers) renderer->values.Set(Properties::Color, Values::As<Color>(text));
    });
    attributes.Use("order", [&](std::string_view text) {
        for (Renderer* renderer : renderers) renderer->sortingOrder = Values::As<int>(text);
    });
}

}  // namespace

bool IsObjectElement(const std::string& kind) { return std::ranges::find(Kinds, kind) != std::end(Kinds); }

void ApplyObjectAttributes(SceneObject& object, const std::string& kind, ElementAttributes& attributes) {
    Place(object, attributes);
    // Leaves before Paint, because AddWorldCanvas has read "order" itself, for the canvas.
    if (kind == "WorldCanvas") return AddWorldCanvas(object, attributes);
    if (kind == "Model") AddModel(object, attributes);
    if (kind == "Quad") AddQuad(object, attributes);
    // A plain Object gets no renderer from this function, so it isn't painted.
    if (kind != "Object") Paint(object, attributes);
}

}  // namespace Platform
