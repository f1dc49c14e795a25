#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/scenes/DevelopmentScene.h"
#include "platform/data/Arguments.h"
#include "stage/pictures/PictureSettings.h"

namespace App {

// While a scripted finger holds a key.
struct KeyPress {
    Platform::Key key = Platform::Key::C;
    double from = 0.0, to = 0.0;
};

// What pictures of the game show, in place of its home page.
struct GameVisit {
    std::string player;                // how his row of the back-end's players changes, as SQL writes it after SET
    std::string state;                 // a file of SQL that changes whatever else the back-end knows
    std::string screen;                // by its name, with what it is about
    std::vector<std::string> touches;  // of elements or texts, one after the other

    bool operator==(const GameVisit&) const = default;
};

// Which scene to show, and how.
struct SceneSettings {
    std::string name;
    SceneOptions options;
    Platform::PictureSettings show;
    std::optional<KeyPress> keyPress;
    GameVisit visit;

    // Throws a DataError for what it does not know, and for values that make no sense.
    static SceneSettings FromArguments(Platform::Arguments arguments);
};

}  // namespace App
