#pragma once

#include <memory>

#include "ui/widgets/UIBackdropInputBlock.h"

// Nothing can be touched for as long as somebody keeps a copy of what this returns.
[[nodiscard]] inline std::shared_ptr<const void> BlockTouches(Platform::Engine& engine) {
    const auto end = [block = Platform::Ref<UIBackdropInputBlock>(&UIBackdropInputBlock::Create(engine))](const void*) {
        if (block) block->Destroy();
    };
    return {nullptr, end};
}
