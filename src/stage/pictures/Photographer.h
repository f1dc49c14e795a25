#pragma once

#include <functional>

#include "stage/pictures/PictureSettings.h"

namespace Platform {

// Runs an engine and saves pictures of what it shows. Frames run as fast as the machine allows, and not in real time.
class Photographer {
public:
    // Makes the program render offscreen from now on, so that it doesn't need a display. Has no effect if
    // SDL_VIDEODRIVER is already set.
    explicit Photographer(PictureSettings settings);

    // Runs one frame. If isDrawn is false, the frame isn't drawn, which is faster. Throws a std::runtime_error if an
    // error occurs in the frame, or if the program ends.
    void PassFrame(bool isDrawn = false);
    // Runs frames until the condition is true. Returns false if this takes more than the given number of seconds of
    // engine time. Sleeps briefly after each frame, because reading files and receiving responses take real time.
    bool PassUntil(const std::function<bool()>& condition, double seconds);
    // Takes all pictures and sound recordings that are requested in the settings. Their times are counted from this
    // call.
    void TakePictures();

private:
    void Take(const Filmstrip& strip, double begin);

    const PictureSettings settings;
    ManualClock& clock = *new ManualClock;

public:
    Engine engine{std::unique_ptr<Clock>(&clock)};

private:
    std::string failure;
    const Subscription failures = engine.onException.Add([this](const std::string& error) { failure = error; });
};

}  // namespace Platform
