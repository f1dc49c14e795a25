#include "stage/StageAssets.h"

#include "core/bundles/AssetLayers.h"
#include "core/logging/Logger.h"
#include "stage/rendering/ImageFile.h"

namespace Platform {

namespace {

// Returns a magenta chequerboard, which is shown instead of a missing texture.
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

// Returns a magenta cube with edges of half a metre, which is shown instead of a missing model.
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

void StageAssets::AddFiles(Files more) {
    files = std::make_shared<Marrowvale::AssetLayers>(std::move(more), std::move(files));
    cache.DropPlaceholders();
}

void StageAssets::Update() {
    constexpr double Seconds = 0.002;
    constexpr int FramesBetween = 64;
    background.HandOver(Seconds);
    if (++frames % FramesBetween == 0) cache.DropUnused(spareBytes);
}

std::shared_ptr<const Texture> StageAssets::LoadTexture(const std::string& path, Texture::Filter filter,
                                                        Texture::Wrap wrap) {
    if (auto known = cache.Find<Texture>(path)) return known;
    try {
        Image image = DecodeImage(Read(path), path);
        const size_t bytes = image.pixels.size() * sizeof(Color32);
        return cache.Keep<Texture>(path, std::make_shared<Texture>(path, std::move(image), filter, wrap), bytes);
    } catch (const DataError& error) {
        Logger::LogError(error, "Cannot load the picture {Path}", path);
        return cache.KeepPlaceholder<Texture>(
            path, std::make_shared<Texture>(path, MissingImage(), Texture::Filter::Point, Texture::Wrap::Repeat));
    }
}

std::shared_ptr<const Shader> StageAssets::LoadShader(const std::string& name) {
    auto& shader = shaders[name];
    if (shader) return shader;
    try {
        const auto read = [this](const std::string& file) { return Read(file + ".glsl"); };
        shader = std::make_shared<Shader>(name, read(name), read);
    } catch (const DataError& error) {
        Logger::LogError(error, "Cannot load the shader {Name}", name);
        shader = std::make_shared<Shader>(name, MissingShader);
    }
    return shader;
}

std::shared_ptr<const Model> StageAssets::LoadModel(const std::string& name) {
    if (auto known = cache.Find<Model>(name)) return known;
    try {
        const ModelFile file(name, Read(name + ".model"));
        return cache.Keep<Model>(name, file.Build(*this), file.Bytes());
    } catch (const DataError& error) {
        Logger::LogError(error, "Cannot load the model {Name}", name);
        return cache.KeepPlaceholder<Model>(name, MissingModel(name));
    }
}

void StageAssets::FetchModel(const std::string& name, std::function<void(std::shared_ptr<const Model>)> done) {
    if (auto known = cache.Find<Model>(name)) return done(std::move(known));
    struct Parts {
        std::shared_ptr<const ModelFile> file;  // null if the file can't be read; then LoadModel logs the reason
        std::map<std::string, Image> pictures;
    };
    const auto read = [name, files = files] {
        Parts parts;
        try {
            parts.file = std::make_shared<ModelFile>(name, ReadAsset(*files, name + ".model"));
            for (const std::string& path : parts.file->Textures()) {
                parts.pictures[path] = DecodeImage(ReadAsset(*files, path), path);
            }
        } catch (const DataError&) {
        }
        return parts;
    };
    background.Load(read, [this, name, done = std::move(done)](Parts parts) {
        // Keep references to the new textures until the model refers to them, because the cache considers them unused
        // until then.
        std::vector<std::shared_ptr<const Texture>> textures;
        for (auto& [path, image] : parts.pictures) {
            if (cache.Find<Texture>(path)) continue;
            const size_t bytes = image.pixels.size() * sizeof(Color32);
            auto texture = std::make_shared<Texture>(path, std::move(image), Texture::Filter::Trilinear);
            textures.push_back(cache.Keep<Texture>(path, std::move(texture), bytes));
        }
        auto model = cache.Find<Model>(name);
        if (!model && parts.file) model = cache.Keep<Model>(name, parts.file->Build(*this), parts.file->Bytes());
        done(model ? model : LoadModel(name));
    });
}

std::shared_ptr<const AnimatorController> StageAssets::LoadAnimator(const std::string& name) {
    if (auto known = cache.Find<AnimatorController>(name)) return known;
    const auto loadClips = [this](const std::string& clips) { return LoadClips(clips); };
    return cache.Keep<AnimatorController>(name, AnimatorController::Load(*files, name, loadClips));
}

std::shared_ptr<const AnimationClips> StageAssets::LoadClips(const std::string& name) {
    if (auto known = cache.Find<AnimationClips>(name)) return known;
    return cache.Keep<AnimationClips>(name, AnimationClips::Load(*files, name));
}

std::shared_ptr<const ParticleSettings> StageAssets::LoadParticles(const std::string& name) {
    if (auto known = cache.Find<ParticleSettings>(name)) return known;
    try {
        return cache.Keep<ParticleSettings>(
            name, std::make_shared<ParticleSettings>(ReadData<ParticleSettings>(name + ".json")));
    } catch (const DataError& error) {
        Logger::LogError(error, "Cannot load the particles {Name}", name);
        auto magenta = std::make_shared<ParticleSettings>();
        magenta->rate = 20.0f;
        magenta->speed = {1.0f, 1.0f};
        magenta->color = Gradient(Color(1, 0, 1), Color(1, 0, 1));
        return cache.KeepPlaceholder<ParticleSettings>(name, std::move(magenta));
    }
}

std::shared_ptr<Material> StageAssets::ParticleMaterial(const ParticleSettings& settings) {
    auto material = CreateMaterial("Particle");
    material->SetColor(Color::White);
    material->values.Set("_Glow", settings.additive.value_or(false) ? 1.0f : 0.0f);
    material->SetKeyword("_DOT", !settings.texture);
    material->values.Set("_Hollow", settings.hollow.value_or(0.0f));
    if (settings.texture) material->SetMainTexture(LoadTexture(*settings.texture));
    return material;
}

}  // namespace Platform
