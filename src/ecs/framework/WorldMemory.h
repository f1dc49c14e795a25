#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <new>
#include <utility>
#include <vector>

#include "ecs/framework/Signals.h"

namespace Ecs {

// The memory of one match world: a few large pieces, filled one after the other and given back together. What
// a step touches lies side by side, and the worlds of a process do not mix.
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
    // Its owner ends the object before the memory goes.
    template <class T, class... Args>
    T* Make(Args&&... args) {
        return new (Allocate(sizeof(T), alignof(T))) T(std::forward<Args>(args)...);
    }

    Signal MakeSignal() { return signals.MakeSignal(); }

    // Whether entities were destroyed, whose objects wait for their next use.
    void NoteDestroyed() { hasDestroyed = true; }
    bool TakeDestroyed() { return std::exchange(hasDestroyed, false); }

    // While it lives, systems are made in this memory.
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
        bool isSpare;  // for the next worlds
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
