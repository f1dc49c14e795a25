/*
 * Shrinks the source through a chain of ever smaller pictures, then draws back up the chain; the
 * result keeps the size of the first, already reduced picture.
 */
#include "scene/effects/HalvingEffect.h"

HalvingEffect::Picture HalvingEffect::Blur(const Picture& source, const Passes& passes) {
    // With blurLevels 4, skipping gives 1/4 to 1/32 in four steps; otherwise 1/2 to 1/32 in five.
    const int levels = std::max(blurLevels + (skipHalfResolution ? 0 : 1), 1), skipped = skipHalfResolution ? 1 : 0;
    const auto half = [&](int length, int level) { return length >> (level + skipped); };
    std::vector<Picture> pictures;
    for (int level = 1; level <= levels; ++level) {
        const bool isFirst = level == 1;
        pictures.push_back(Draw(isFirst ? source : pictures.back(), half(source->Width(), level),
                                half(source->Height(), level), isFirst ? passes.first : passes.down));
    }
    for (; pictures.size() > 1; pictures.pop_back()) {
        Draw(pictures.back(), pictures[pictures.size() - 2].get(), passes.up);
    }
    return pictures.front();
}
