#pragma once

#include <any>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/data/TypeName.h"

// Functions that find assets in an editor. The game has no editor, so they never find anything.
namespace Marrowvale::Toolbox::Editor {

using Paths = std::vector<std::string>;

namespace AssetDatabase {

inline std::vector<std::string> FindAssets(const std::string& filter, const Paths& searchInFolders = {}) { return {}; }
inline std::string GUIDToAssetPath(const std::string& guid) { return {}; }
template <class T>
std::optional<T> LoadAssetAtPath(const std::string& path) {
    return std::nullopt;
}
// In an editor, would return all assets of a file that contains several of them.
inline std::vector<std::any> LoadAllAssetRepresentationsAtPath(const std::string& path) { return {}; }

}  // namespace AssetDatabase

namespace AssetFinder {

inline std::string ConvertGUIDToAssetPath(const std::string& guid) { return AssetDatabase::GUIDToAssetPath(guid); }

// Finds all assets with this type and name, passes their identifiers to `convert`, and returns the results.
template <class T, class Convert>
auto FindAssets(const std::string& name, Convert convert, const Paths& searchPaths = {}) {
    std::vector<std::invoke_result_t<Convert, const std::string&>> found;
    for (const std::string& guid :
         AssetDatabase::FindAssets("t:" + Platform::TypeName(typeid(T)) + " " + name, searchPaths)) {
        found.push_back(convert(guid));
    }
    return found;
}
template <class T>
std::optional<T> LoadAssetFromAssetPath(const std::string& path) {
    return AssetDatabase::LoadAssetAtPath<T>(path);
}
template <class T>
std::optional<T> LoadAssetFromGUID(const std::string& guid) {
    return LoadAssetFromAssetPath<T>(ConvertGUIDToAssetPath(guid));
}
template <class T>
std::vector<std::optional<T>> FindAssets(const std::string& name = {}, const Paths& searchPaths = {}) {
    return FindAssets<T>(name, LoadAssetFromGUID<T>, searchPaths);
}
template <class T>
Paths FindAssetPaths(const std::string& name = {}, const Paths& searchPaths = {}) {
    return FindAssets<T>(name, ConvertGUIDToAssetPath, searchPaths);
}
// Finds the files with this name that contain an asset of type T, and returns the first such asset of each file.
template <class T>
std::vector<std::optional<T>> FindAssetRepresentations(const std::string& name = {}, const Paths& searchPaths = {}) {
    const auto firstPart = [](const std::string& guid) -> std::optional<T> {
        for (const std::any& part : AssetDatabase::LoadAllAssetRepresentationsAtPath(ConvertGUIDToAssetPath(guid))) {
            if (const T* found = std::any_cast<T>(&part)) return *found;
        }
        return std::nullopt;
    };
    return FindAssets<T>(name, firstPart, searchPaths);
}
template <class T>
std::optional<T> FindFirstAsset(const std::string& search = {}) {
    const auto found = FindAssets<T>(search);
    return found.empty() ? std::nullopt : found.front();
}

}  // namespace AssetFinder

}  // namespace Marrowvale::Toolbox::Editor
