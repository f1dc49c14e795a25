#pragma once

#include <map>
#include <memory>
#include <string>
#include <typeindex>
#include <utility>

#include "core/bundles/IAssetFiles.h"
#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "platform/data/DataAsset.h"
#include "platform/data/TypeName.h"

namespace Gameplay {

// Specifies how assets of type T are stored: their file extension, and how to parse them. By default, they are JSON
// files. Specialise this template for other formats, such as view templates.
template <class T>
struct AssetFormat {
    static constexpr const char* Extension = ".json";
    static T Read(const std::string& text) { return Platform::ParseDataAsset<T>(text); }
};

// Gives access to the assets of a loaded bundle.
class AssetBundleWrapper {
public:
    explicit AssetBundleWrapper(std::shared_ptr<const Marrowvale::IAssetFiles> bundle) : bundle(std::move(bundle)) {}

    template <class T>
    bool ContainsAsset(const std::string& name) const {
        return bundle->Contains(name + AssetFormat<T>::Extension);
    }
    bool ContainsScene(const std::string& name) const { return bundle->Contains(name + ".scene"); }

    // Returns the asset with this name. The asset stays cached as long as a caller keeps it, so all callers share one
    // instance. Returns null and logs an error if the asset is missing or can't be read.
    template <class T>
    std::shared_ptr<T> LoadAsset(const std::string& name) {
        std::weak_ptr<void>& known = loaded[{typeid(T), name}];
        if (auto asset = known.lock()) return std::static_pointer_cast<T>(asset);
        if (!ContainsAsset<T>(name)) {
            Marrowvale::ReportError("Should contain " + Platform::TypeName(typeid(T)) + " [" + name + "] in " +
                                    bundle->Name());
            return nullptr;
        }
        try {
            auto asset = std::make_shared<T>(ReadAsset<T>(name));
            known = asset;
            return asset;
        } catch (const Platform::DataError& error) {
            Logger::LogError(error, "The asset {0} of {1} cannot be read", name, bundle->Name());
            return nullptr;
        }
    }
    // Returns a new copy of the asset, or null if it can't be loaded.
    template <class T>
    std::unique_ptr<T> InstantiateDataAsset(const std::string& name) {
        const auto asset = LoadAsset<T>(name);
        return asset ? std::make_unique<T>(*asset) : nullptr;
    }
    // Reads an asset that the game can't run without. If it is missing or damaged, throws a DataError that names the
    // file.
    template <class T>
    T ReadAsset(const std::string& name) const {
        const std::string file = name + AssetFormat<T>::Extension;
        const auto bytes = bundle->Read(file);
        if (!bytes) throw Platform::DataError(bundle->Name() + " has no " + file);
        try {
            return AssetFormat<T>::Read(*bytes);
        } catch (const Platform::DataError& error) {
            throw Platform::DataError(bundle->Name() + "/" + file + ": " + error.what());
        }
    }

private:
    std::shared_ptr<const Marrowvale::IAssetFiles> bundle;
    std::map<std::pair<std::type_index, std::string>, std::weak_ptr<void>> loaded;
};

}  // namespace Gameplay
