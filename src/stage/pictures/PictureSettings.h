#pragma once

#include <optional>
#include <string>
#include <vector>

#include "stage/Stage.h"

namespace Platform {

class Arguments;

// One picture, or a row of pictures that are taken between two times. The times are in seconds, counted from the call
// of Photographer::TakePictures.
struct Filmstrip {
    std::string file;
    double from = 0.0, to = 0.0;
    int count = 1;
};

// A sound recording between two times, in seconds.
struct Recording {
    std::string file;
    double from = 0.0, to = 0.0;
};

// Command-line options for programs that either show something in a window, or save pictures and sounds of it as files.
struct PictureSettings {
    StageSettings stage;
    std::vector<Filmstrip> pictures;  // sorted by their start times
    std::optional<Recording> recording;
    // Returns true if the program uses a window. Returns false if it saves pictures or sounds.
    bool IsLive() const { return pictures.empty() && !recording; }

    // Reads a command-line option and its values. Returns false if this class doesn't have the option. Throws a
    // DataError if a value is invalid.
    bool Read(std::string_view option, Arguments& arguments);
    // Keeps text and controls away from the screen's notch. Call this after the stage was created.
    void KeepNotchFree(Screen& screen) const;
    // Returns separate settings for each requested picture size. If there are several sizes, the name of each file
    // includes the size. A window always has a single size. Call this after all options have been read.
    std::vector<PictureSettings> SplitBySize() const;

private:
    std::vector<std::string> sizes;
    int notch = 0, foot = 0;
};

}  // namespace Platform
