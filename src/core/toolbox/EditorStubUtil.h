#pragma once

#include <stdexcept>

#include "platform/scene/Ref.h"

namespace Utils::EditorStubUtil {

// Tools mark changed objects with it. There are none in the game.
[[noreturn]] inline void SetDirty(const Platform::Tracked&) {
    throw std::logic_error("SetDirty must not be called outside of the editor: you are doing something wrong");
}

}  // namespace Utils::EditorStubUtil
