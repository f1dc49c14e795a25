#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"

namespace Platform {

// One sound of the game in its variations, of which chance picks one.
struct SoundGroup {
    std::string name;
    std::vector<std::string> files;
    std::optional<float> volume;
    std::optional<float> pitchSpread;  // up and down, as a share
    std::optional<int> atOnce;         // more than so many are not heard; 8 unless told
    std::optional<bool> loop;

    FIELDS(name, files, volume, pitchSpread, atOnce, loop)
};

struct Playlist {
    std::string name;
    std::string file;
    std::optional<float> volume;

    FIELDS(name, file, volume)
};

// Everything that can be heard, by name: sounds/Sounds.json.
struct SoundLibrary {
    std::vector<SoundGroup> groups;
    std::vector<Playlist> playlists;

    FIELDS(groups, playlists)
};

}  // namespace Platform
