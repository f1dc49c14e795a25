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

// A tree of nodes with meshes, from which objects in the scene can be created. All instances of a model share its
// meshes and materials. The files of models are written by tools/assets/model_file.py.
class Model {
public:
    struct Node {
        std::string name;
        int parent = -1;  // index of the parent node, or -1 if it has none; must be smaller than the node's own index
        Vector3 position{};
        Quaternion rotation{};
        float scale = 1.0f;
        std::shared_ptr<Mesh> mesh{};
        std::vector<std::shared_ptr<Material>> materials{};
        std::vector<size_t> bones{};  // indices of the nodes that move the mesh
    };

    std::string name;
    std::vector<Node> nodes;

    // Creates a root object with the model's name, and below it an object for each node. Returns the root object.
    SceneObject& Instantiate(SceneObject& parent) const;
};

// A model's file, with its meshes already decoded. Objects of this class can be created on any thread, but Build, which
// creates the model, must run on the main thread.
class ModelFile {
public:
    // The constructor, Textures and Build throw a DataError if the contents of the file are invalid.
    ModelFile(std::string name, std::string bytes);

    size_t Bytes() const { return size; }
    // Returns the names of all textures that the materials of the model use.
    std::vector<std::string> Textures() const;
    std::shared_ptr<const Model> Build(StageAssets& assets) const;

private:
    // Runs the callback and returns its result. If the callback throws an exception, throws a DataError instead, whose
    // message also contains the file's name.
    template <class Callback>
    auto Named(Callback callback) const;

    std::string name;
    size_t size;
    std::unique_ptr<const BinaryAsset> file;
    std::vector<std::shared_ptr<Mesh>> meshes;
};

}  // namespace Platform
