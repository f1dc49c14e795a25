#include <gmock/gmock.h>

#include "screens/account/UIChangePlayerNameViewController.h"
#include "screens/cards/UICardGalleryViewController.h"
#include "screens/cards/UIOutOfStringsPopupViewController.h"
#include "screens/cards/compare/UIComparePlayerViewController.h"
#include "screens/cards/compare/UIItemCompareViewController.h"
#include "screens/cards/popup/UIUpgradeCardViewController.h"
#include "screens/cards/popup/UIUpgradeItemViewController.h"
#include "screens/cards/strings/UIConsumableInfoViewController.h"
#include "screens/cards/widgets/CardWidgets.h"
#include "screens/download/UIRemoteDownloadPopupViewController.h"
#include "screens/events/UIEventsViewController.h"
#include "screens/events/bullseye/UIBullseyeFaqViewController.h"
#include "screens/events/bullseye/UIBullseyeInGamePopupViewController.h"
#include "screens/events/bullseye/UIBullseyeMainMenuViewController.h"
#include "screens/events/bullseye/UIBullseyePrizeViewController.h"
#include "screens/events/bullseye/UIBullseyeSetupViewController.h"
#include "screens/events/tournaments/TournamentWidgets.h"
#include "screens/events/tournaments/UITournamentNoticeViewController.h"
#include "screens/events/tournaments/UITournamentRewardViewController.h"
#include "screens/events/tournaments/UITournamentRulesViewController.h"
#include "screens/events/tournaments/UITournamentSignUpViewController.h"
#include "screens/events/tournaments/UITournamentTransitionViewController.h"
#include "screens/events/tournaments/UITournamentTryAgainViewController.h"
#include "screens/events/tournaments/UITournamentViewController.h"
#include "screens/hub/UIMainHubView.h"
#include "screens/hub/home/UIPromotionActivityIconViewController.h"
#include "screens/leagues/UILeagueDivisionsViewController.h"
#include "screens/leagues/UILeagueHubViewController.h"
#include "screens/leagues/UILeagueRankingViewController.h"
#include "screens/leagues/UILeagueTransitionViewController.h"
#include "screens/leagues/UIRankingSkipViewCell.h"
#include "screens/leagues/UIRankingViewController.h"
#include "screens/matches/UIEndMatchViewController.h"
#include "screens/matches/UIEndReplayMatchViewController.h"
#include "screens/matches/UILostBattleAdViewController.h"
#include "screens/matches/UITourUnlockViewController.h"
#include "screens/matches/matchmaking/UIMatchmakingView.h"
#include "screens/shop/UILockedShopViewController.h"
#include "screens/shop/UIShopBuyOneGetOneTipViewController.h"
#include "screens/shop/currency/UIShopConfirmBuyCurrencyViewController.h"
#include "screens/shop/currency/UIShopCurrencyViewController.h"
#include "screens/shop/deals/UIShopBuyCardViewController.h"
#include "screens/shop/deals/UIShopItemCardsViewController.h"
#include "screens/shop/gallery/UIShopGalleryViewController.h"
#include "screens/shop/page/UIShopView.h"
#include "screens/shop/strings/UIShopBuyRookieConsumableLimitedViewController.h"
#include "screens/shop/strings/UIShopConsumableViewController.h"
#include "screens/shop/wallet/UIBuyCoinsPopUpViewController.h"
#include "screens/shop/wallet/UIGemsPromotionViewController.h"
#include "screens/tutorial/UICharacterSelectTutorialViewController.h"
#include "screens/tutorial/UINewCharacterTutorialViewController.h"
#include "screens/tutorial/UIScoreTutorialViewController.h"
#include "stage/Stage.h"
#include "tests/platform/UnevenFrames.h"
#include "ui/views/Framework.h"
#include "ui/widgets/UITooltipAttributeView.h"

using namespace Marrowvale;

