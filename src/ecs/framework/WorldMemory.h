#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <new>
#include <utility>
#include <vector>

#include "ecs/framework/Signals.h"

namespace Ecs {

// The memory of one match world. It consists of a few large pieces, which are filled one after another and freed
// together. This keeps the data of a match world close together, and apart from the data of other worlds.
class WorldMemory {
public:
    WorldMemory() = default;
    WorldMemory(const WorldMemory&) = delete;

    void* Allocate(size_t size, size_t alignment) {
        const size_t gap = -reinterpret_cast<uintptr_t>(next) & (alignment - 1);
        if (gap + size > left) return AllocatePiece(size);
        std::byte* place = next + gap;
        next = place + size;
        left -= gap + size;
        return place;
    }
    // Creates an object in this memory. The caller must call its destructor before the memory is freed.
    template <class T, class... Args>
    T* Make(Args&&... args) {
        return new (Allocate(sizeof(T), alignof(T))) T(std::forward<Args>(args)...);
    }

    Signal MakeSignal() { return signals.MakeSignal(); }

    // NoteDestroyed remembers that an entity was destroyed. TakeDestroyed returns true if this has happened since the
    // last call of TakeDestroyed.
    void NoteDestroyed() { hasDestroyed = true; }
    bool TakeDestroyed() { return std::exchange(hasDestroyed, false); }

    // As long as a Scope exists, systems that the current thread creates are allocated in the Scope's memory.
    class [[nodiscard]] Scope {
    public:
        explicit Scope(WorldMemory& memory) : before(std::exchange(current, &memory)) {}
        Scope(const Scope&) = delete;
        ~Scope() { current = before; }

    private:
        WorldMemory* before;
    };
    static WorldMemory* Current() { return current; }

private:
    struct GiveBack {
        bool isSpare;  // whether other worlds can reuse the piece
        void operator()(std::byte* piece) const;
    };
    using Piece = std::unique_ptr<std::byte[], GiveBack>;

    void* AllocatePiece(size_t size);

    std::byte* next = nullptr;
    size_t left = 0;
    bool hasDestroyed = false;
    SignalBoard signals;
    std::vector<Piece> pieces;

    static inline thread_local WorldMemory* current = nullptr;
};

}  // namespace Ecs
