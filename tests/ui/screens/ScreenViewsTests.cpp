#include <gmock/gmock.h>

#include "platform/stage/Stage.h"
#include "ui/framework/views/Framework.h"
#include "ui/screens/bullseye/UIBullseyeInGamePopupViewController.h"
#include "ui/screens/bullseye/UIBullseyeSetupViewController.h"
#include "ui/screens/download/UIRemoteDownloadPopupViewController.h"
#include "ui/screens/events/UIBullseyeMainMenuViewController.h"
#include "ui/screens/events/UIEventsViewController.h"
#include "ui/screens/home/UIPromotionActivityIconViewController.h"
#include "ui/screens/league/UILeagueDivisionsViewController.h"
#include "ui/screens/league/UILeagueHubViewController.h"
#include "ui/screens/league/UILeagueRankingViewController.h"
#include "ui/screens/league/UILeagueTransitionViewController.h"
#include "ui/screens/league/UIRankingSkipViewCell.h"
#include "ui/screens/league/UIRankingViewController.h"
#include "ui/screens/match/UIEndMatchViewController.h"
#include "ui/screens/match/UIEndReplayMatchViewController.h"
#include "ui/screens/match/UILostBattleAdViewController.h"
#include "ui/screens/matchmaking/UIMatchmakingView.h"
#include "ui/screens/player/UIChangePlayerNameViewController.h"
#include "ui/screens/player/UICharacterSelectTutorialViewController.h"
#include "ui/screens/strings/UIOutOfStringsPopupViewController.h"
#include "ui/screens/wallet/UIBuyCoinsPopUpViewController.h"
#include "ui/screens/wallet/UIGemsPromotionViewController.h"

using namespace Marrowvale;

namespace {

class ScreenViewsTest : public testing::Test {
protected:
    ScreenViewsTest() {
        Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
        UI::Framework::Of(engine)
            .Views()
            .types.Add<UIBullseyeInGamePopupGoal, UIBullseyeMainMenuCell, UIBullseyeMainMenuPrize, UIBullseyePrize,
                       UICharacterSelectCell, UIEndMatchSideView, UILeagueDivisionCellView, UILeagueDivisionsScrollView, UILeagueRankingScrollView, UILeagueRankingViewCell,
                       UIMatchmakingConsumableCardView, UIMatchmakingEquipConsumableView, UIMatchingAttribute,
                       UIRankingSkipViewCell, UIProfileTooltipView, UIPanelCompareStatsView, UIShopGemsViewCell>();
    }
    template <class View>
    View& Make(const char* name) {
        return UI::Framework::Of(engine).CreateView<View>(name);
    }

    Platform::Engine engine{std::make_unique<Platform::ManualClock>()};
};

// Each template has what its view asks for.
TEST_F(ScreenViewsTest, SuitTheirTemplates) {
    Make<UILeagueHubView>("LeagueHubView");
    Make<UILeagueRankingView>("LeagueRankingView");
    Make<UIRankingView>("RankingView");
    Make<UIRemoteDownloadPopupView>("RemoteDownloadPopupView");
    Make<UIPromotionActivityIconView>("PromotionActivityIconPrefab");
    Make<UILeagueRankingPopupView>("LeagueRankingPopupView");
    Make<UILeagueDivisionsView>("LeagueDivisionsView");
    Make<UILeagueTransitionView>("LeagueTransitionView");
    Make<UIOutOfStringsPopupView>("OutOfStringsPopupView");
    Make<UIBuyCoinsPopUpView>("BuyCoinsPopUpView");
    Make<UIGemsPromotionView>("GemsPromotionView");
    Make<UIChangePlayerNameView>("ChangePlayerNameView");
    Make<UICharacterSelectTutorialView>("OnboardingCharacterSelect");
    Make<UILostBattleAdView>("LostBattleAdView");
    Make<UIEndMatchView>("EndMatchView");
    Make<UIEndReplayMatchView>("EndReplayMatchView");
    Make<UIBullseyeSetupView>("BullseyeSetupView");
    Make<UIBullseyeInGamePopupView>("BullseyeInGamePopupView");
    Make<UIMatchmakingView>("MatchmakingView");
    Make<UIEventsView>("EventsView");
    Make<UIBullseyeMainMenuView>("BullseyeMainMenuView");
}

TEST_F(ScreenViewsTest, LetNamesHaveLettersAndDigitsOnly) {
    auto& view = Make<UIChangePlayerNameView>("ChangePlayerNameView");
    view.Setup("Marta", 0);
    EXPECT_FALSE(view.confirmButton->IsInteractable()) << "she is called that already";
    view.nameInputField->SetText("Ab cd!");
    EXPECT_EQ(view.Name(), "Abcd");
    EXPECT_TRUE(view.confirmButton->IsInteractable());
    view.nameInputField->SetText("Ab");
    EXPECT_FALSE(view.confirmButton->IsInteractable());
    view.nameInputField->SetText("Abcdefghijklm");
    EXPECT_EQ(view.Name(), "Abcdefghij");
}

}  // namespace
