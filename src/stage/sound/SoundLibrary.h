#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"

namespace Platform {

// A sound in several variations. Each time it is played, one of them is picked at random.
struct SoundGroup {
    std::string name;
    std::vector<std::string> files;
    std::optional<float> volume;
    std::optional<float> pitchSpread;  // largest random change of the pitch, as a share
    std::optional<int> atOnce;         // how many may play at the same time; 8 by default
    std::optional<bool> loop;

    FIELDS(name, files, volume, pitchSpread, atOnce, loop)
};

struct Playlist {
    std::string name;
    std::string file;
    std::optional<float> volume;

    FIELDS(name, file, volume)
};

// All sounds and playlists by name, from sounds/Sounds.json.
struct SoundLibrary {
    std::vector<SoundGroup> groups;
    std::vector<Playlist> playlists;

    FIELDS(groups, playlists)
};

}  // namespace Platform
