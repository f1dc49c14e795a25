#pragma once

#include <filesystem>

#include "UiFixture.h"
#include "core/bundles/AssetFolder.h"
#include "platform/data/Files.h"
#include "tests/core/TemporaryFolder.h"

namespace Platform {

// Lets tests create views from templates that they write themselves.
class ViewsFixture : public UiFixture {
protected:
    const ViewTemplate& Template(const std::string& name, const std::string& text) {
        WriteFile(folder / (name + ".view"), text);
        if (!std::filesystem::exists(folder / "Look.style")) WriteFile(folder / "Look.style", "");
        // Keep the assets of earlier templates, because the tests still use these templates.
        const StageAssets& assets = *allAssets.emplace_back(
            std::make_unique<StageAssets>(std::make_shared<Marrowvale::AssetFolder>(folder.path)));
        Views& views = *all.emplace_back(std::make_unique<Views>(assets, ui.sprites));
        views.types = ui.views.types;
        return views.Get(name);
    }
    // Returns the error message for an invalid template, or an empty string if there is no error.
    std::string Fault(const std::string& text) {
        try {
            Template("Broken", text).Create(root.Object());
        } catch (const DataError& error) {
            return error.what();
        }
        return "";
    }

    const TemporaryFolder folder;
    std::vector<std::unique_ptr<const StageAssets>> allAssets;
    std::vector<std::unique_ptr<Views>> all;
};

}  // namespace Platform
