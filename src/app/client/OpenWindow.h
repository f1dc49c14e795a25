#pragma once

#include <filesystem>
#include <string>

#include "platform/loop/Engine.h"

namespace App {

// Who opens the game again, while it is open, gets the window that he has. The two programs speak by files in the
// device's folder: the second one calls, and the first one answers by another name of that file.
class OpenWindow {
public:
    explicit OpenWindow(const Platform::Application& application);

    // The second one: has the window open this address, if there is one. Not every desktop lets a program come to the
    // front, and the game may just have been closed.
    enum class Reply { Seen, Unseen, Gone };
    Reply Call(const std::string& link) const;
    // The first one: heeds such calls as long as the subscription is kept.
    [[nodiscard]] Platform::Subscription Answer(Platform::Engine& engine) const;
    // Ends the program without any cleanup if the player's files from another computer have been copied over the ones
    // here. Otherwise the game would overwrite them as it closes.
    static void EndIfReplaced(Platform::Engine& engine);

private:
    const std::filesystem::path call, seen, unseen;
};

}  // namespace App
