#pragma once

#include <cstddef>
#include <iterator>
#include <memory>
#include <utility>

#include "ecs/framework/SmallList.h"

namespace Ecs {

class EntityBase;

// A copy-on-write set that keeps entities in the order in which they were added. If the set changes while callers
// iterate over it or hold a snapshot, these callers keep the old version. The memory of old versions is reused.
class EntitySetBase {
protected:
    struct Buffer {
        SmallList<EntityBase*, 4> entities;
        int users = 0;
        std::unique_ptr<Buffer> spare;
    };

public:
    class SnapshotBase {
    public:
        SnapshotBase(const SnapshotBase& other) : buffer(other.buffer) { ++buffer->users; }
        SnapshotBase& operator=(SnapshotBase other) {
            std::swap(buffer, other.buffer);
            return *this;
        }
        ~SnapshotBase() { --buffer->users; }

        size_t Size() const { return buffer->entities.Size(); }
        bool Empty() const { return buffer->entities.Empty(); }

    protected:
        friend class EntitySetBase;
        explicit SnapshotBase(Buffer* buffer) : buffer(buffer) { ++buffer->users; }
        EntityBase* const* Data() const { return buffer->entities.begin(); }
        Buffer* buffer;
    };

    EntitySetBase() = default;
    EntitySetBase(const EntitySetBase&) = delete;

    size_t Size() const { return current->entities.Size(); }
    bool Empty() const { return current->entities.Empty(); }
    bool Contains(const EntityBase* entity) const {
        return current->entities.Contains(const_cast<EntityBase*>(entity));
    }

    // Calls the callback with each entity, in the order in which the entities were added. The callback must not change
    // the set.
    template <class Callback>
    void ForEach(Callback callback) const {
        for (EntityBase* entity : current->entities) callback(entity);
    }

    void Add(EntityBase* entity) { Writable().Add(entity); }
    // Removes the entity. Returns true if it was in the set.
    bool Remove(EntityBase* entity) { return Contains(entity) && Writable().Remove(entity); }
    void Clear() {
        if (!Empty()) Writable().Clear();
    }

protected:
    Buffer* Current() const { return current; }
    EntityBase* const* Data() const { return current->entities.begin(); }
    EntityBase* GetSingle() const {
        if (Size() != 1) ThrowNotSingle();
        return current->entities[0];
    }

private:
    SmallList<EntityBase*, 4>& Writable() {
        if (current->users != 0) TakeSpare();
        return current->entities;
    }
    void TakeSpare();
    [[noreturn]] void ThrowNotSingle() const;

    Buffer* current = &first;
    Buffer first;
};

// An EntitySetBase that returns entities with their actual type.
template <class Entity>
class EntitySet : public EntitySetBase {
public:
    class Snapshot : public SnapshotBase {
    public:
        explicit Snapshot(Buffer* taken) : SnapshotBase(taken) {}
        class Iterator {
        public:
            explicit Iterator(EntityBase* const* at) : at(at) {}
            Entity* operator*() const { return static_cast<Entity*>(*at); }
            Iterator& operator++() {
                ++at;
                return *this;
            }
            friend bool operator==(const Iterator&, const Iterator&) = default;

        private:
            EntityBase* const* at;
        };
        Iterator begin() const { return Iterator(Data()); }
        Iterator end() const { return Iterator(Data() + Size()); }
        Entity* operator[](size_t index) const { return static_cast<Entity*>(Data()[index]); }
    };

    // Returns a snapshot of the current entities. Later changes to the set don't affect it.
    Snapshot GetEntities() const { return Snapshot(Current()); }

    // Iterates over a snapshot, so the set is allowed to change during the loop.
    class Iterator : private SnapshotBase {
    public:
        explicit Iterator(Buffer* walked) : SnapshotBase(walked), at(Data()), last(Data() + Size()) {}
        Entity* operator*() const { return static_cast<Entity*>(*at); }
        Iterator& operator++() {
            ++at;
            return *this;
        }
        friend bool operator==(const Iterator& a, std::default_sentinel_t) { return a.at == a.last; }

    private:
        EntityBase* const* at;
        EntityBase* const* last;
    };
    Iterator begin() const { return Iterator(Current()); }
    std::default_sentinel_t end() const { return {}; }

    Entity* operator[](size_t index) const { return static_cast<Entity*>(Data()[index]); }
    // Returns the only entity in the set. Throws an EcsError if the set is empty or contains several entities.
    Entity* SingleEntity() const { return static_cast<Entity*>(GetSingle()); }
};

}  // namespace Ecs
