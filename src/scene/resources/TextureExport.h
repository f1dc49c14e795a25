#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "platform/data/AssetsFolder.h"
#include "platform/data/Files.h"
#include "platform/scene/Scene.h"
#include "stage/rendering/Rendering.h"

// Pictures that tools draw and keep among the assets.
namespace Marrowvale::Rendering {

// Of a file whose path begins with "Assets", the folder of all assets.
inline std::filesystem::path MakeAbsolutePath(const std::string& path) {
    constexpr size_t Assets = 6;
    return std::filesystem::path(Platform::AssetsFolder().string() + path.substr(std::min(path.size(), Assets)));
}

// The folder beside a scene's file that is called like the scene.
inline std::string GetSceneDataFolderPath(const Platform::Scene& scene, bool autoCreate) {
    const std::string& file = scene.AssetPath();
    const std::string folder = file.substr(0, std::min(file.rfind('/'), file.size())) + "/" + scene.Name();
    if (autoCreate) std::filesystem::create_directories(folder);
    return folder;
}

// What was drawn into a texture, as one that can be read.
inline std::shared_ptr<Platform::Texture> ToTexture2D(Platform::Rendering& rendering,
                                                      const Platform::RenderTexture& drawn) {
    return std::make_shared<Platform::Texture>(drawn.name,
                                               rendering.Graphics().Read(&drawn, drawn.Width(), drawn.Height()));
}

inline void SerializeToAsset(std::string_view encodedTexture, const std::string& relativePath) {
    Platform::WriteFile(MakeAbsolutePath(relativePath), encodedTexture);
}
inline void SerializeToAsset(const Platform::Image& image,
                             const std::function<std::string(const Platform::Image&)>& encoder,
                             const std::string& relativePath) {
    SerializeToAsset(encoder(image), relativePath);
}

}  // namespace Marrowvale::Rendering
