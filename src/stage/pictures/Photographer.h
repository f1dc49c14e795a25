#pragma once

#include <functional>

#include "stage/pictures/PictureSettings.h"

namespace Platform {

// Takes pictures of what a program shows on the engine that he turns. Its time passes as fast as the machine can.
class Photographer {
public:
    // No display is needed from now on.
    explicit Photographer(PictureSettings settings);

    // One frame, which costs little while nobody looks. Throws a std::runtime_error when something has failed in it.
    void PassFrame(bool isDrawn = false);
    // Files and answers may come meanwhile, which takes real time. False when it lasts too long.
    bool PassUntil(const std::function<bool()>& condition, double seconds);
    // All that the settings ask for. What they say of times counts from now on.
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
