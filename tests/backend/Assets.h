#pragma once

#include <gtest/gtest.h>

#include <regex>

#include "platform/data/AssetsFolder.h"
#include "platform/data/Files.h"
#include "tests/core/TemporaryFolder.h"

namespace Backend {

// A temporary copy of the shipped files, which a test may edit.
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
    // Replaces the id of a card, an arena or the like in all files, as if another one had taken its place in the game.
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
