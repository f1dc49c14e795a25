#include "net/replay/ReplayInput.h"

#include "net/messages/InputComponents.h"

namespace Gameplay {

template <class Component>
ReplayInput ReplayInput::Create(int32_t tick, InputMessageType type, const Component& component) {
    Platform::NetworkWriter writer;
    WriteInputComponent(writer, component);
    return {tick, type, std::vector<uint8_t>(writer.Bytes().begin(), writer.Bytes().end())};
}

template <class Component>
std::optional<Component> ReplayInput::DeserializeMessage() const {
    Platform::NetworkReader reader(data ? std::span<const uint8_t>(*data) : std::span<const uint8_t>());
    return ReadInputComponent<Component>(reader);
}

#define INPUT_COMPONENT(Component)                                                         \
    template ReplayInput ReplayInput::Create(int32_t, InputMessageType, const Component&); \
    template std::optional<Component> ReplayInput::DeserializeMessage() const;

INPUT_COMPONENT(ECSEmojiInputComponent)
INPUT_COMPONENT(ECSForfeitInputComponent)
INPUT_COMPONENT(ECSStrokeInputComponent)
INPUT_COMPONENT(ECSMoveInputComponent)
INPUT_COMPONENT(ECSThrowInputComponent)
INPUT_COMPONENT(ECSReceiveBallInputComponent)
INPUT_COMPONENT(ECSTimeToOpponentStrikeInputComponent)
INPUT_COMPONENT(ECSNoStrokeInputComponent)

}  // namespace Gameplay
