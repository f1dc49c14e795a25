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

// Players read "club", where the back-end says guild.
namespace Marrowvale {

class IUIWalletViewController;
class UIMainHubViewController;
class UIViewControllerFactory;

// A guild is shared with whoever shows it: what becomes of it in these popups is written into it.
using SharedGuild = std::shared_ptr<Metagame::GuildData>;

// A guild and its members.
struct GuildInfoRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    SharedGuild guild = {};  // none: the player's own
    std::function<void()> onDismissed = {};
};

// One that nobody has founded yet, as it is proposed to him who may.
SharedGuild NewGuild();

// Founds a guild, or changes the player's own.
struct GuildCreateRequest {
    using Screen = UI::ViewController;
    IUIWalletViewController& wallet;
    SharedGuild guild = NewGuild();  // a new one keeps what he writes of it, until he founds it
    std::function<void(bool hasChanged)> onDismissed = {};
};

struct EmojiSelectRequest {
    using Screen = UI::ViewController;
    std::function<void(const std::string& emojiId)> onChosen = {};
};

struct GuildLogoSelectRequest {
    using Screen = UI::ViewController;
    std::string logo;  // the one until now: "tiger@green"
    std::function<void(const std::string& logo)> onChosen = {};
};

void AddGuildScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
