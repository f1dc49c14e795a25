#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/math/Quaternion.h"
#include "stage/BinaryAsset.h"
#include "stage/rendering/Material.h"
#include "stage/rendering/Mesh.h"

namespace Platform {

class SceneObject;
class StageAssets;

// A tree of objects with meshes, as a file of tools/assets/model_file.py holds it. Its instances share the meshes
// and the materials.
class Model {
public:
    struct Node {
        std::string name;
        int parent = -1;  // stands before its children; -1 for a root
        Vector3 position{};
        Quaternion rotation{};
        float scale = 1.0f;
        std::shared_ptr<Mesh> mesh{};
        std::vector<std::shared_ptr<Material>> materials{};
        std::vector<size_t> bones{};  // nodes that bend the mesh
    };

    std::string name;
    std::vector<Node> nodes;

    // Makes its objects below a new one of the model's name.
    SceneObject& Instantiate(SceneObject& parent) const;
};

// A model's file with its meshes, which can be read on any thread.
class ModelFile {
public:
    // Throws a DataError for a file that is not what it should be, as Build does.
    ModelFile(std::string name, std::string bytes);

    size_t Bytes() const { return size; }
    // That its materials use.
    std::vector<std::string> Textures() const;
    std::shared_ptr<const Model> Build(StageAssets& assets) const;

private:
    // Names the file in what is thrown.
    template <class Callback>
    auto Named(Callback callback) const;

    std::string name;
    size_t size;
    std::unique_ptr<const BinaryAsset> file;
    std::vector<std::shared_ptr<Mesh>> meshes;
};

}  // namespace Platform
