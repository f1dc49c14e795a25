#pragma once

#include <functional>

#include "stage/pictures/PictureSettings.h"

namespace Platform {

// Runs an engine and takes pictures of what it shows. The engine's time passes as fast as the machine allows.
class Photographer {
public:
    // Makes the program render offscreen from now on, so that it needs no display.
    explicit Photographer(PictureSettings settings);

    // Runs one frame, which is fast if it isn't drawn. Throws a std::runtime_error if anything fails in the frame, or
    // if the program ends.
    void PassFrame(bool isDrawn = false);
    // Runs frames until the condition is true. Sleeps between them, because files and responses take real time to
    // arrive. Returns false if the condition isn't true after this many seconds of engine time.
    bool PassUntil(const std::function<bool()>& condition, double seconds);
    // Takes all pictures and recordings that the settings ask for. Their times count from this call.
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
