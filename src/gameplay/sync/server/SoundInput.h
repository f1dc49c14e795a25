#pragma once

#include <cmath>
#include <string>

#include "platform/math/Vector3.h"

namespace Gameplay {

// Returns whether a match can be simulated with an input's values. Must be checked for inputs that come from outside.
template <class Component>
bool HasSoundValues(const Component& component) {
    // Emoji ids are limited because they're part of every state push and of the replay.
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
