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

// Loads assets from a folder or from bundles, and caches them, so that everyone shares the same copy. Files are found
// by name; folders in a path are ignored. If a texture, shader, model or particle file is missing or broken, this is
// logged, and a magenta placeholder is used.
class StageAssets {
public:
    using Files = std::shared_ptr<const Marrowvale::IAssetFiles>;

    explicit StageAssets(Files files) : files(std::move(files)) {}

    // The files that assets are loaded from, for code that reads them on a background thread.
    const Files& GetFiles() const { return files; }
    // Adds files, such as a downloaded bundle. If a file exists in several places, the one that was added last is used.
    void AddFiles(Files more);

    bool Contains(std::string_view path) const { return files->Contains(AssetName(path)); }
    // Throws a DataError that names the file if it is missing or can't be read.
    std::string Read(std::string_view path) const { return ReadAsset(*files, path); }
    template <class T>
    T ReadData(std::string_view path) const {
        return ReadDataAsset<T>(*files, path);
    }

    // Loads a PNG or JPEG file.
    std::shared_ptr<const Texture> LoadTexture(const std::string& path,
                                               Texture::Filter filter = Texture::Filter::Trilinear,
                                               Texture::Wrap wrap = Texture::Wrap::Clamp);
    // Loads NAME.glsl. Shaders are never unloaded, because there are few and they take long to compile.
    std::shared_ptr<const Shader> LoadShader(const std::string& name);
    // Loads NAME.model.
    std::shared_ptr<const Model> LoadModel(const std::string& name);
    // Loads NAME.model and its textures in the background, to avoid a visible stutter. Calls `done` on the main thread.
    void FetchModel(const std::string& name, std::function<void(std::shared_ptr<const Model>)> done);
    // Loads NAME.json. Throws a DataError if it is missing or broken, because a character that doesn't move could go
    // unnoticed.
    std::shared_ptr<const AnimatorController> LoadAnimator(const std::string& name);
    // Loads NAME.clips or NAME.clips.json. Throws a DataError if it is missing or broken.
    std::shared_ptr<const AnimationClips> LoadClips(const std::string& name);
    // Loads NAME.json.
    std::shared_ptr<const ParticleSettings> LoadParticles(const std::string& name);
    std::shared_ptr<Material> ParticleMaterial(const ParticleSettings& settings);
    std::shared_ptr<Material> CreateMaterial(const std::string& shader) {
        return std::make_shared<Material>(LoadShader(shader));
    }

    AssetCache cache;
    BackgroundLoading background;
    // Unused assets of up to this many bytes stay cached, in case they are needed again.
    size_t spareBytes = 32 << 20;
    // Frees all unused assets. Call this when the scene changes.
    void DropUnused() { cache.DropUnused(); }

    // Called once per frame. Finishes assets that were loaded in the background, and regularly frees unused ones.
    void Update();

private:
    Files files;
    std::map<std::string, std::shared_ptr<const Shader>> shaders;
    int frames = 0;
};

}  // namespace Platform
