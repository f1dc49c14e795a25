#pragma once

#include <functional>
#include <map>
#include <string>

#include "core/tasks/Singleton.h"

namespace Marrowvale {

// Lets any code register debug drawings and buttons. The game has no menu that would show them, so all registrations
// are ignored.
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
