#pragma once

#include <memory>

#include "ui/widgets/UIBackdropInputBlock.h"

// Blocks all touches until the last copy of the returned pointer has been destroyed.
[[nodiscard]] inline std::shared_ptr<const void> BlockTouches(Platform::Engine& engine) {
    const auto end = [block = Platform::Ref<UIBackdropInputBlock>(&UIBackdropInputBlock::Create(engine))](const void*) {
        if (block) block->Destroy();
    };
    return {nullptr, end};
}
