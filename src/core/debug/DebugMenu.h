#pragma once

#include <functional>
#include <map>
#include <string>

#include "core/tasks/Singleton.h"

namespace Marrowvale {

// Where any room may register what it wants drawn or pressed while the game is developed. The game itself shows none
// of it, so this remembers nothing.
class DebugMenu : public AutoCreateManager<DebugMenu> {
public:
    using DrawAction = std::function<void()>;
    using Buttons = std::map<std::string, std::function<void()>>;

    static void RegisterDebugLayout(const std::string& /*group*/, const DrawAction&) {}
    static void RegisterDebugLayout(const std::string& /*group*/, int32_t /*index*/, const DrawAction&) {}
    static void UnregisterDebugLayout(const std::string& /*group*/) {}
    static void RegisterDebugButton(const std::string& /*group*/, const Buttons&, int32_t /*columns*/) {}
    static void UnregisterDebugButton(const std::string& /*group*/) {}
    static void Show() {}
    static void Hide() {}
    static void ToogleFSP() {}
};

}  // namespace Marrowvale
