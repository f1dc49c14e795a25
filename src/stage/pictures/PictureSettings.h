#pragma once

#include <optional>
#include <string>
#include <vector>

#include "stage/Stage.h"

namespace Platform {

class Arguments;

// A picture of one moment, or a row of pictures between two moments. Times are in seconds, counted from when there is
// something to see.
struct Filmstrip {
    std::string file;
    double from = 0.0, to = 0.0;
    int count = 1;
};

// A recording of the sound between two moments.
struct Recording {
    std::string file;
    double from = 0.0, to = 0.0;
};

// Options for how to show something: in a window, or as picture and sound files. All programs that show something
// accept these options.
struct PictureSettings {
    StageSettings stage;
    std::vector<Filmstrip> pictures;  // sorted by start time
    std::optional<Recording> recording;
    // Returns true if a window is used, false if pictures or sounds are saved.
    bool IsLive() const { return pictures.empty() && !recording; }

    // Reads a command-line option and its values. Returns false if the option isn't one of these. Throws a DataError if
    // a value is invalid.
    bool Read(std::string_view option, Arguments& arguments);
    // Keeps text and controls out of the notch. Call this once the stage exists.
    void KeepNotchFree(Screen& screen) const;
    // Returns the settings for each requested size. Call this after all options have been read. Several sizes are
    // possible only for pictures, and each size then gets its own files.
    std::vector<PictureSettings> BySize() const;

private:
    std::vector<std::string> sizes;
    int notch = 0, foot = 0;
};

}  // namespace Platform
