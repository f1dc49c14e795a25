#pragma once

#include <filesystem>
#include <string>

#include "platform/loop/Engine.h"

namespace App {

// If the player starts the game a second time, shows the window that is already open. The second program writes a file
// into the device's folder, and the program with the open window replies by renaming that file.
class OpenWindow {
public:
    explicit OpenWindow(const Platform::Application& application);

    // Asks the program with the open window to show that window and to open the link, which can be empty. Returns
    // Unseen if the desktop didn't let the window come to the front, or Gone if the game was closed in the meantime.
    enum class Reply { Seen, Unseen, Gone };
    Reply Call(const std::string& link) const;
    // Answers the calls of game processes that start later, for as long as the subscription exists.
    [[nodiscard]] Platform::Subscription Answer(Platform::Engine& engine) const;
    // Ends the program at once if the player has replaced the files on this device with their files from another
    // computer. Call this before the game saves its data on exit, because that would overwrite the new files.
    static void EndIfReplaced(Platform::Engine& engine);

private:
    const std::filesystem::path call, seen, unseen;
};

}  // namespace App
