#pragma once

#include <map>
#include <string>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "stage/rendering/Light.h"

namespace Utils {

// The light that an arena has in one part of the game, such as a match or the hub. The colours of the sun, the sky and
// the ground are multiplied by the strength.
struct ArenaLight {
    Platform::Vector3 direction;   // the direction of the sunlight
    std::string sun, sky, ground;  // colours in the format #RRGGBB
    float strength = 1.0f;
    std::optional<std::string> shadow;  // the colour and the strength (in percent) of shadows: "#404C9E/55"

    void ApplyTo(Platform::Light& light) const;

    FIELDS(direction, sun, sky, ground, strength, shadow)
};

// Describes an arena. It is read from the file arenas/NAME/NAME.scene.
struct ArenaDescription {
    std::string model;
    std::string standsLight;  // the texture that lights the stands and their spectators
    // The lights for the different parts of the game. "match" is required, others such as "hub" are optional.
    std::map<std::string, ArenaLight> lights;

    FIELDS(model, standsLight, lights)

    void OnLoaded() const;
};

}  // namespace Utils
