#pragma once

#include <optional>
#include <string>
#include <vector>

#include "stage/Stage.h"

namespace Platform {

class Arguments;

// A picture of one moment, or a row of some between two moments. Seconds count from the moment on at which there is
// something to see.
struct Filmstrip {
    std::string file;
    double from = 0.0, to = 0.0;
    int count = 1;
};

// What is heard between two moments.
struct Recording {
    std::string file;
    double from = 0.0, to = 0.0;
};

// How something is shown: in a window, or, without one, as pictures. Whatever shows something takes these options.
struct PictureSettings {
    StageSettings stage;
    std::vector<Filmstrip> pictures;  // in order
    std::optional<Recording> recording;
    // It is shown in a window.
    bool IsLive() const { return pictures.empty() && !recording; }

    // False for an option about something else. Throws a DataError for values that make no sense.
    bool Read(std::string_view option, Arguments& arguments);
    // Keeps what is read and touched out of the notch, once there is a stage.
    void KeepNotchFree(Screen& screen) const;
    // Once all options are read: those for each size that is wanted, which are several for pictures only. Then each has
    // files of its own.
    std::vector<PictureSettings> BySize() const;

private:
    std::vector<std::string> sizes;
    int notch = 0, foot = 0;
};

}  // namespace Platform
