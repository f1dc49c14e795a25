#pragma once

#include "metagame/clients/people/MetagameProfileClient.h"
#include "platform/data/Fields.h"
#include "screens/cards/widgets/UIDeckStatsView.h"
#include "screens/cards/widgets/UIDeckView.h"
#include "screens/people/profile/UIProfileStatsItemView.h"
#include "stage/ui/drawing/Picture.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

class UIViewControllerFactory;
class UIProfileHubViewController;

class UIProfileView final : public UI::RegularView {
public:
    Platform::Ref<Platform::SceneObject> profileContainer, loadingView;
    Platform::Ref<Platform::Picture> figure, profilePicture, flag, leagueIcon, guildBg, guildIcon;
    Platform::Ref<Platform::Text> name, playerID, trophies, league, guildName, currentCoins, totalCoinsEarned;
    Platform::Ref<Platform::Button> avatarButton, regionButton, editButton, panelPlayerID, reportButton;
    std::vector<Platform::Ref<UIProfileStatsItemView>> stats;
    Platform::Ref<UIDeckView> deckView;
    Platform::Ref<UIDeckStatsView> deckStats;
    Platform::Ref<Platform::Button> copyDeckButton;
    // The menu from which the user chooses which of their own teams to replace with this player's team.
    Platform::Ref<UIFxActionPlayer> copyDeckTooltip;
    std::vector<Platform::Ref<Platform::Button>> copyTeam;

    void ShowLoading(bool isLoading);
    void SetupStat(Game::UI::Profile::Source::PlayerStatType type, const std::string& value);
    // Opens or closes the menu for copying the team. The menu also closes when the user touches anything else.
    void ShowCopyToolTip(bool shown);

    void OnCreated() override;
    void OnFrame() override;

    FIELDS(profileContainer, loadingView, figure, profilePicture, flag, leagueIcon, guildBg, guildIcon, name, playerID,
           trophies, league, guildName, currentCoins, totalCoinsEarned, avatarButton, regionButton, editButton,
           panelPlayerID, reportButton, stats, deckView, deckStats, copyDeckButton, copyDeckTooltip, copyTeam)
};

// Shows a player's name, results and team. Users can change the name, picture and flag in their own profile, and copy
// the team of another player.
class UIProfileViewController final : public UI::UITabBarItemViewController<UIProfileView> {
public:
    // capLevel limits the levels of the team's cards, for example during an event. If it's below 1, there is no limit.
    UIProfileViewController(UIProfileView& view, UIViewControllerFactory& screens, UIProfileHubViewController& hub,
                            const std::string& publicId, int32_t capLevel = 0);

    // Requests the profile from the back-end when the page is shown for the first time.
    void Present() override;
    void Dismiss() override { ownChanges.End(); }

private:
    void SetupButtons();
    void Show(const Metagame::PlayerProfile& loaded);
    void ShowHeader();
    void SetupStats();
    void SetupDeck();
    void FollowOwnChanges();
    void UpdateFlagAndAvatar();
    void CopyDeck(int32_t deckIndex);
    void DeckItemSelected(Metagame::ItemType type);

    UIViewControllerFactory& screens;
    UIProfileHubViewController& hub;  // the screen that presents the popups of this page
    const std::string publicId;
    const int32_t capLevel;
    const bool isLocalPlayer;
    const std::unique_ptr<Metagame::MetagameProfileClient> client;
    std::optional<Metagame::PlayerProfile> profile;
    bool isAsked = false;
    Platform::Subscription ownChanges;
};

}  // namespace Marrowvale
