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

// The screens for guilds. In the texts for players, guilds are called clubs.
namespace Marrowvale {

class IUIWalletViewController;
class UIMainHubViewController;
class UIViewControllerFactory;

// The data of a guild. All screens that show the guild share it, and the popups below store their changes in it.
using SharedGuild = std::shared_ptr<Metagame::GuildData>;

// Opens the popup that shows a guild and its members.
struct GuildInfoRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    SharedGuild guild = {};  // null for the player's own guild
    std::function<void()> onDismissed = {};
};

// Returns the default data for a guild that the player is about to create.
SharedGuild NewGuild();

// Opens the popup in which the player creates a guild, or edits their own.
struct GuildCreateRequest {
    using Screen = UI::ViewController;
    IUIWalletViewController& wallet;
    SharedGuild guild = NewGuild();  // keeps the player's input if they close the popup early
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
