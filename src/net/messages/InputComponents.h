#pragma once

#include <optional>
#include <type_traits>

#include "ecs/generated/components/input.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

// Input components as input records and replays carry them: a presence flag, then the fields. Only the emoji has
// no flag.

namespace Gameplay {

template <class Component>
void WriteInputComponent(Platform::NetworkWriter& writer, const Component& component) {
    if constexpr (!std::is_same_v<Component, ECSEmojiInputComponent>) writer.WriteBool(true);
    component.Serialize(writer);
}

// Nothing when the flag says so. Throws a WireError when the bytes end too early.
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
