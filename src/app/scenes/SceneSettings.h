#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/scenes/DevelopmentScene.h"
#include "platform/data/Arguments.h"
#include "stage/pictures/PictureSettings.h"

namespace App {

// A key that is held down automatically from one time to another. Both times are in seconds.
struct KeyPress {
    Platform::Key key = Platform::Key::C;
    double from = 0.0, to = 0.0;
};

// The steps that the game takes before a picture, such as opening a screen. By default, pictures show the hub's home
// page.
struct GameVisit {
    std::string player;                // SQL assignments for the player's row, such as "trophies = 900"
    std::string state;                 // path of an SQL file that changes the back-end's database
    std::string screen;                // name of the screen to open, followed by its arguments
    std::vector<std::string> touches;  // names or texts of the elements to touch, in this order

    bool operator==(const GameVisit&) const = default;
};

// The options from the command line, for a development scene or for the whole game.
struct SceneSettings {
    std::string name;
    SceneOptions options;
    Platform::PictureSettings show;
    std::optional<KeyPress> keyPress;
    GameVisit visit;

    // Throws a DataError if an option is unknown or has an invalid value.
    static SceneSettings FromArguments(Platform::Arguments arguments);
};

}  // namespace App
