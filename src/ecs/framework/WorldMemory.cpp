#include "ecs/framework/WorldMemory.h"

#include <sys/mman.h>

#include <mutex>

namespace Ecs {

namespace {

// AddressSanitizer only detects errors if each object has its own allocation, so don't put several objects into one
// piece.
#ifdef __SANITIZE_ADDRESS__
constexpr size_t PieceSize = 0;
#else
constexpr size_t PieceSize = 4096;
#endif

// Keeps the pieces of memory that no match world is using, and gives them to new match worlds. The pieces are cut from
// huge pages, because normal pages would cause many TLB misses with thousands of matches.
class SparePieces {
public:
    std::byte* Take() {
        const std::lock_guard lock(mutex);
        if (pieces.empty()) AddPage();
        std::byte* piece = pieces.back();
        pieces.pop_back();
        return piece;
    }
    void GiveBack(std::byte* piece) {
        const std::lock_guard lock(mutex);
        pieces.push_back(piece);
    }

private:
    static constexpr size_t PageSize = 2 << 20;

    void AddPage() {
        auto* page = static_cast<std::byte*>(::operator new(PageSize, std::align_val_t(PageSize)));
        madvise(page, PageSize, MADV_HUGEPAGE);  // this only makes memory access faster, so ignore errors
        for (size_t end = PageSize; end > 0; end -= PieceSize) pieces.push_back(page + end - PieceSize);
    }

    std::mutex mutex;
    std::vector<std::byte*> pieces;
};

// This object is never destroyed, because match worlds can be destroyed even later than static objects.
SparePieces& Spare() {
    static auto& spare = *new SparePieces;
    return spare;
}

}  // namespace

void WorldMemory::GiveBack::operator()(std::byte* piece) const {
    if (isSpare) {
        Spare().GiveBack(piece);
    } else {
        delete[] piece;
    }
}

void* WorldMemory::AllocatePiece(size_t size) {
    // Give a large object its own allocation, and keep filling the current piece afterwards.
    if (size >= PieceSize) return pieces.emplace_back(new std::byte[size], GiveBack{false}).get();
    std::byte* piece = pieces.emplace_back(Spare().Take(), GiveBack{true}).get();
    next = piece + size;
    left = PieceSize - size;
    return piece;
}

}  // namespace Ecs
