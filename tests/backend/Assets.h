#pragma once

#include <gtest/gtest.h>

#include <regex>

#include "platform/data/AssetsFolder.h"
#include "platform/data/Files.h"
#include "tests/core/TemporaryFolder.h"

namespace Backend {

// A temporary copy of the configuration files that come with the game. A test can edit the copy.
class Assets {
public:
    Assets() {
        std::filesystem::copy(Platform::AssetsFolder() / "metagame", folder / "metagame",
                              std::filesystem::copy_options::recursive);
    }
    void Edit(const std::string& file, const std::string& before, const std::string& after) const {
        std::string text = Platform::ReadFile(PathOf(file));
        const size_t place = text.find(before);
        ASSERT_NE(place, text.npos) << file << " has no " << before;
        Platform::WriteFile(PathOf(file), text.replace(place, before.size(), after));
    }
    // Replaces an id in all files, for example that of a card or an arena. The back-end then believes that the old card
    // has been removed and that a new one has been added.
    void Replace(const std::string& id, const std::string& other) const {
        const std::regex name('"' + id + '"');
        for (const auto& file : std::filesystem::directory_iterator(folder / "metagame")) {
            if (file.path().extension() != ".json") continue;
            Platform::WriteFile(file.path(),
                                std::regex_replace(Platform::ReadFile(file.path()), name, '"' + other + '"'));
        }
    }
    std::filesystem::path PathOf(const std::string& file) const { return folder / "metagame" / (file + ".json"); }

    TemporaryFolder folder;
};

}  // namespace Backend
