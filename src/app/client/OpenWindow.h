#pragma once

#include <filesystem>
#include <string>

#include "platform/loop/Engine.h"

namespace App {

// Shows the window that is already open if the player starts the game a second time. The second program writes a file
// into the device's folder. The program with the open window replies by renaming that file.
class OpenWindow {
public:
    explicit OpenWindow(const Platform::Application& application);

    // Call asks the program with the open window to show that window and to open the link, which can be empty. Call
    // returns Unseen if the window couldn't come to the front, because some desktops don't allow that. It returns Gone
    // if the game was closed in the meantime.
    enum class Reply { Seen, Unseen, Gone };
    Reply Call(const std::string& link) const;
    // Answers the calls of programs that are started later, until the subscription ends.
    [[nodiscard]] Platform::Subscription Answer(Platform::Engine& engine) const;
    // Call this before the game saves anything at its end. If the player has copied their files from another computer
    // over the ones on this device, ends the program at once, because the game would overwrite these files.
    static void EndIfReplaced(Platform::Engine& engine);

private:
    const std::filesystem::path call, seen, unseen;
};

}  // namespace App
