#include "ecs/framework/WorldMemory.h"

#include <sys/mman.h>

#include <mutex>

namespace Ecs {

namespace {

// The sanitizer watches over objects only when each has a piece of its own.
#ifdef __SANITIZE_ADDRESS__
constexpr size_t PieceSize = 0;
#else
constexpr size_t PieceSize = 4096;
#endif

// The unused pieces of all worlds. They come from the system in large pages: a server with thousands of matches would
// wait at each of them until the processor has found the small page of what it touches. What worlds gave back stays
// here for the next ones.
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
        madvise(page, PageSize, MADV_HUGEPAGE);  // without it the page only is slower
        for (size_t end = PageSize; end > 0; end -= PieceSize) pieces.push_back(page + end - PieceSize);
    }

    std::mutex mutex;
    std::vector<std::byte*> pieces;
};

// Never destroyed, as worlds may end after everything else.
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
    // What is larger than a piece stands alone, and the last one is filled on.
    if (size >= PieceSize) return pieces.emplace_back(new std::byte[size], GiveBack{false}).get();
    std::byte* piece = pieces.emplace_back(Spare().Take(), GiveBack{true}).get();
    next = piece + size;
    left = PieceSize - size;
    return piece;
}

}  // namespace Ecs
