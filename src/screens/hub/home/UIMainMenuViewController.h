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
    Platform::Ref<Platform::SceneObject> mailTip;
    Platform::Ref<Platform::Text> mailTipLabel;
    Platform::Ref<UIOfferButtonScrollerWindow> promotions;
    Platform::Ref<Platform::Button> freeCoinsButton, freeStringsButton;
    std::vector<Platform::Ref<Platform::SceneObject>> hideTillAfter1stMatch;
    Platform::Ref<Platform::SceneObject> downloadingPanel;  // before the player

    static constexpr const char* OfferButtonCycle = "offer";
    // In place of the one that has this key.
    void RegisterButtonAnimationCycle(const std::string& key, UIMainMenuButtonCycle cycle) {
        buttonsCycles.insert_or_assign(key, std::move(cycle));
    }
    void UnregisterOfferButtonAnimationCycle() { buttonsCycles.erase(OfferButtonCycle); }

    void OnFrame() override { UpdateButtonsCycles(); }

    FIELDS(player, playButton, cantPlayButton, playLabel, playerName, leagueView, txtLeagueName, leagueImage,
           friendView, mail, loginPass, history, mailTip, mailTipLabel, promotions, freeCoinsButton, freeStringsButton,
           hideTillAfter1stMatch, downloadingPanel)

private:
    void UpdateButtonsCycles();

    std::map<std::string, UIMainMenuButtonCycle> buttonsCycles;
};

// The hub's first page, and the way to the court: a tap on play asks whether the player may enter his best tour, opens
// its arena and looks for an opponent.
class UIMainMenuViewController final : public UI::UITabBarItemViewController<UIMainMenuView> {
public:
    UIMainMenuViewController(UIMainMenuView& view, UIViewControllerFactory& screens,
                             const HubPageRequest<HubTab::Home>& request);

    void Present() override;
    void Dismiss() override;
    void Back() override;
    // The way to court.
    void Play();

private:
    void SetupWays();
    // Nobody goes to court while he pays for something.
    void RefreshIapStatus(bool isWaiting);
    void TellOfPurchase();
    void TellOfStrings();
    void Arrive();
    // Until it is there, he is seen in his everyday clothes.
    void ShowHowFarOutfitHasCome();
    void PresentWhatIsDue();
    void Enter(const Metagame::UITourInfoHolder& tour);
    // With a string that he has: one that is used up is replaced.
    void ShowMatchmaking(const Metagame::UITourInfoHolder& tour);
    void PresentMatchmaking(const Metagame::UITourInfoHolder& tour, const std::string& replacedString);
    // Whoever has no tour yet trains.
    void PlayPractice(const Metagame::UITourInfoHolder& practice);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    HomeOffers offers;
    const std::unique_ptr<Metagame::ShopClient> shop;
    Platform::CoroutineUtil routines;
    const std::unique_ptr<Monitoring::IGameMonitor> monitor;
    std::vector<Platform::Subscription> observations;
    Platform::RoutineHandle arrival;
    std::string wornSkin;  // that the sign is for
    Platform::Ref<UILoaderView> outfitOnItsWay;
    bool isLoaded = false;  // was shown before
};

}  // namespace Marrowvale
