#pragma once

#include <map>
#include <string>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "stage/rendering/Light.h"

namespace Utils {

// The light of an arena in one part of the game. The three colours are multiplied by the strength.
struct ArenaLight {
    Platform::Vector3 direction;   // of the sunlight
    std::string sun, sky, ground;  // colours as #RRGGBB
    float strength = 1.0f;
    std::optional<std::string> shadow;  // colour of shadows and their strength in percent: "#404C9E/55"

    void ApplyTo(Platform::Light& light) const;

    FIELDS(direction, sun, sky, ground, strength, shadow)
};

// Describes an arena. Read from arenas/NAME/NAME.scene.
struct ArenaDescription {
    std::string model;
    std::string standsLight;                   // texture that lights the stands and their spectators
    std::map<std::string, ArenaLight> lights;  // by part of the game: "match", which is required, "hub" and others

    FIELDS(model, standsLight, lights)

    void OnLoaded() const;
};

}  // namespace Utils
