#include "screens/people/friends/UIFriendsRankingViewCell.h"

#include "core/util/NumberText.h"
#include "scene/art/PeopleArt.h"
#include "screens/UIViewControllerFactory.h"
#include "stage/ui/text/RichText.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

using Metagame::PlayerOnlineStatus;

namespace {

struct Look {
    const char* text;
    Platform::Color badge, ink;
};

Look LookOf(PlayerOnlineStatus status) {
    constexpr Platform::Color Green{0.184f, 0.749f, 0.486f}, DarkGreen{0.043f, 0.478f, 0.286f};
    constexpr Platform::Color Red{0.93f, 0.16f, 0.18f}, DarkRed{0.7f, 0.1f, 0.15f};
    constexpr Platform::Color Grey{0.502f, 0.549f, 0.627f};
    switch (status) {
        case PlayerOnlineStatus::Online: return {"online_status", Green, DarkGreen};
        case PlayerOnlineStatus::Playing: return {"playing_status", Red, DarkRed};
        case PlayerOnlineStatus::Finding: return {"searching_match_status", Red, DarkRed};
        case PlayerOnlineStatus::Offline: break;
    }
    return {"offline_status", Grey, Grey};
}

}  // namespace

void UIFriendsRankingViewCell::Setup(const UIViewControllerFactory& screens, const Metagame::UIRankingEntry& player,
                                     bool playEnabled, std::function<void()> clicked,
                                     std::function<void()> playClicked) {
    const PeopleArt& art = ServiceOf<PeopleArt>(GetEngine());
    art.ShowFace(*profilePicture, player.ProviderUserPicURL);
    regionFlag->SetSprite(art.Flag(player.RegionFlag));
    usernameLabel->SetText(Platform::RichText::Escape(player.Name));
    trophiesLabel->SetText(Utils::FormatNumber(static_cast<double>(player.Trophies), {0, 0, true}));
    const Look look = LookOf(player.OnlineStatus);
    statusBadge->SetColor(look.badge);
    statusText->SetText(screens.Say(look.text));
    statusText->SetColor(look.ink);
    playButton->SetInteractable(playEnabled);
    const bool isFree = player.OnlineStatus == PlayerOnlineStatus::Online && !player.DiffStack;
    UI::Framework::Of(GetEngine()).Views().Repaint(playButton->Object(), isFree ? "Button.green" : "Button.grey");
    playLabel->SetText(screens.Say(player.DiffStack ? "incompatible_version" : "play_with_button"));
    clicks.clear();
    clicks.push_back(visual->onClick.Add(std::move(clicked)));
    clicks.push_back(playButton->onClick.Add(std::move(playClicked)));
}

}  // namespace Marrowvale
