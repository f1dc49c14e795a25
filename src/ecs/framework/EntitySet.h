#pragma once

#include <algorithm>
#include <cstddef>
#include <iterator>
#include <memory>
#include <utility>
#include <vector>

namespace Ecs {

class EntityBase;

// A live set of entities in the order in which they came. Walking it, or keeping its Snapshot, is safe while
// the set changes: the first change after that goes to a copy. The copies are kept and used again.
class EntitySetBase {
    struct Buffer {
        std::vector<EntityBase*> entities;
        int users = 0;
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

        size_t Size() const { return buffer->entities.size(); }
        bool Empty() const { return buffer->entities.empty(); }

    protected:
        friend class EntitySetBase;
        explicit SnapshotBase(Buffer* buffer) : buffer(buffer) { ++buffer->users; }
        EntityBase* const* Data() const { return buffer->entities.data(); }
        Buffer* buffer;
    };

    EntitySetBase() = default;
    EntitySetBase(const EntitySetBase&) = delete;
    virtual ~EntitySetBase() = default;

    size_t Size() const { return current->entities.size(); }
    bool Empty() const { return current->entities.empty(); }
    bool Contains(const EntityBase* entity) const {
        return std::find(current->entities.begin(), current->entities.end(), entity) != current->entities.end();
    }

    // In the order in which they came. The callback must not change the set.
    template <class Callback>
    void ForEach(Callback callback) const {
        for (EntityBase* entity : current->entities) callback(entity);
    }

    void Add(EntityBase* entity) { Writable().push_back(entity); }
    // Whether the entity was there.
    bool Remove(EntityBase* entity);
    void Clear() {
        if (!Empty()) Writable().clear();
    }

protected:
    SnapshotBase Take() const { return SnapshotBase(current); }
    EntityBase* const* Data() const { return current->entities.data(); }
    EntityBase* GetSingle() const;

private:
    std::vector<EntityBase*>& Writable();

    std::vector<std::unique_ptr<Buffer>> buffers = MakeFirst();
    Buffer* current = buffers.front().get();

    static std::vector<std::unique_ptr<Buffer>> MakeFirst() {
        std::vector<std::unique_ptr<Buffer>> first;
        first.push_back(std::make_unique<Buffer>());
        return first;
    }
};

// The typed face of a set.
template <class Entity>
class EntitySet : public EntitySetBase {
public:
    class Snapshot : public SnapshotBase {
    public:
        explicit Snapshot(SnapshotBase base) : SnapshotBase(std::move(base)) {}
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

    // What the set holds now, unmoved by later changes.
    Snapshot GetEntities() const { return Snapshot(Take()); }

    // Walks a snapshot.
    class Iterator {
    public:
        explicit Iterator(Snapshot walked) : snapshot(std::move(walked)) {}
        Entity* operator*() const { return snapshot[index]; }
        Iterator& operator++() {
            ++index;
            return *this;
        }
        friend bool operator==(const Iterator& a, std::default_sentinel_t) { return a.index == a.snapshot.Size(); }

    private:
        Snapshot snapshot;
        size_t index = 0;
    };
    Iterator begin() const { return Iterator(GetEntities()); }
    std::default_sentinel_t end() const { return {}; }

    Entity* operator[](size_t index) const { return static_cast<Entity*>(Data()[index]); }
    // The only entity; an error when there are none or several.
    Entity* SingleEntity() const { return static_cast<Entity*>(GetSingle()); }
};

}  // namespace Ecs
