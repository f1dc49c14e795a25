#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>

#include "platform/stage/animation/AnimatorController.h"
#include "platform/stage/particles/ParticleSettings.h"
#include "platform/stage/rendering/Material.h"
#include "platform/stage/rendering/Model.h"
#include "platform/stage/rendering/Texture.h"

namespace Platform {

// The stage's files, each read once and shared by all that ask for it. What is missing or broken is logged once
// and gets a stand-in that cannot be overlooked.
class StageAssets {
public:
    explicit StageAssets(std::filesystem::path folder) : folder(std::move(folder)) {}

    // A PNG or JPEG file, by its path in the assets' folder.
    std::shared_ptr<const Texture> LoadTexture(const std::string& path,
                                               Texture::Filter filter = Texture::Filter::Trilinear,
                                               Texture::Wrap wrap = Texture::Wrap::Clamp);
    // shaders/NAME.glsl
    std::shared_ptr<const Shader> LoadShader(const std::string& name);
    // models/NAME.model
    std::shared_ptr<const Model> LoadModel(const std::string& name);
    // animations/NAME.json. Throws a DataError: a figure that does not move could be overlooked.
    std::shared_ptr<const AnimatorController> LoadAnimator(const std::string& name);
    // animations/NAME.clips or NAME.clips.json; throws a DataError too
    std::shared_ptr<const AnimationClips> LoadClips(const std::string& name);
    // particles/NAME.json
    std::shared_ptr<const ParticleSettings> LoadParticles(const std::string& name);
    std::shared_ptr<Material> ParticleMaterial(const ParticleSettings& settings);
    // A new material of a shader.
    std::shared_ptr<Material> CreateMaterial(const std::string& shader) {
        return std::make_shared<Material>(LoadShader(shader));
    }

    const std::filesystem::path& Folder() const { return folder; }

private:
    std::filesystem::path folder;
    std::map<std::string, std::shared_ptr<const Texture>> textures;
    std::map<std::string, std::shared_ptr<const Shader>> shaders;
    std::map<std::string, std::shared_ptr<const Model>> models;
    std::map<std::string, std::shared_ptr<const AnimatorController>> animators;
    std::map<std::string, std::shared_ptr<const AnimationClips>> clips;
    std::map<std::string, std::shared_ptr<const ParticleSettings>> particles;
};

}  // namespace Platform
