#pragma once

#include <algorithm>
#include <memory>

#include "core/bundles/IAssetFiles.h"

namespace Marrowvale {

// Combines two sources of asset files. If both contain a file with the same name, `upper` takes precedence.
class AssetLayers final : public IAssetFiles {
public:
    using Layer = std::shared_ptr<const IAssetFiles>;

    AssetLayers(Layer upper, Layer lower) : upper(std::move(upper)), lower(std::move(lower)) {}

    const std::string& Name() const override { return upper->Name(); }
    bool Contains(const std::string& file) const override { return upper->Contains(file) || lower->Contains(file); }
    std::vector<std::string> Files() const override {
        std::vector<std::string> files = upper->Files();
        for (std::string& file : lower->Files()) {
            if (!upper->Contains(file)) files.push_back(std::move(file));
        }
        return files;
    }
    std::optional<std::string> Read(const std::string& file) const override {
        return (upper->Contains(file) ? upper : lower)->Read(file);
    }

private:
    Layer upper, lower;
};

}  // namespace Marrowvale
