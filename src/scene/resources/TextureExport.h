#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "platform/data/AssetsFolder.h"
#include "platform/data/Files.h"
#include "platform/scene/Scene.h"
#include "stage/rendering/Rendering.h"

// Functions for developer tools that render pictures and save them as assets.
namespace Marrowvale::Rendering {

// Converts a path that begins with "Assets" to an absolute path. "Assets" stands for the folder of all assets.
inline std::filesystem::path MakeAbsolutePath(const std::string& path) {
    constexpr size_t Assets = 6;
    return std::filesystem::path(Platform::AssetsFolder().string() + path.substr(std::min(path.size(), Assets)));
}

// Returns the path of a scene's data folder. It is next to the scene's file, and has the scene's name.
inline std::string GetSceneDataFolderPath(const Platform::Scene& scene, bool autoCreate) {
    const std::string& file = scene.AssetPath();
    const std::string folder = file.substr(0, std::min(file.rfind('/'), file.size())) + "/" + scene.Name();
    if (autoCreate) std::filesystem::create_directories(folder);
    return folder;
}

// Copies a render texture to a normal texture, whose pixels can be read.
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
