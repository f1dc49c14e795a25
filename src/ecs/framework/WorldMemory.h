#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <new>
#include <utility>
#include <vector>

namespace Ecs {

// One of the flags by which a world knows at a glance what there is to do. The first of each memory is always up, and
// stands for all that are not watched.
struct Signal {
    static constexpr uint16_t Always = 0;

    void Raise() const { words[number / 64] |= uint64_t{1} << (number % 64); }
    void Lower() const {
        if (number != Always) words[number / 64] &= ~(uint64_t{1} << (number % 64));
    }
    static bool IsUp(const uint64_t* words, uint16_t number) { return words[number / 64] >> (number % 64) & 1; }
    bool IsUp() const { return IsUp(words, number); }
    bool IsWatched() const { return number != Always; }

    static inline uint64_t onlyAlways = 1;

    uint64_t* words = &onlyAlways;  // of the whole memory
    uint16_t number = Always;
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

    // A lowered one. When there are no more, the one that is always up.
    Signal MakeSignal();

    // Whether entities were destroyed, whose objects wait for their next use.
    void NoteDestroyed() { hasDestroyed = true; }
    bool TakeDestroyed() { return std::exchange(hasDestroyed, false); }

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
    std::array<uint64_t, 16> signals{1};
    uint16_t usedSignals = 1;
    bool hasDestroyed = false;
    std::vector<Piece> pieces;

    static inline thread_local WorldMemory* current = nullptr;
};

}  // namespace Ecs
