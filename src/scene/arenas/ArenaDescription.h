#pragma once

#include <map>
#include <string>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "stage/rendering/Light.h"

namespace Utils {

// How an arena is lit in one part of the game. The three colours are multiplied by the strength.
struct ArenaLight {
    Platform::Vector3 direction;   // in which the sun shines
    std::string sun, sky, ground;  // as #RRGGBB
    float strength = 1.0f;
    std::optional<std::string> shadow;  // the colour of shadows, and behind a slash how strong they are in percent

    void ApplyTo(Platform::Light& light) const;

    FIELDS(direction, sun, sky, ground, strength, shadow)
};

// An arena of the game: arenas/NAME/NAME.scene.
struct ArenaDescription {
    std::string model;
    std::string standsLight;                   // the texture that lights the stands, and through them their spectators
    std::map<std::string, ArenaLight> lights;  // "match", which each has, "hub" and others

    FIELDS(model, standsLight, lights)

    void OnLoaded() const;
};

}  // namespace Utils
