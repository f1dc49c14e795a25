#include "stage/rendering/Model.h"

#include <algorithm>

#include "platform/data/JsonRecord.h"
#include "platform/scene/SceneObject.h"
#include "stage/StageAssets.h"
#include "stage/rendering/MeshRenderer.h"
#include "stage/rendering/SkinnedMeshRenderer.h"

namespace Platform {

namespace {

std::string Text(const boost::json::value& value) { return std::string(value.as_string()); }

std::vector<float> Numbers(const boost::json::value& value) { return boost::json::value_to<std::vector<float>>(value); }

std::shared_ptr<Mesh> ReadMesh(const BinaryAsset& file, const boost::json::object& json) {
    static_assert(sizeof(Vertex) == 36 && sizeof(BoneWeights) == 8);
    auto mesh = std::make_shared<Mesh>(Text(json.at("name")));
    mesh->vertices = file.List<Vertex>(json.at("vertices"));
    mesh->indices = file.List<uint32_t>(json.at("indices"));
    mesh->parts = file.List<Mesh::Part>(json.at("parts"));
    mesh->skin = file.List<BoneWeights>(json.at("skin"));
    mesh->bindPoses = file.List<Matrix4x4>(json.at("bindPoses"));

    const auto known = [&](uint32_t index) { return index < mesh->vertices.size(); };
    const auto inside = [&](const Mesh::Part& part) {
        return part.firstIndex <= mesh->indices.size() && part.indexCount <= mesh->indices.size() - part.firstIndex;
    };
    const auto bent = [&](const BoneWeights& weights) {
        return std::ranges::all_of(weights.bones, [&](uint8_t bone) { return bone < mesh->bindPoses.size(); });
    };
    if (!std::ranges::all_of(mesh->indices, known) || !std::ranges::all_of(mesh->parts, inside) ||
        !std::ranges::all_of(mesh->skin, bent) || (!mesh->skin.empty() && mesh->skin.size() != mesh->vertices.size())) {
        throw DataError("the data of mesh " + mesh->name + " is inconsistent");
    }
    mesh->Changed();
    return mesh;
}

std::shared_ptr<Material> ReadMaterial(const boost::json::object& json, StageAssets& assets) {
    auto material = assets.CreateMaterial(Text(json.at("shader")));
    material->name = Text(json.at("name"));
    for (const auto& [name, value] : json.at("values").as_object()) {
        const ShaderProperty property{std::string_view(name)};
        if (value.is_string()) {
            material->values.Set(property, assets.LoadTexture(Text(value)));
        } else if (value.is_array()) {
            std::vector<float> v = Numbers(value);
            v.resize(4, 1.0f);
            material->values.Set(property, Vector4{v[0], v[1], v[2], v[3]});
        } else {
            material->values.Set(property, value.to_number<float>());
        }
    }
    for (const auto& keyword : json.at("keywords").as_array()) material->SetKeyword(Text(keyword), true);
    return material;
}

template <class T>
const T& At(const std::vector<T>& list, const boost::json::value& index) {
    const auto i = index.to_number<size_t>();
    if (i >= list.size()) throw DataError("a node refers to a missing mesh or material");
    return list[i];
}

Model::Node ReadNode(const boost::json::object& json, const std::vector<std::shared_ptr<Mesh>>& meshes,
                     const std::vector<std::shared_ptr<Material>>& materials, size_t index, size_t nodeCount) {
    Model::Node node;
    node.name = Text(json.at("name"));
    node.parent = json.at("parent").to_number<int>();
    if (node.parent >= static_cast<int>(index) || node.parent < -1) {
        throw DataError("node " + node.name + " comes before its parent");
    }
    const std::vector<float> p = Numbers(json.at("position")), r = Numbers(json.at("rotation"));
    if (p.size() != 3 || r.size() != 4) throw DataError("node " + node.name + " has an invalid position or rotation");
    node.position = {p[0], p[1], p[2]};
    node.rotation = {r[0], r[1], r[2], r[3]};
    if (const auto* scale = json.if_contains("scale")) node.scale = scale->to_number<float>();
    if (const auto* mesh = json.if_contains("mesh")) node.mesh = At(meshes, *mesh);
    if (const auto* used = json.if_contains("materials")) {
        for (const auto& material : used->as_array()) node.materials.push_back(At(materials, material));
    }
    if (const auto* bones = json.if_contains("bones")) {
        node.bones = boost::json::value_to<std::vector<size_t>>(*bones);
        if (std::ranges::any_of(node.bones, [&](size_t bone) { return bone >= nodeCount; }) ||
            node.bones.size() != node.mesh->bindPoses.size()) {
            throw DataError("the bones of node " + node.name + " do not match its mesh");
        }
    }
    return node;
}

}  // namespace

template <class Callback>
auto ModelFile::Named(Callback callback) const {
    try {
        return callback();
    } catch (const std::exception& error) {
        throw DataError(name + ".model: " + error.what());
    }
}

ModelFile::ModelFile(std::string modelName, std::string bytes) : name(std::move(modelName)), size(bytes.size()) {
    Named([&] {
        file = std::make_unique<BinaryAsset>(std::move(bytes));
        for (const auto& json : file->Header().at("meshes").as_array()) {
            meshes.push_back(ReadMesh(*file, json.as_object()));
        }
    });
}

std::vector<std::string> ModelFile::Textures() const {
    return Named([&] {
        std::vector<std::string> textures;
        for (const auto& material : file->Header().at("materials").as_array()) {
            for (const auto& value : material.at("values").as_object()) {
                if (value.value().is_string()) textures.push_back(Text(value.value()));
            }
        }
        return textures;
    });
}

std::shared_ptr<const Model> ModelFile::Build(StageAssets& assets) const {
    return Named([&] {
        auto model = std::make_shared<Model>();
        model->name = name;
        std::vector<std::shared_ptr<Material>> materials;
        for (const auto& json : file->Header().at("materials").as_array()) {
            materials.push_back(ReadMaterial(json.as_object(), assets));
        }
        const auto& nodes = file->Header().at("nodes").as_array();
        for (const auto& json : nodes) {
            model->nodes.push_back(ReadNode(json.as_object(), meshes, materials, model->nodes.size(), nodes.size()));
        }
        return model;
    });
}

SceneObject& Model::Instantiate(SceneObject& parent) const {
    SceneObject& root = parent.CreateChild(name);
    root.layer = parent.layer;
    std::vector<SceneObject*> objects;
    for (const Node& node : nodes) {
        SceneObject& above = node.parent < 0 ? root : *objects[static_cast<size_t>(node.parent)];
        SceneObject& object = above.CreateChild(node.name);
        object.layer = parent.layer;
        object.transform.localPosition = node.position;
        object.transform.localRotation = node.rotation;
        object.transform.localScale = Vector3::One * node.scale;
        objects.push_back(&object);
    }
    for (size_t i = 0; i < nodes.size(); ++i) {
        const Node& node = nodes[i];
        if (!node.mesh) continue;
        if (node.bones.empty()) {
            auto& renderer = objects[i]->Add<MeshRenderer>();
            renderer.mesh = node.mesh;
            renderer.materials = node.materials;
            continue;
        }
        auto& renderer = objects[i]->Add<SkinnedMeshRenderer>();
        renderer.mesh = node.mesh;
        renderer.materials = node.materials;
        // Enlarge the bounds, because animations can move parts of the mesh out of its original bounds.
        const float reach =
            std::max({node.mesh->bounds.extents.x, node.mesh->bounds.extents.y, node.mesh->bounds.extents.z});
        renderer.localBounds.extents = Vector3::One * (reach * 1.5f);
        for (const size_t bone : node.bones) renderer.bones.push_back(objects[bone]);
    }
    return root;
}

}  // namespace Platform
