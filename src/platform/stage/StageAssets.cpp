#include "platform/stage/StageAssets.h"

#include "core/logging/Logger.h"
#include "platform/data/DataAsset.h"
#include "platform/stage/rendering/ImageFile.h"

namespace Platform {

namespace {

// Magenta squares.
Image MissingImage() {
    Image image(8, 8, Color32(20, 20, 20));
    for (int y = 0; y < 8; ++y) {
        for (int x = 0; x < 8; ++x) {
            if ((x / 2 + y / 2) % 2 == 0) image.At(x, y) = Color32(255, 0, 255);
        }
    }
    return image;
}

constexpr const char* MissingShader = R"(
#pragma pass
#ifdef VERTEX
void main() { gl_Position = _ViewProjection * WorldPosition(); }
#endif
#ifdef FRAGMENT
void main() { fragment = vec4(1.0, 0.0, 1.0, 1.0); }
#endif
)";

// A magenta box of half a metre.
std::shared_ptr<Model> MissingModel(const std::string& name) {
    auto mesh = std::make_shared<Mesh>("Missing");
    for (int corner = 0; corner < 8; ++corner) {
        const auto side = [&](int bit) { return corner & bit ? 0.25f : -0.25f; };
        mesh->vertices.push_back({.position = {side(1), side(2), side(4)}});
    }
    mesh->indices = {0, 2, 1, 1, 2, 3, 4, 5, 6, 5, 7, 6, 0, 1, 4, 1, 5, 4,
                     2, 6, 3, 3, 6, 7, 0, 4, 2, 2, 4, 6, 1, 3, 5, 3, 7, 5};
    mesh->Changed();
    auto model = std::make_shared<Model>();
    model->name = name;
    model->nodes.push_back({.name = "Missing"});
    model->nodes[0].mesh = std::move(mesh);
    model->nodes[0].materials = {std::make_shared<Material>(std::make_shared<Shader>("Missing", MissingShader))};
    return model;
}

}  // namespace

std::shared_ptr<const Texture> StageAssets::LoadTexture(const std::string& path, Texture::Filter filter,
                                                        Texture::Wrap wrap) {
    auto& texture = textures[path];
    if (texture) return texture;
    try {
        texture = std::make_shared<Texture>(path, ReadImage(folder / path), filter, wrap);
    } catch (const DataError& error) {
        Logger::LogError(error, "Picture {Path} is missing", path);
        texture = std::make_shared<Texture>(path, MissingImage(), Texture::Filter::Point, Texture::Wrap::Repeat);
    }
    return texture;
}

std::shared_ptr<const Shader> StageAssets::LoadShader(const std::string& name) {
    auto& shader = shaders[name];
    if (shader) return shader;
    try {
        const auto read = [this](const std::string& file) { return ReadFile(folder / "shaders" / (file + ".glsl")); };
        shader = std::make_shared<Shader>(name, read(name), read);
    } catch (const DataError& error) {
        Logger::LogError(error, "Shader {Name} is missing", name);
        shader = std::make_shared<Shader>(name, MissingShader);
    }
    return shader;
}

std::shared_ptr<const Model> StageAssets::LoadModel(const std::string& name) {
    auto& model = models[name];
    if (model) return model;
    try {
        model = Model::Load(folder / "models" / (name + ".model"), *this);
    } catch (const DataError& error) {
        Logger::LogError(error, "Model {Name} is missing", name);
        model = MissingModel(name);
    }
    return model;
}

std::shared_ptr<const AnimatorController> StageAssets::LoadAnimator(const std::string& name) {
    auto& animator = animators[name];
    if (!animator) animator = AnimatorController::Load(folder / "animations" / (name + ".json"));
    return animator;
}

std::shared_ptr<const AnimationClips> StageAssets::LoadClips(const std::string& name) {
    auto& found = clips[name];
    if (!found) found = AnimationClips::Load(folder / "animations" / name);
    return found;
}

std::shared_ptr<const ParticleSettings> StageAssets::LoadParticles(const std::string& name) {
    auto& settings = particles[name];
    if (settings) return settings;
    try {
        settings = std::make_shared<ParticleSettings>(
            LoadDataAsset<ParticleSettings>(folder / "particles" / (name + ".json")));
    } catch (const DataError& error) {
        Logger::LogError(error, "Particles {Name} are missing", name);
        ParticleSettings magenta;
        magenta.rate = 20.0f;
        magenta.speed = {1.0f, 1.0f};
        magenta.color = Gradient(Color(1, 0, 1), Color(1, 0, 1));
        settings = std::make_shared<ParticleSettings>(magenta);
    }
    return settings;
}

std::shared_ptr<Material> StageAssets::ParticleMaterial(const ParticleSettings& settings) {
    auto material = CreateMaterial("Particle");
    material->SetColor(Color::White);
    material->values.Set("_Glow", settings.additive.value_or(false) ? 1.0f : 0.0f);
    material->SetKeyword("_DOT", !settings.texture);
    if (settings.texture) material->SetMainTexture(LoadTexture(*settings.texture));
    return material;
}

}  // namespace Platform
