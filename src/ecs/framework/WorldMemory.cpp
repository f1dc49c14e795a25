#include "ecs/framework/WorldMemory.h"

#include <algorithm>

namespace Ecs {

namespace {

// The sanitizer watches over objects only when each has a piece of its own.
#ifdef __SANITIZE_ADDRESS__
constexpr size_t PieceSize = 0;
#else
constexpr size_t PieceSize = 4096;
#endif
constexpr size_t CacheLine = 64;

}  // namespace

void* WorldMemory::AllocatePiece(size_t size) {
    const size_t pieceSize = std::max(size, PieceSize);
    std::byte* piece =
        pieces.emplace_back(std::make_unique_for_overwrite<std::byte[]>(pieceSize), pieceSize).bytes.get();
    // What is larger than a piece stands alone, and the last one is filled on.
    if (size < PieceSize) {
        next = piece + size;
        left = pieceSize - size;
    }
    return piece;
}

Signal WorldMemory::MakeSignal() {
    if (usedSignals == signals.size() * 64) return {};
    const size_t number = usedSignals++;
    return {&signals[number / 64], uint64_t{1} << (number % 64)};
}

void WorldMemory::Prefetch() const {
    for (const Piece& piece : pieces) {
        const std::byte* end = piece.bytes.get() + piece.size;
        if (end == next + left) end = next;
        for (const std::byte* line = piece.bytes.get(); line < end; line += CacheLine)
            __builtin_prefetch(line);
    }
}

size_t WorldMemory::Size() const {
    size_t size = 0;
    for (const Piece& piece : pieces) size += piece.size;
    return size;
}

}  // namespace Ecs
