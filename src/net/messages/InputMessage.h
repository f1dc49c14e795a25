#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "net/messages/InputComponents.h"
#include "net/messages/InputMessageType.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// The inputs that a player has made in one tick. Each input is serialized as its type, the number of the rally, and the
// input component.
class InputMessage {
public:
    struct Record {
        InputMessageType type;
        int32_t rally;
        Platform::NetworkReader component;
    };

    std::vector<std::vector<uint8_t>> Inputs;

    template <class Component>
    static std::vector<uint8_t> Serialize(InputMessageType type, int32_t rally, const Component& component) {
        Platform::NetworkWriter writer;
        writer.WriteInt16(static_cast<int16_t>(type));
        writer.WriteInt32(rally);
        WriteInputComponent(writer, component);
        return {writer.Bytes().begin(), writer.Bytes().end()};
    }
    // The bytes of `record` must outlive the returned object, which reads the component from them.
    static Record Deserialize(std::span<const uint8_t> record) {
        Platform::NetworkReader reader(record);
        const auto type = static_cast<InputMessageType>(reader.ReadInt16());
        const int32_t rally = reader.ReadInt32();
        return {type, rally, reader};
    }

    FIELDS(Inputs)
};

}  // namespace Gameplay