namespace {

class ScreenViewsTest : public testing::Test {
protected:
    ScreenViewsTest() {
        Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
        UI::Framework::Of(engine)
            .Views()
            .types.Add<UIBullseyeInGamePopupGoal, UIBullseyeMainMenuCell, UIBullseyeMainMenuPrize, UIBullseyePrize,
                       UIBullseyePrizeCell, UIBullseyePrizesView, UICharacterSelectCell, UIEndMatchSideView,
                       UILeagueDivisionCellView, UILeagueDivisionsScrollView, UILeagueRankingScrollView,
                       UILeagueRankingViewCell, UIRankingSkipViewCell, UIProfileTooltipView, UIPanelCompareStatsView,
                       UIShopCurrencyViewCell, UIShopBuyConsumableAnimationManager, UIShopBuyConsumableAnimationCard,
                       UILockedPageView, UIMainHubTabBarItemView, UIShopSectionTitle, UIShopViewButton>();
        AddCardWidgets(UI::Framework::Of(engine).Views().types);
        AddTournamentWidgets(UI::Framework::Of(engine).Views().types);
    }
    template <class View>
    View& Make(const char* name) {
        return UI::Framework::Of(engine).CreateView<View>(name);
    }

    void Pass(double seconds) {
        for (const double end = engine.time.time + seconds; engine.time.time < end;) {
            clock->Advance(frames.Next(0.05));
            engine.RunFrame();
        }
    }

    void Tap(const Platform::Behaviour& part) {
        const auto& rect = *part.Object().Get<Platform::RectTransform>();
        const auto corners = rect.WorldCorners();
        const auto place = rect.GetCanvas()->camera->WorldToScreenPoint((corners[0] + corners[2]) * 0.5f);
        for (const auto kind : {Platform::InputEvent::Kind::PointerDown, Platform::InputEvent::Kind::PointerUp}) {
            Platform::InputEvent event{.kind = kind};
            event.position = {place.x, place.y};
            Platform::Stage::Of(engine)->input.Push(event);
            Pass(0.1);
        }
    }

