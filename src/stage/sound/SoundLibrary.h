#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"

namespace Platform {

// Several variations of a sound. Each time the sound is played, one of them is chosen at random.
struct SoundGroup {
    std::string name;
    std::vector<std::string> files;
    std::optional<float> volume;
    std::optional<float> pitchSpread;  // largest random change of the pitch; 0.1 means 10 %
    std::optional<int> atOnce;         // how many of these sounds can play at the same time; 8 by default
    std::optional<bool> loop;
    std::optional<bool> hushesMusic;  // whether the music is silent while this sound is playing

    FIELDS(name, files, volume, pitchSpread, atOnce, loop, hushesMusic)
};

struct Playlist {
    std::string name;
    std::string file;
    std::optional<float> volume;

    FIELDS(name, file, volume)
};

// A list of all sounds and playlists. It is read from the file sounds/Sounds.json.
struct SoundLibrary {
    std::vector<SoundGroup> groups;
    std::vector<Playlist> playlists;

    FIELDS(groups, playlists)
};

}  // namespace Platform
