#pragma once

#include <cmath>
#include <string>

#include "platform/math/Vector3.h"

namespace Gameplay {

// Returns true if the input's values are valid, so that a match can be simulated with them. Inputs from clients and
// files must be checked.
template <class Component>
bool HasSoundValues(const Component& component) {
    // Limit the length of emoji ids, because they're part of every state that is sent and of the replay.
    constexpr size_t MaxEmojiBytes = 128;
    bool sound = true;
    Component::Describe(component, [&]<class Field>(const char*, const Field& field) {
        if constexpr (std::is_same_v<Field, float>) sound = sound && std::isfinite(field);
        if constexpr (std::is_same_v<Field, Platform::Vector3>) sound = sound && field.IsFinite();
        if constexpr (std::is_same_v<Field, std::string>) sound = sound && field.size() <= MaxEmojiBytes;
    });
    return sound;
}

}  // namespace Gameplay
