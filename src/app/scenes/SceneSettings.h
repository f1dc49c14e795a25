#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "app/scenes/DevelopmentScene.h"
#include "platform/stage/Stage.h"

namespace App {

// A picture of one moment, or a row of some between two moments. Seconds count from the moment on at which
// there is something to see.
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

// While a scripted finger holds a key.
struct KeyPress {
    Platform::Key key = Platform::Key::C;
    double from = 0.0, to = 0.0;
};

// Which scene to show, and how.
struct SceneSettings {
    std::string name;
    SceneOptions options;
    Platform::StageSettings stage;
    std::vector<Filmstrip> pictures;  // in order
    std::optional<Recording> recording;
    std::optional<KeyPress> keyPress;
    // The scene runs in a window.
    bool IsLive() const { return pictures.empty() && !recording; }

    static const char* Help;
    // Throws a DataError for what it does not know, and for values that make no sense.
    static SceneSettings FromArguments(std::span<const char* const> arguments);
};

}  // namespace App
