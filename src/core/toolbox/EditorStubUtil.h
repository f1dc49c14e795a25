#pragma once

#include <stdexcept>

#include "platform/scene/Ref.h"

namespace Utils::EditorStubUtil {

// Marks an object as changed in an editor. The game has no editor, so this always throws.
[[noreturn]] inline void SetDirty(const Platform::Tracked&) {
    throw std::logic_error("SetDirty must not be called outside of the editor: you are doing something wrong");
}

}  // namespace Utils::EditorStubUtil
