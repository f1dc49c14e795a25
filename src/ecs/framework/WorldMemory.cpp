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
    return {signals.data(), usedSignals == signals.size() * 64 ? Signal::Always : usedSignals++};
}

size_t WorldMemory::Size() const {
    size_t size = 0;
    for (const Piece& piece : pieces) size += piece.size;
    return size;
}

}  // namespace Ecs
