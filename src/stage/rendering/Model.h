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

// A tree of objects with meshes. The script tools/assets/model_file.py writes its file. All instances of a model share
// its meshes and materials.
class Model {
public:
    struct Node {
        std::string name;
        int parent = -1;  // index of the parent node, or -1; parents come before their children
        Vector3 position{};
        Quaternion rotation{};
        float scale = 1.0f;
        std::shared_ptr<Mesh> mesh{};
        std::vector<std::shared_ptr<Material>> materials{};
        std::vector<size_t> bones{};  // indices of the nodes that deform the mesh
    };

    std::string name;
    std::vector<Node> nodes;

    // Creates the model's objects below a new object with the model's name, and returns that object.
    SceneObject& Instantiate(SceneObject& parent) const;
};

// The file of a model, including its meshes. It can be read on any thread.
class ModelFile {
public:
    // The constructor, Textures and Build throw a DataError if the file is invalid.
    ModelFile(std::string name, std::string bytes);

    size_t Bytes() const { return size; }
    // Returns the names of the textures that the model's materials use.
    std::vector<std::string> Textures() const;
    std::shared_ptr<const Model> Build(StageAssets& assets) const;

private:
    // Calls the callback, and adds the file's name to the message of any exception.
    template <class Callback>
    auto Named(Callback callback) const;

    std::string name;
    size_t size;
    std::unique_ptr<const BinaryAsset> file;
    std::vector<std::shared_ptr<Mesh>> meshes;
};

}  // namespace Platform
