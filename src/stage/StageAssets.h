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

// Loads assets from a folder or from bundles, and caches them so that they can be shared. Files are found by their
// name; folders in a path are ignored. If a texture, shader, model or particle file is missing or damaged, logs an
// error and uses a magenta placeholder instead.
class StageAssets {
public:
    using Files = std::shared_ptr<const Marrowvale::IAssetFiles>;

    explicit StageAssets(Files files) : files(std::move(files)) {}

    // Returns the files from which assets are loaded. Unlike this class, they can be read on a background thread.
    const Files& GetFiles() const { return files; }
    // Adds files, such as those of a downloaded bundle. If several files have the same name, the latest one is used.
    void AddFiles(Files more);

    bool Contains(std::string_view path) const { return files->Contains(AssetName(path)); }
    // Returns a file's content. If the file is missing or can't be read, throws a DataError with the file's name.
    std::string Read(std::string_view path) const { return ReadAsset(*files, path); }
    template <class T>
    T ReadData(std::string_view path) const {
        return ReadDataAsset<T>(*files, path);
    }

    // Loads a PNG or JPEG file.
    std::shared_ptr<const Texture> LoadTexture(const std::string& path,
                                               Texture::Filter filter = Texture::Filter::Trilinear,
                                               Texture::Wrap wrap = Texture::Wrap::Clamp);
    // Loads the shader NAME.glsl. Shaders are never unloaded, because there are only a few and compiling them takes
    // long.
    std::shared_ptr<const Shader> LoadShader(const std::string& name);
    // Loads the model NAME.model.
    std::shared_ptr<const Model> LoadModel(const std::string& name);
    // Loads the model NAME.model and its textures in the background, so that no frame is delayed. Calls `done` on the
    // main thread.
    void FetchModel(const std::string& name, std::function<void(std::shared_ptr<const Model>)> done);
    // Loads the AnimatorController NAME.json. Throws a DataError if it is missing or damaged. There is no placeholder,
    // because the mistake would easily be overlooked: the character would only stand still.
    std::shared_ptr<const AnimatorController> LoadAnimator(const std::string& name);
    // Loads the animation clips in NAME.clips or NAME.clips.json. Throws a DataError if the file is missing or damaged.
    std::shared_ptr<const AnimationClips> LoadClips(const std::string& name);
    // Loads the settings of a particle effect from NAME.json.
    std::shared_ptr<const ParticleSettings> LoadParticles(const std::string& name);
    std::shared_ptr<Material> ParticleMaterial(const ParticleSettings& settings);
    std::shared_ptr<Material> CreateMaterial(const std::string& shader) {
        return std::make_shared<Material>(LoadShader(shader));
    }

    AssetCache cache;
    BackgroundLoading background;
    // Assets that are no longer used stay cached until they take up more bytes than this, because they might be needed
    // again.
    size_t spareBytes = 32 << 20;
    // Frees all unused assets. Call this when the scene changes.
    void DropUnused() { cache.DropUnused(); }

    // Call this once per frame. It finishes loading assets whose files were read in the background, and regularly frees
    // unused assets.
    void Update();

private:
    Files files;
    std::map<std::string, std::shared_ptr<const Shader>> shaders;
    int frames = 0;
};

}  // namespace Platform
