#pragma once

#include <optional>
#include <type_traits>

#include "ecs/generated/components/input.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

// Serializes input components for messages and replays. An input component is an action of a player, such as a stroke.
// Its fields follow a flag that says whether the component is present. Emojis have no flag.

namespace Gameplay {

template <class Component>
void WriteInputComponent(Platform::NetworkWriter& writer, const Component& component) {
    if constexpr (!std::is_same_v<Component, ECSEmojiInputComponent>) writer.WriteBool(true);
    component.Serialize(writer);
}

// Returns nullopt if the component isn't present. Throws a WireError if the data is too short.
template <class Component>
std::optional<Component> ReadInputComponent(Platform::NetworkReader& reader) {
    if constexpr (!std::is_same_v<Component, ECSEmojiInputComponent>) {
        if (!reader.ReadBool()) return std::nullopt;
    }
    Component component;
    component.Deserialize(reader);
    return component;
}

}  // namespace Gameplay
