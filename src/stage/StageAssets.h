#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "stage/animation/AnimatorController.h"
#include "stage/assets/AssetCache.h"
#include "stage/assets/BackgroundLoading.h"
#include "stage/assets/ReadAsset.h"
#include "stage/particles/ParticleSettings.h"
#include "stage/rendering/Material.h"
#include "stage/rendering/Model.h"
#include "stage/rendering/Texture.h"

namespace Platform {

// The stage's files, each read once and shared by all that ask for it. They lie in a folder or in bundles, where each
// is found by its name without folders; names may be given with them. What is missing or broken is logged once and gets
// a stand-in that cannot be overlooked.
class StageAssets {
public:
    using Files = std::shared_ptr<const Marrowvale::IAssetFiles>;

    explicit StageAssets(Files files) : files(std::move(files)) {}

    // What is read from, for work beside the main thread.
    const Files& GetFiles() const { return files; }
    // More of them, such as a bundle that was downloaded. They count before those that are there.
    void AddFiles(Files more);

    bool Contains(std::string_view path) const { return files->Contains(AssetName(path)); }
    // Throws a DataError that names the file, also when there is none.
    std::string Read(std::string_view path) const { return ReadAsset(*files, path); }
    template <class T>
    T ReadData(std::string_view path) const {
        return ReadDataAsset<T>(*files, path);
    }

    // A PNG or JPEG file.
    std::shared_ptr<const Texture> LoadTexture(const std::string& path,
                                               Texture::Filter filter = Texture::Filter::Trilinear,
                                               Texture::Wrap wrap = Texture::Wrap::Clamp);
    // NAME.glsl. Shaders stay: they are few, and making them ready takes long.
    std::shared_ptr<const Shader> LoadShader(const std::string& name);
    // NAME.model
    std::shared_ptr<const Model> LoadModel(const std::string& name);
    // The same in the background, with its textures, for whatever is shown while a player waits for nothing.
    void FetchModel(const std::string& name, std::function<void(std::shared_ptr<const Model>)> done);
    // NAME.json. Throws a DataError: a figure that does not move could be overlooked.
    std::shared_ptr<const AnimatorController> LoadAnimator(const std::string& name);
    // NAME.clips or NAME.clips.json; throws a DataError too
    std::shared_ptr<const AnimationClips> LoadClips(const std::string& name);
    // NAME.json
    std::shared_ptr<const ParticleSettings> LoadParticles(const std::string& name);
    std::shared_ptr<Material> ParticleMaterial(const ParticleSettings& settings);
    // A new material of a shader.
    std::shared_ptr<Material> CreateMaterial(const std::string& shader) {
        return std::make_shared<Material>(LoadShader(shader));
    }

    AssetCache cache;
    BackgroundLoading background;
    // So many bytes of what nobody uses are kept, for whoever comes back to it.
    size_t spareBytes = 32 << 20;
    // Frees what nobody uses now: at a change of scenes.
    void DropUnused() { cache.DropUnused(); }

    // Once a frame: takes over what was read in the background.
    void Update();

private:
    Files files;
    std::map<std::string, std::shared_ptr<const Shader>> shaders;
    int frames = 0;
};

}  // namespace Platform
