#pragma once

#include <optional>
#include <string>
#include <vector>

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

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.name);
        visit("files", self.files);
        visit("volume", self.volume);
        visit("pitchSpread", self.pitchSpread);
        visit("atOnce", self.atOnce);
        visit("loop", self.loop);
    }
};

struct Playlist {
    std::string name;
    std::string file;
    std::optional<float> volume;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.name);
        visit("file", self.file);
        visit("volume", self.volume);
    }
};

// Everything that can be heard, by name: sounds/Sounds.json.
struct SoundLibrary {
    std::vector<SoundGroup> groups;
    std::vector<Playlist> playlists;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("groups", self.groups);
        visit("playlists", self.playlists);
    }
};

}  // namespace Platform
