#include "gameplay/sync/state/EntitySerializer.h"

namespace Gameplay::EntitySerializer {

Platform::NetworkWriter SerializeEntity(const GameEntity& entity, int16_t messageType) {
    const std::vector<int> indices = GetSerializableComponentsIndices(entity);
    Platform::NetworkWriter writer;
    writer.WriteInt16(messageType);
    writer.WriteInt32(static_cast<int32_t>(indices.size()));
    for (const int index : indices) {
        writer.WriteInt32(index);
        GameEntity::Info().components[index].serialize(entity.GetComponent(index), writer);
    }
    return writer;
}

void DeserializeEntity(GameEntity& entity, Platform::NetworkReader& reader) {
    Ecs::ComponentMask unseen = entity.Held();
    for (int32_t left = reader.ReadInt32(); left > 0; --left) {
        const int32_t index = reader.ReadInt32();
        if (index < 0 || index >= GameComponentsLookup::TotalComponents ||
            !GameEntity::Info().components[index].deserialize) {
            throw Platform::WireError("No synchronized component has the number " + std::to_string(index));
        }
        if (!entity.HasComponent(index)) entity.AddComponent(index, entity.MakeComponent(index));
        GameEntity::Info().components[index].deserialize(entity.GetComponent(index), reader);
        unseen.Clear(index);
    }
    unseen.ForEach([&](int index) { entity.RemoveComponent(index); });
}

std::vector<int> GetSerializableComponentsIndices(const GameEntity& entity) {
    std::vector<int> indices;
    entity.Held().ForEach([&](int index) {
        if (GameEntity::Info().components[index].serialize) indices.push_back(index);
    });
    return indices;
}

}  // namespace Gameplay::EntitySerializer
