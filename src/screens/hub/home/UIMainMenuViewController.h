#pragma once

#include <map>

#include "metagame/clients/shop/ShopClient.h"
#include "modules/monitoring/IGameMonitor.h"
#include "platform/data/Fields.h"
#include "platform/loop/CoroutineUtil.h"
#include "screens/hub/HubTabs.h"
#include "screens/hub/home/HomeOffers.h"
#include "screens/hub/home/UIMainMenuButtonCycle.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/RegularView.h"

namespace Metagame {
struct UITourInfoHolder;
}

namespace Marrowvale {

class UILoaderView;
class UIMainHubViewController;
class UIViewControllerFactory;

class UIMainMenuView final : public UI::RegularView {
public:
    Platform::Ref<Platform::Button> playButton, cantPlayButton, leagueView, player;
    Platform::Ref<Platform::Text> playLabel, playerName, txtLeagueName;
    Platform::Ref<Platform::Picture> leagueImage;
    Platform::Ref<Platform::Button> friendView, mail, loginPass, history;
    Platform::Ref<Platform::SceneObject> mailTip, giftTip;
    Platform::Ref<Platform::Text> mailTipLabel;
    Platform::Ref<UIOfferButtonScrollerWindow> promotions;
    Platform::Ref<Platform::Button> freeCoinsButton, freeStringsButton;
    std::vector<Platform::Ref<Platform::SceneObject>> hideTillAfter1stMatch;
    Platform::Ref<Platform::SceneObject> downloadingPanel;  // in front of the character

    static constexpr const char* OfferButtonCycle = "offer";
    // Adds an animation cycle for a button. Replaces the cycle with the same key, if there is one.
    void RegisterButtonAnimationCycle(const std::string& key, UIMainMenuButtonCycle cycle) {
        buttonsCycles.insert_or_assign(key, std::move(cycle));
    }
    void UnregisterOfferButtonAnimationCycle() { buttonsCycles.erase(OfferButtonCycle); }

    Platform::Event<> Updated;  // raised every frame
    void OnFrame() override {
        UpdateButtonsCycles();
        Updated();
    }

    FIELDS(player, playButton, cantPlayButton, playLabel, playerName, leagueView, txtLeagueName, leagueImage,
           friendView, mail, loginPass, history, mailTip, mailTipLabel, giftTip, promotions, freeCoinsButton,
           freeStringsButton, hideTillAfter1stMatch, downloadingPanel)

private:
    void UpdateButtonsCycles();

    std::map<std::string, UIMainMenuButtonCycle> buttonsCycles;
};

// The hub's home page, where players start a match. A tap on Play checks whether the player may enter their best arena,
// opens this arena and looks for an opponent.
class UIMainMenuViewController final : public UI::UITabBarItemViewController<UIMainMenuView> {
public:
    UIMainMenuViewController(UIMainMenuView& view, UIViewControllerFactory& screens,
                             const HubPageRequest<HubTab::Home>& request);

    void Present() override;
    void Dismiss() override;
    void Back() override;
    // Starts a match. Players who can't enter any arena yet go to the practice court instead.
    void Play();

private:
    void SetupButtons();
    // Replaces the play button with a faded one while a purchase is being processed, because the player can't start a
    // match then.
    void RefreshIapStatus(bool isWaiting);
    void TellOfPurchase();
    void ReportLowStrings();
    void Arrive();
    // Shows the progress of downloading the character's outfit. Until the download is complete, the character wears
    // everyday clothes.
    void ShowOutfitDownload();
    void PresentWhatIsDue();
    void Enter(const Metagame::UITourInfoHolder& tour);
    // Looks for an opponent. If the player's racket string is used up, another string replaces it first.
    void ShowMatchmaking(const Metagame::UITourInfoHolder& tour);
    void PresentMatchmaking(const Metagame::UITourInfoHolder& tour, const std::string& replacedString);
    // Opens the practice court, for players who can't enter any arena yet.
    void PlayPractice(const Metagame::UITourInfoHolder& practice);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    HomeOffers offers;
    const std::unique_ptr<Metagame::ShopClient> shop;
    Platform::CoroutineUtil routines;
    const std::unique_ptr<Monitoring::IGameMonitor> monitor;
    std::vector<Platform::Subscription> observations;
    Platform::RoutineHandle arrival;
    std::string wornSkin;  // the skin whose download progress is shown
    Platform::Ref<UILoaderView> outfitOnItsWay;
    bool isLoaded = false;  // whether this page has been shown before
};

}  // namespace Marrowvale
