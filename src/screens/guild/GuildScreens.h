#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Marrowvale::UI {
class ViewController;
}
namespace Metagame {
struct GuildData;
}

// Screens for guilds, which are called clubs in the texts for players.
namespace Marrowvale {

class IUIWalletViewController;
class UIMainHubViewController;
class UIViewControllerFactory;

// A guild's data, shared by all screens that show it. The popups below store their changes in it.
using SharedGuild = std::shared_ptr<Metagame::GuildData>;

// Shows a guild and its members.
struct GuildInfoRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    SharedGuild guild = {};  // null for the player's own guild
    std::function<void()> onDismissed = {};
};

// Returns the default data for a guild that the player is about to create.
SharedGuild NewGuild();

// Lets the player create a guild, or edit their own.
struct GuildCreateRequest {
    using Screen = UI::ViewController;
    IUIWalletViewController& wallet;
    SharedGuild guild = NewGuild();  // keeps the player's input if they don't create the guild yet
    std::function<void(bool hasChanged)> onDismissed = {};
};

struct EmojiSelectRequest {
    using Screen = UI::ViewController;
    std::function<void(const std::string& emojiId)> onChosen = {};
};

struct GuildLogoSelectRequest {
    using Screen = UI::ViewController;
    std::string logo;  // the current logo, such as "tiger@green"
    std::function<void(const std::string& logo)> onChosen = {};
};

void AddGuildScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
