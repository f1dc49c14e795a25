#pragma once

#include <filesystem>
#include <string>

#include "platform/loop/Engine.h"

namespace App {

// If the player starts the game a second time, shows the window that is already open. The two programs communicate
// through a file in the device's folder: the second program writes it, and the first one renames it to reply.
class OpenWindow {
public:
    explicit OpenWindow(const Platform::Application& application);

    // Call asks the open window to come to the front and open the link, if there is one. Returns Unseen if the window
    // couldn't come to the front, which some desktops don't allow, and Gone if the game has just been closed.
    enum class Reply { Seen, Unseen, Gone };
    Reply Call(const std::string& link) const;
    // Replies to the calls of programs that are started later, until the subscription ends.
    [[nodiscard]] Platform::Subscription Answer(Platform::Engine& engine) const;
    // Ends the program without any cleanup if the player's files from another computer have been copied over the ones
    // here. Otherwise the game would overwrite them as it closes.
    static void EndIfReplaced(Platform::Engine& engine);

private:
    const std::filesystem::path call, seen, unseen;
};

}  // namespace App
