#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <new>
#include <utility>
#include <vector>

namespace Ecs {

// One of the flags by which a world knows at a glance what there is to do. Without a world's memory it is
// always up.
class Signal {
public:
    void Raise() const { *word |= mask; }
    void Lower() const { *word &= ~mask; }
    bool IsUp() const { return (*word & mask) == mask; }

    // Up when both are, as far as they lie side by side.
    Signal And(Signal other) const {
        if (other.mask == 0) return *this;
        return word == other.word ? Signal(word, mask | other.mask) : other;
    }

    Signal() = default;
    Signal(uint64_t* word, uint64_t mask) : word(word), mask(mask) {}

private:
    static inline uint64_t nothing = 0;

    uint64_t* word = &nothing;
    uint64_t mask = 0;
};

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

    // A lowered one. When there are no more, one that is always up.
    Signal MakeSignal();

    // Has the processor fetch all of it in one go, which takes it a fraction of the time that a step needs
    // for piece by piece. Only worth it among so many worlds that each finds the caches full of others.
    void Prefetch() const;

    size_t Size() const;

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
    struct Piece {
        std::unique_ptr<std::byte[]> bytes;
        size_t size;
    };

    void* AllocatePiece(size_t size);

    std::byte* next = nullptr;
    size_t left = 0;
    std::array<uint64_t, 16> signals{};
    size_t usedSignals = 0;
    std::vector<Piece> pieces;

    static inline thread_local WorldMemory* current = nullptr;
};

}  // namespace Ecs
