#include "gameplay/sync/state/EntityNetworkSerializer.h"

#include "gameplay/sync/state/SyncedComponentTable.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

namespace Gameplay::EntityNetworkSerializer {

namespace {

using Ecs::ComponentMask;

int IndexIn(const GameEntity&, const SyncedComponent& component) { return component.game; }
int IndexIn(const HistoryEntity&, const SyncedComponent& component) { return component.history; }
int IndexIn(const RemoteStateEntity&, const SyncedComponent& component) { return component.remoteState; }

// Returns the set of synced components that the entity has. The set contains their indices in the RemoteState context,
// which also identify the components in messages.
template <class Entity>
ComponentMask HeldIndices(const Entity& entity) {
    ComponentMask held;
    for (const SyncedComponent& component : SyncedComponents()) {
        if (entity.HasComponent(IndexIn(entity, component))) held.Set(component.remoteState);
    }
    return held;
}

ComponentMask Without(ComponentMask mask, const ComponentMask& removed) {
    for (size_t i = 0; i < mask.words.size(); ++i) mask.words[i] &= ~removed.words[i];
    return mask;
}

template <class Entity>
void Remove(Entity& entity, const ComponentMask& indices) {
    indices.ForEach([&](int index) { entity.RemoveComponent(IndexIn(entity, *FindSyncedComponent(index))); });
}

template <class Target, class Source>
void OverwriteState(Target& target, const Source& source) {
    const ComponentMask before = HeldIndices(target);
    const ComponentMask copied = HeldIndices(source);
    copied.ForEach([&](int index) {
        const SyncedComponent& component = *FindSyncedComponent(index);
        const int at = IndexIn(target, component);
        const auto copy = Target::Info().components[at].copy;
        if (!copy) return target.SetFlag(at, true);
        void* held = target.MakeComponent(at);
        copy(held, source.GetComponent(IndexIn(source, component)));
        target.ReplaceComponent(at, held);
    });
    Remove(target, Without(before, copied));
}

bool Agree(const HistoryEntity& entity, const RemoteStateEntity& remoteEntity, const SyncedComponent& component) {
    return component.agree(entity.GetComponent(component.history), remoteEntity.GetComponent(component.remoteState));
}

void SearchForExclusiveness(const char* nameA, const char* nameB, std::string& text, const ComponentMask& a,
                            const ComponentMask& b) {
    Without(a, b).ForEach([&](int index) {
        text += std::string(nameA) + " has " + FindSyncedComponent(index)->name + " but " + nameB + " doesn't.\n";
    });
}

void SearchForDivergents(std::string& text, const HistoryEntity& entity, const RemoteStateEntity& remoteEntity,
                         const ComponentMask& a, const ComponentMask& b) {
    a.ForEach([&](int index) {
        const SyncedComponent& component = *FindSyncedComponent(index);
        if (!b.Has(index) || Agree(entity, remoteEntity, component)) return;
        text += std::string(component.name) + "Component diverged:\nentity:remoteEntity\n";
        text += component.compareAsText(entity.GetComponent(component.history),
                                        remoteEntity.GetComponent(component.remoteState));
        text += '\n';
    });
}

}  // namespace

void Serialize(const GameEntity& entity, Platform::NetworkWriter& writer) {
    const ComponentMask held = HeldIndices(entity);
    int16_t count = 0;
    held.ForEach([&](int) { ++count; });
    writer.WriteInt16(count);
    held.ForEach([&](int index) {
        const SyncedComponent& component = *FindSyncedComponent(index);
        writer.WriteInt16(static_cast<int16_t>(index));
        component.write(writer, entity.GetComponent(component.game));
    });
}

void Deserialize(RemoteStateEntity& entity, Platform::NetworkReader& reader) {
    const ComponentMask before = HeldIndices(entity);
    ComponentMask seen;
    const int16_t count = reader.ReadInt16();
    for (int16_t i = 0; i < count; ++i) {
        const int16_t index = reader.ReadInt16();
        const SyncedComponent* component = FindSyncedComponent(index);
        if (!component) {
            throw Platform::WireError(
                "[EntityNetworkSerializer] Deserialize no found networkedIndex=" + std::to_string(index) + ", " +
                std::to_string(i) + " / " + std::to_string(count) + ".");
        }
        seen.Set(index);
        component->read(reader, entity, index);
    }
    // Remove the components that weren't sent. Flags that were sent as false have already been removed.
    Remove(entity, Without(before, seen));
}

void Overwrite(GameEntity& target, const RemoteStateEntity& source) { OverwriteState(target, source); }
void Overwrite(HistoryEntity& target, const GameEntity& source) { OverwriteState(target, source); }

bool Divergents(const HistoryEntity& entity, const RemoteStateEntity& remoteEntity) {
    const ComponentMask held = HeldIndices(entity);
    if (held != HeldIndices(remoteEntity)) return true;
    bool diverged = false;
    held.ForEach([&](int index) { diverged = diverged || !Agree(entity, remoteEntity, *FindSyncedComponent(index)); });
    return diverged;
}

std::string LogDiscrepancies(const HistoryEntity& entity, const RemoteStateEntity& remoteEntity) {
    const ComponentMask client = HeldIndices(entity);
    const ComponentMask server = HeldIndices(remoteEntity);
    std::string text;
    SearchForExclusiveness("Client", "Server", text, client, server);
    SearchForExclusiveness("Server", "Client", text, server, client);
    SearchForDivergents(text, entity, remoteEntity, client, server);
    return text;
}

}  // namespace Gameplay::EntityNetworkSerializer