    TestFrames frames;
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
};

// Creates views from their templates. Fails if a template doesn't contain an element that its view needs.
TEST_F(ScreenViewsTest, ViewsMatchTheirTemplates) {
    Make<UILeagueHubView>("LeagueHubView");
    Make<UILeagueRankingView>("LeagueRankingView");
    Make<UIRankingView>("RankingView");
    Make<UIRemoteDownloadPopupView>("RemoteDownloadPopupView");
    Make<UIPromotionActivityIconView>("PromotionActivityIconPrefab");
    Make<UILeagueRankingPopupView>("LeagueRankingPopupView");
    Make<UILeagueDivisionsView>("LeagueDivisionsView");
    Make<UILeagueTransitionView>("LeagueTransitionView");
    Make<UIOutOfStringsPopupView>("OutOfStringsPopupView");
    Make<UIUpgradeCardView>("UpgradeCardView");
    Make<UIUpgradeItemView>("UpgradeItemView");
    Make<UIItemCompareView>("ItemCompareView");
    Make<UICardGalleryView>("CardGalleryView");
    Make<UIComparePlayerView>("MatchLogCompareView");
    Make<UIConsumableInfoView>("ConsumableInfoView");
    for (const char* part : {"DeckCards", "DeckRow", "DeckStats", "DeckTab", "CurrencyCard", "SkinsButton",
                             "CharacterCard", "CharacterTile", "CharacterFacts", "ItemListView", "ItemViewCell"})
        UI::Framework::Of(engine).Views().Get(part).Create(engine.scenes.Create("Parts"));
    Make<UIBuyCoinsPopUpView>("BuyCoinsPopUpView");
    Make<UIGemsPromotionView>("GemsPromotionView");
    Make<UITourUnlockView>("TourUnlockView");
    for (const char* page : {"LockedShopView", "LockedGuildView"}) Make<UILockedPageView>(page);
    Make<UIShopView>("ShopView");
    Make<UIShopConsumablesView>("ShopConsumableView");
    Make<UIShopCurrencyView>("ShopGemsView");
    Make<UIShopCurrencyView>("ShopCoinsView");
    Make<UIShopConfirmBuyCurrencyView>("ShopConfirmBuyCurrencyView");
    Make<UIShopBuyRookieConsumableLimitedView>("ShopBuyRookieConsumableLimitedView");
    Make<UIShopBuyOneGetOneTipView>("ShopBuyOneGetOneTipView");
    Make<UIShopBuyCardView>("ShopBuyCardView");
    Make<UIShopItemCardsView>("ShopItemCardsView");
    Make<UIShopSkinCardsView>("ShopSkinCardsView");
    Make<UIShopGalleryView>("ShopGalleryView");
    Make<UIChangePlayerNameView>("ChangePlayerNameView");
    Make<UICharacterSelectTutorialView>("OnboardingCharacterSelect");
    Make<UILostBattleAdView>("LostBattleAdView");
    Make<UIEndMatchView>("EndMatchView");
    Make<UIEndReplayMatchView>("EndReplayMatchView");
    Make<UIBullseyeSetupView>("BullseyeSetupView");
    Make<UIBullseyeInGamePopupView>("BullseyeInGamePopupView");
    Make<UIMatchmakingView>("MatchmakingView");
    Make<UIEventsView>("EventsView");
    Make<UITournamentView>("TournamentView");
    Make<UITournamentSignUpView>("TournamentSignUpView");
    Make<UITournamentRulesView>("TournamentRulesView");
    Make<UITournamentTryAgainView>("TournamentTryAgainView");
    Make<UITournamentTransitionView>("TournamentTransitionView");
    Make<UITournamentRoundEndView>("TournamentRoundEndView");
    Make<UITournamentRewardView>("TournamentRewardView");
    Make<UITournamentNoticeView>("TournamentNoticeView");
    Make<UIBullseyeMainMenuView>("BullseyeMainMenuView");
    Make<UIBullseyeFaqView>("BullseyeFaqView");
    Make<UIBullseyePrizeView>("BullseyePrizeView");
}

TEST_F(ScreenViewsTest, ScrollingPastAShopSectionDoesNotSelectIt) {
    auto& shop = Make<UIShopView>("ShopView");
    shop.Object().SetParent(*Make<UIMainHubView>("MainHubView").tabs);
    std::vector<UIShopSectionTitle*> sections;
    for (const char* name : {"Gems", "Coins", "Cards"}) {
        auto& section = Make<UIShopCurrencyView>("ShopGemsView");
        for (int pack = 0; pack < 9; ++pack) section.cellTemplate->Create(section.Object());
        sections.push_back(&shop.AddSection(section, name));
    }
    Pass(0.1);
    ASSERT_TRUE(shop.IsOnShow(*sections[0]));
    bool hasSeenCoins = false;
    const auto changes = shop.SectionChanged.Add([&] { hasSeenCoins |= shop.IsOnShow(*sections[1]); });
    sections[2]->button->Object().Get<Platform::Button>()->onClick();
    Pass(1);
    EXPECT_TRUE(shop.IsOnShow(*sections[2]));
    EXPECT_FALSE(hasSeenCoins);
}

TEST_F(ScreenViewsTest, HubTabShowsItsMostImportantMark) {
    auto& tab = *Make<UIMainHubView>("MainHubView").tab.at(1);
    tab.Setup("Team", [] {});
    const auto marks = [&tab] {
        std::string seen;
        for (const auto& [name, mark] :
             {std::pair("lesson ", tab.characterTutorial), std::pair("message ", tab.message),
              std::pair("highlight ", tab.highlight), std::pair("badge ", tab.badge[1])})
            if (mark->IsActive()) seen += name;
        return seen;
    };
    EXPECT_EQ(marks(), "");
    tab.ActivateBadge("2", UIMainHubTabBarItemView::BadgeType::Red);
    EXPECT_EQ(marks(), "badge ");
    tab.ActivateHighlight();
    EXPECT_EQ(marks(), "highlight ");
    tab.ActivateMessage("-20%");
    EXPECT_EQ(marks(), "message ");
    tab.SetCharacterTutorial(true);
    EXPECT_EQ(marks(), "lesson ");
    tab.Select(false);
    EXPECT_EQ(marks(), "lesson ");
    tab.SetCharacterTutorial(false);
    EXPECT_EQ(marks(), "badge ") << "opening the tab must remove its message and highlight";
}

// When the player buys three racket strings, six cards fly to the counter, so each card counts as half a racket string.
// The counter rounds halves to the nearest even number.
TEST_F(ScreenViewsTest, StringCountRisesAsCardsLand) {
    auto& flight = *Make<UIConsumableInfoView>("ConsumableInfoView").flight;
    std::vector<int32_t> counted;
    flight.Setup(10);
    flight.CardsBuyStart(13, 1.0f, {}, [&](int32_t copies) { counted.push_back(copies); });
    Pass(2);
    EXPECT_THAT(counted, testing::ElementsAre(10, 11, 12, 12, 12, 13));
}

// The dialog appears late, so that the player sees the score first. The player can close the dialog only after having
// had time to read it.
TEST_F(ScreenViewsTest, ScoreDialogAppearsLate) {
    int taps = 0;
    auto& dialog =
        UI::Framework::Of(engine).Create<UIScoreTutorialViewController>("TutorialDialogView", "Tap to continue");
    dialog.Setup("Well played!", [&] { ++taps; });
    dialog.Present();
    auto& background = *dialog.TView().background;
    Pass(2.5);
    EXPECT_FALSE(dialog.TView().title->Object().IsActiveInHierarchy());
    Pass(0.5);
    EXPECT_TRUE(dialog.TView().title->Object().IsActiveInHierarchy());
    EXPECT_FALSE(background.IsInteractable());
    Pass(2.5);
    EXPECT_TRUE(background.IsInteractable());
    background.onClick();
    EXPECT_EQ(taps, 1);
}

TEST_F(ScreenViewsTest, NewCharacterPopupClosesAutomatically) {
    const Platform::Ref<UI::ViewController> popup =
        &UI::Framework::Of(engine).Create<UINewCharacterTutorialViewController>("NewCharacterTutorialView",
                                                                                "character-bruno");
    Pass(0.8);
    EXPECT_TRUE(popup);
    Pass(0.5);
    EXPECT_FALSE(popup);
}

TEST_F(ScreenViewsTest, PlayerNamesContainOnlyLettersAndDigits) {
    auto& view = Make<UIChangePlayerNameView>("ChangePlayerNameView");
    view.Setup("Marta", "", 0);
    EXPECT_FALSE(view.confirmButton->IsInteractable()) << "the player has this name already";
    view.nameInputField->SetText("Ab cd!");
    EXPECT_EQ(view.Name(), "Abcd");
    EXPECT_TRUE(view.confirmButton->IsInteractable());
    view.nameInputField->SetText("Ab");
    EXPECT_FALSE(view.confirmButton->IsInteractable());
    view.nameInputField->SetText("Abcdefghijklm");
    EXPECT_EQ(view.Name(), "Abcdefghij");
}

// Players who can't write, such as small children, leave the field empty. They must get the proposed name.
TEST_F(ScreenViewsTest, EmptyNameIsReplacedByTheProposedOne) {
    auto& view = Make<UIChangePlayerNameView>("ChangePlayerNameView");
    view.Setup("", "Marta", 0);
    view.nameInputField->Activate();
    Pass(0.1);
    EXPECT_EQ(view.Name(), "");
    view.nameInputField->Deactivate();
    Pass(0.1);
    EXPECT_EQ(view.Name(), "Marta");
    EXPECT_TRUE(view.confirmButton->IsInteractable());
    view.nameInputField->Activate();
    view.nameInputField->SetText("Ann");
    view.nameInputField->Deactivate();
    Pass(0.1);
    EXPECT_EQ(view.Name(), "Ann");
}

TEST_F(ScreenViewsTest, StrengthsAreSummedAndExplainedOnTap) {
    auto& view = Make<UIMatchmakingView>("MatchmakingView");
    view.say = [](const std::string& key, const auto&) { return key; };
    view.versus->SetActive(true);
    const Metagame::UIIntegerDisplayFormatter numbers;
    Metagame::AttributeList strengths, theirs;
    using enum Metagame::AttributeIdentifierType;
    for (const auto type : {Serve, Forehand, Backhand, Volley, Speed, Stamina}) {
        strengths.emplace_back(numbers, type, 50.9f, 100.0f, true, Localization());
        theirs.emplace_back(numbers, type, 40.9f, 100.0f, true, Localization());
    }
    auto& panel = *view.statsView;
    panel.SetupAttributes(strengths, theirs);
    EXPECT_EQ(panel.myTotal->GetText(), "300") << "each strength is rounded down";
    EXPECT_EQ(panel.theirs[0]->GetText() + " of " + panel.theirTotal->GetText(), "40 of 240");
    Pass(0.1);
    const auto explained = [&] {
        std::vector<UITooltipAttributeView*> tooltips;
        view.Object().CollectInChildren(tooltips);
        std::vector<std::string> texts;
        for (const auto* tooltip : tooltips) texts.push_back(tooltip->tooltipText->GetText());
        return texts;
    };
    Tap(*panel.images[0]);
    Pass(1);
    EXPECT_THAT(explained(), testing::ElementsAre(strengths[0].Description));
    Tap(*panel.images[5]);
    Pass(1);
    EXPECT_THAT(explained(), testing::ElementsAre(strengths[5].Description))
        << "only one explanation may be shown at a time";
    Tap(*view.playerName);
    Pass(1);
    EXPECT_THAT(explained(), testing::IsEmpty());
}

}  // namespace
