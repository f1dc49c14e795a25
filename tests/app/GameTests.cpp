#include "app/client/StartPopups.h"
#include "backend/storage/Script.h"
#include "core/bundles/AssetBundleCollection.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/data/Files.h"
#include "screens/account/AccountScreens.h"
#include "screens/account/UIChangePlayerNameViewController.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/UIOutOfStringsPopupViewController.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/hub/home/UIMainMenuViewController.h"
#include "screens/leagues/UILeagueRankingViewCell.h"
#include "screens/matches/matchmaking/UIMatchmakingView.h"
#include "screens/matches/matchmaking/UIRematchViewController.h"
#include "screens/people/PeopleScreens.h"
#include "screens/settings/SettingsScreens.h"
#include "screens/shop/wallet/UIPassCardPurchaseHandler.h"
#include "screens/shop/wallet/WalletScreens.h"
#include "screens/tutorial/TutorialScreens.h"
#include "tests/app/EveryScreen.h"
#include "tests/app/GameTest.h"
#include "tests/core/logging/LogListener.h"

namespace App {
namespace {

using testing::HasSubstr;

// Tests what happens if the game can't start: it must say why, and offer to try again.
class BlockedStartTest : public GameTest {
protected:
    BlockedStartTest() { std::filesystem::create_directories(orders.parent_path()); }
    void Order(const std::string& text) { Platform::WriteFile(orders, text); }
    void SeeAndTryAgain(const std::string& title, const std::string& button, const char* picture) {
        ASSERT_TRUE(PassUntilSeen(title, 60));
        Pass(1);
        Look(picture);
        std::filesystem::remove(orders);
        Tap(button);
        ASSERT_TRUE(PassUntilSeen("[PLAY]", 60));
    }

    const std::filesystem::path orders = engine.application.dataPath / "backend/operation.json";
};

TEST_F(BlockedStartTest, GameCanBeRetriedAfterMaintenance) {
    Order(R"({"maintenanceUntil": "2126-01-01T00:00:00Z"})");
    Open();
    SeeAndTryAgain("We're fixing the nets", "Try again", "blocked-maintenance");
}

// Back-ends of other operators might send the time at which the maintenance ends in another format, or an invalid one.
TEST_F(BlockedStartTest, MaintenanceMessageAcceptsCommonDateFormats) {
    using namespace Marrowvale;
    Open();
    ASSERT_TRUE(PassUntilInHub());
    const ScreenServices& services = game->Initializer()->Screens()->services;
    const StartPopups popups(game->Initializer()->Wireframe(), services.basicFactory,
                             *LocalizationManager::Instance(engine));
    const auto explain = [&](const char* end) {
        return popups.Explain("TEN-503", {{"maintenanceUntilDate", end}, {"time", "1798111830000"}}, services.analytics,
                              [](const auto&) {});
    };
    EXPECT_FALSE(explain("soon")) << "without a valid date, another message must be shown";
    for (const char* end :
         {"2026-12-24T13:00:00Z", "2026-12-24T13:00:00.000Z", "2026-12-24 13:00", "2026-12-24T13:00Z"}) {
        EXPECT_TRUE(explain(end));
        ASSERT_TRUE(PassUntilSeen("We're fixing the nets", 5)) << end;
        EXPECT_TRUE(Sees("reopen in 1h 29m")) << See();
        Pass(1);
        Tap("Try again");
        Pass(1);
        EXPECT_FALSE(Sees("We're fixing the nets"));
    }
}

TEST_F(BlockedStartTest, OutdatedGameAsksForAnUpdate) {
    Order(R"({"leastVersion": "99.0"})");
    Open();
    SeeAndTryAgain("Time to update!", "Update", "blocked-version");
}

// A ban takes effect even while the player is in the game.
TEST_F(BlockedStartTest, BannedPlayerSeesAMessage) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    const std::string id = game->Initializer()->Caches()->PlayerCache.PublicId();
    Order(R"({"banned": {")" + id + R"(": "2126-01-01T00:00:00Z"}})");
    SeeAndTryAgain("Your account is banned", "Try again", "blocked-ban");
}

// Simulates that the back-end is restored from a backup that is older than the player's account, and later from a newer
// backup that contains the account.
TEST_F(BlockedStartTest, OffersANewAccountWhenTheBackEndDoesNotKnowThePlayer) {
    const LogListener silence;
    const auto change = [&](const char* sql) { Backend::RunScript(orders.parent_path(), sql); };
    const auto id = [&] { return game->Initializer()->Caches()->PlayerCache.PublicId(); };
    Open();
    ASSERT_TRUE(PassUntilInHub());
    const std::string first = id();
    change("UPDATE tokens SET digest = 'lost ' || digest");
    BreakLine();
    ASSERT_TRUE(PassUntilSeen("Have we met?", 60));
    Pass(1);
    Tap("Try again");
    Pass(1);
    ASSERT_TRUE(PassUntilSeen("Have we met?", 60));
    SeeAndTryAgain("Have we met?", "Start over", "blocked-unknown");
    EXPECT_NE(id(), first);

    change("UPDATE tokens SET digest = iif(digest LIKE 'lost %', substr(digest, 6), 'lost ' || digest)");
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    EXPECT_EQ(id(), first);
}

TEST_F(BlockedStartTest, GameCanBeRetriedWhenTheNetworkIsBack) {
    engine.application.network = Platform::NetworkKind::None;
    Open();
    ASSERT_TRUE(PassUntilSeen("No connection", 60));
    engine.application.network = Platform::NetworkKind::LocalArea;
    SeeAndTryAgain("No connection", "Try again", "blocked-network");
}

// At first, the match server can't start because of a wrong environment variable. When the player tries again, the
// variable is gone, but the back-end can't use its folder. The next try must start both servers, and the game must use
// their new ports, for example to download an arena.
TEST_F(BlockedStartTest, EveryRetryStartsTheServersAgain) {
    const LogListener silence;
    constexpr const char* Variables[] = {"TENNIS_PITAYA_METRICS_STATSD_ENABLED", "TENNIS_PITAYA_METRICS_STATSD_HOST"};
    setenv(Variables[0], "true", 1);
    setenv(Variables[1], "nowhere", 1);
    Open();
    ASSERT_TRUE(PassUntilSeen("No connection", 60));
    for (const char* variable : Variables) unsetenv(variable);
    const std::filesystem::path folder = orders.parent_path(), moved = folder.string() + "-moved";
    std::filesystem::rename(folder, moved);
    Platform::WriteFile(folder, "");
    Pass(1);
    Tap("Try again");
    Pass(1);
    std::filesystem::remove(folder);
    std::filesystem::rename(moved, folder);
    SeeAndTryAgain("No connection", "Try again", "blocked-servers");
    ASSERT_TRUE(PassUntilInHub());
    const Platform::Scene* arena = nullptr;
    game->Initializer()->Screens()->services.arenas.Open("Tour5", [&](auto* opened) { arena = opened; });
    EXPECT_TRUE(PassUntil([&] { return arena != nullptr; }, 60));
}

// A file of the installed game is damaged. Once it has been repaired, the player can simply try again.
TEST_F(BlockedStartTest, GameStartsAfterADamagedFileWasRepaired) {
    const auto shipped = engine.application.shippedPath;
    engine.application.shippedPath = engine.application.dataPath / "shipped";
    std::filesystem::copy(shipped, engine.application.shippedPath, std::filesystem::copy_options::recursive);
    const auto bundle =
        Gameplay::AssetBundleCollection::GetAssetBundleStreamingPath(engine.application, "audioassetbundle");
    const std::string whole = Platform::ReadFile(bundle);
    std::string damaged = whole;
    damaged[damaged.size() / 2] ^= 1;
    Platform::WriteFile(bundle, damaged);
    Open();
    ASSERT_TRUE(PassUntilSeen("Game damaged", 60));
    Platform::WriteFile(bundle, whole);
    SeeAndTryAgain("Game damaged", "Try again", "blocked-damage");
}

// Starts with a language that the game no longer has, as if an update had removed it. The game still starts, and the
// player can choose another language.
TEST_F(GameTest, PlayerCanChangeTheLanguage) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    game->Initializer()->Screens()->services.preferences.SetLanguage("fr");
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    auto& hub =
        dynamic_cast<Marrowvale::UIMainHubViewController&>(*game->Initializer()->Wireframe().CurrentViewController());
    hub.PresentViewController(game->Initializer()->Screens()->Create(Marrowvale::SettingsRequest{hub}));
    Pass(1);
    Look("settings");
    Tap("Language");
    Pass(1);
    Tap("Deutsch");
    Pass(0.2);
    Look("settings-language");
    game->Initializer()->Wireframe().CurrentViewController()->TopPresentedViewController().Back();
    ASSERT_TRUE(PassUntilSeen("[SPIELEN]", 60));
    ASSERT_TRUE(PassUntilLoaded());
    Pass(2);
    Look("german");
    game->Initializer()->Wireframe().CurrentViewController()->PresentViewController(
        game->Initializer()->Screens()->Create(Marrowvale::CountrySelectRequest{Metagame::Continent::Europe}));
    Pass(1);
    Look("german-countries");
    const std::string countries = See();
    EXPECT_LT(countries.find("Albanien"), countries.find("Armenien"));
    EXPECT_LT(countries.find("Belgien"), countries.size()) << countries;
}

TEST_F(GameTest, RestartClosesAllScreens) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Hub().Presenter().PresentTournamentNotice();
    Hub().Presenter().PresentBullseyeNotice();
    size_t screens = 0;
    ForEveryScreen(*this, [&](const std::string&, const auto& create) {
        Hub().TopPresentedViewController().PresentViewController(create());
        ++screens;
    });
    PassFrame();
    EXPECT_GT(screens, 60u);
    Restart();
    EXPECT_TRUE(PassUntilInHub());
}

// The character wears an outfit that isn't part of the installed game, so the game must download it before it can show
// the character.
TEST_F(GameTest, EquippedOutfitIsDownloaded) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    const auto& assets = Platform::Stage::Of(engine)->assets;
    EXPECT_FALSE(assets.Contains("BrunoSunsetPortrait.model"));
    auto& clients = game->Initializer()->Screens()->services.clients;
    const auto player = clients.CreateMetagamePlayerClient();
    const auto shop = clients.CreateMetagameShopClient();
    bool isDressed = false;
    Platform::WriteFile(engine.application.dataPath / "backend/codes.json",
                        R"({"SUNSET": {"skins": ["skin-bruno-sunset"]}})");
    const auto dress = [&] { player->EquipSkin("skin-bruno-sunset", 0, [&] { isDressed = true; }); };
    const auto earn = [&] { shop->ClaimCDKReward("SUNSET", [&](const auto&...) { dress(); }, [](const auto&...) {}); };
    player->ChangePlayerInitialCharacter("character-bruno", earn);
    ASSERT_TRUE(PassUntil([&] { return isDressed; }, 10));
    ASSERT_TRUE(PassUntil([&] { return assets.Contains("BrunoSunsetPortrait.model"); }, 30));
    Pass(2);
    Look("outfit");
}

// A button changes its colour in the frame in which the finger touches it. The next screen opens in the frame in which
// the finger is lifted.
TEST_F(GameTest, ButtonsReactWithinAFrame) {
    using Kind = Platform::InputEvent::Kind;
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Pass(1);
    const auto touch = [&](const Platform::Button& button, const std::string& expected) {
        const Platform::Vector2 point = Marrowvale::UI::MiddleOf(*button.Object().Get<Platform::RectTransform>());
        PointAt(point, Kind::PointerDown);
        PassFrame(true);
        EXPECT_EQ(button.Object().Get<Platform::RectTransform>()->tint, button.pressedTint);
        PointAt(point, Kind::PointerUp);
        PassFrame(true);
        EXPECT_THAT(See(), HasSubstr(expected));
    };
    touch(*All<Marrowvale::UIWalletView>().front()->buttonOptions, "Settings");
    ASSERT_TRUE(Sees("Settings"));
    Pass(0.5);
    game->Initializer()->Wireframe().CurrentViewController()->TopPresentedViewController().Back();
    Pass(1);
    touch(*All<Marrowvale::UIMainMenuView>().front()->playButton, "Looking for an opponent");
}

TEST_F(GameTest, WalletTooltipShowsTheLeague) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Pass(1);
    const auto tooltips = [this] { return All<Marrowvale::UITooltipWalletView>(); };
    const auto& wallet = *All<Marrowvale::UIWalletView>().front();
    Touch(*wallet.buttonTooltip);
    Pass(0.5);
    ASSERT_EQ(tooltips().size(), 1u);
    EXPECT_EQ(tooltips().front()->tooltipText->GetText(), "Wood");
    Look("wallet-tooltip");
    Touch(*wallet.labelName);
    Pass(0.5);
    EXPECT_TRUE(tooltips().empty()) << "a touch outside the tooltip must close it";

    using Way = Platform::Ref<Platform::Button> Marrowvale::UITooltipWalletView::*;
    const auto lead = [&](Way button, const char* expected) {
        Touch(*wallet.buttonTooltip);
        Pass(0.5);
        ASSERT_EQ(tooltips().size(), 1u);
        Touch(*(tooltips().front()->*button));
        ASSERT_TRUE(PassUntilSeen(expected, 10));
        EXPECT_TRUE(tooltips().empty());
        Pass(0.5);
        game->Initializer()->Wireframe().CurrentViewController()->TopPresentedViewController().Back();
        Pass(1);
    };
    lead(&Marrowvale::UITooltipWalletView::settingsButton, "Graphics");
    lead(&Marrowvale::UITooltipWalletView::leagueButton, "My league");
    Touch(*wallet.buttonOpenRanking);
    EXPECT_TRUE(PassUntilSeen("My league", 10)) << "the number of trophies must open the league";
}

// Adds a rival to the player's league. The rival has won one coin.
void AddRival(const std::filesystem::path& backend) {
    Backend::RunScript(
        backend,
        "INSERT INTO players (publicId, privateId, name, regionFlag, avatarName) "
        "VALUES ('rival', 'private-rival', 'Rivalda', 'SE', 'rabbit');"
        "INSERT INTO seats SELECT board, 'rival', kind, type, validUntil, 1, reachedAt, 0, difficulty FROM seats "
        "WHERE kind = 'league' LIMIT 1");
}

TEST_F(GameTest, LeagueRewardAndPromotionAreShown) {
    isAwaited = [](auto news) { return news == Marrowvale::UIMainHubTrigger::LeagueChange; };
    Open();
    ASSERT_TRUE(PassUntilInHub());
    AddRival(engine.application.dataPath / "backend");
    Backend::RunScript(engine.application.dataPath / "backend",
                       "UPDATE seats SET validUntil = validUntil - 604800000;"
                       "UPDATE seats SET earnings = 120 WHERE player != 'rival'");
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    const auto& player = game->Initializer()->Caches()->PlayerCache;
    ASSERT_TRUE(PassUntilSeen("Rivalda", 10)) << "last week's ranking must be shown";
    Pass(0.5);
    Look("league-end-1-reward");
    const int32_t gems = player.HardCurrency();
    EXPECT_EQ(gems, 70) << "the league's reward must be 10 gems";
    Tap("CONTINUE");
    ASSERT_TRUE(PassUntilSeen("Promoted!", 10));
    Pass(2);
    Look("league-end-2-divisions");
}

TEST_F(GameTest, LeagueScreenShowsTheRankings) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    AddRival(engine.application.dataPath / "backend");
    Tap("Wood");
    ASSERT_TRUE(PassUntilSeen("Rivalda", 10));
    Pass(3);
    Look("league");
    std::vector<std::string> winners;
    for (const auto* row : All<Marrowvale::UILeagueRankingViewCell>()) {
        if (row->reward->IsActiveInHierarchy()) winners.push_back(row->usernameLabel->GetText());
    }
    EXPECT_THAT(winners, testing::ElementsAre("Rivalda")) << "only Rivalda has won coins";
    auto& screen = Platform::Stage::Of(engine)->screen;
    screen.Set(540, 1170, Platform::Screen::UsualDpi);
    Pass(0.1);
    EXPECT_TRUE(Sees("Prizes in your league") && Sees("[Win in an arena to climb]"));
    screen.Set(1280, 800, Platform::Screen::UsualDpi);
    Pass(0.1);
    EXPECT_TRUE(!Sees("Prizes in your league") && Sees("[Win in an arena to climb]"))
        << "the prizes would overlap in a low window";
    Tap("Rivalda");
    ASSERT_TRUE(PassUntilSeen("Profile", 5)) << "a touch must open the other player's profile";
    Look("league-player");
    Tap("World");
    ASSERT_TRUE(PassUntilSeen("Trophies", 10));
    Pass(1);
    EXPECT_FALSE(Sees("[Leagues]"));
    EXPECT_TRUE(Sees("Rivalda"));
    Look("league-world");
    Tap("My league");
    ASSERT_TRUE(PassUntilSeen("[Leagues]", 10));
    Tap("Leagues");
    ASSERT_TRUE(PassUntilSeen("All leagues", 10));
    Pass(3);
    Look("league-divisions");
    for (const char* left : {"All leagues", "[Leagues]"}) {
        game->Initializer()->Wireframe().CurrentViewController()->OnApplicationBackKeyPressed();
        Pass(1);
        EXPECT_FALSE(Sees(left)) << "the back key must close one screen at a time";
    }
    EXPECT_TRUE(IsInHub());
}

// Opens popups in the running game, where they show the data of a real account.
TEST_F(GameTest, HubPopupsCanBeOpened) {
    using namespace Marrowvale;
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Marrowvale::UIViewControllerFactory& screens = *game->Initializer()->Screens();
    UI::ViewController& hub = *game->Initializer()->Wireframe().CurrentViewController();
    NullWalletViewController wallet;
    const auto open = [&](UI::ViewController& popup, const char* name, const std::string& text) {
        hub.PresentViewController(popup);
        Pass(1);
        EXPECT_THAT(See(), HasSubstr(text));
        Look(name);
        popup.Close();
        Pass(0.1);
    };
    open(screens.Create(ChangePlayerNameRequest{wallet}), "popup-name", "3 to 10 letters");
    open(screens.Create(CharacterSelectRequest{true, {}}), "popup-character", "Choose your player");
    open(screens.Create(OutOfStringsRequest{"Test", wallet, {}, {}}), "popup-strings", "All strings");
    open(screens.Create(BuyCoinsRequest{1250, 32, {}, {}}), "popup-coins", "1,250");
    open(screens.Create(GemsPromotionRequest{12, "Test", wallet, {}}), "popup-gems", "Gems you still need: 12");
}

// The operator has forbidden an additional word, and the game must reject player names that contain it. The list of
// forbidden words belongs to the club chat, but the game must load it even if the player never opens the chat.
TEST_F(GameTest, ForbiddenPlayerNameIsRejected) {
    Platform::WriteFile(engine.application.dataPath / "backend/operation.json", R"({"foulWords": ["bother"]})");
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Marrowvale::NullWalletViewController wallet;
    Hub().PresentViewController(game->Initializer()->Screens()->Create(Marrowvale::ChangePlayerNameRequest{wallet}));
    Pass(1);
    const auto choose = [this](const char* name) {
        All<Marrowvale::UIChangePlayerNameView>().at(0)->nameInputField->SetText(name);
        Tap("confirmButton");
    };
    choose("Nobother");
    EXPECT_TRUE(PassUntilSeen("This name isn't available.", 2));
    EXPECT_NE(game->Initializer()->Caches()->PlayerCache.Name(), "Nobother");
    Pass(1);  // until the message has closed
    choose("Nobody");
    EXPECT_TRUE(PassUntil([this] { return game->Initializer()->Caches()->PlayerCache.Name() == "Nobody"; }, 5));
}

// The game chooses a graphics quality that suits the device, until the player chooses another one.
TEST_F(GameTest, PlayerCanChangeTheGraphicsQuality) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Marrowvale::UI::Framework::Of(engine).SetQualityLevel(0);
    Hub().PresentViewController(game->Initializer()->Screens()->Create(Marrowvale::SettingsRequest{Hub()}));
    Pass(1);
    EXPECT_TRUE(Sees("[Fast]")) << See();
    Tap("Graphics");
    Pass(1);
    Tap("Beautiful");
    Pass(0.2);
    Hub().TopPresentedViewController().Back();
    ASSERT_TRUE(PassUntil([this] { return Marrowvale::UI::Framework::Of(engine).GetQualityLevel() == 2; }, 10));
    EXPECT_TRUE(PassUntilInHub());
}

// A player without racket strings is offered some for sale before the match. The first tap on the offer only asks for
// confirmation.
TEST_F(GameTest, PlayerWithoutRacketStringsCanBuySome) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Backend::RunScript(
        engine.application.dataPath / "backend",
        "UPDATE players SET softCurrency = 700, "
        "inventory = json_set(inventory, '$.items.\"fac36146-9b3e-436b-82e8-65344745770a\".quantity', 0)");
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    const auto& caches = *game->Initializer()->Caches();
    ASSERT_EQ(caches.PlayerInventoryCache.StringsCount(), 0);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("Out of strings!", 20));
    Pass(1);
    Look("strings-none");
    const auto tapCard = [this] {
        Touch(*All<Marrowvale::UIOutOfStringsPopupView>().at(0)->recommendedCard->actionButton);
    };
    tapCard();
    ASSERT_TRUE(PassUntilSeen("Buy?", 5));
    EXPECT_EQ(caches.PlayerCache.SoftCurrency(), 700);
    Look("strings-confirm");
    Pass(1);  // as long as it takes to read the question
    tapCard();
    ASSERT_TRUE(PassUntil([this] { return !Sees("Out of strings!"); }, 10)) << See();
    EXPECT_GT(caches.PlayerInventoryCache.StringsCount(), 0);
    EXPECT_GT(caches.PlayerInventoryCache.ActiveString()->CopiesOwned, 0);
    EXPECT_LT(caches.PlayerCache.SoftCurrency(), 700);
}

// The game replaces a racket string that has run out with a better one. The player can still buy more of the cheap one.
TEST_F(GameTest, StringThatRanOutIsForSaleBeforeTheMatch) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Backend::RunScript(engine.application.dataPath / "backend",
                       R"(UPDATE players SET softCurrency = 900, inventory = json_patch(inventory, '{"items": {
            "fac36146-9b3e-436b-82e8-65344745770a": {"quantity": 0},
            "string-spring": {"id": "string-spring", "quantity": 4, "level": 0},
            "string-thunder": {"id": "string-thunder", "quantity": 4, "level": 0}}}'))");
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    const auto& inventory = game->Initializer()->Caches()->PlayerInventoryCache;
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("That string is used up", 20));
    ASSERT_TRUE(PassUntilSeen("Starts in", 30));
    Look("strings-replaced");
    EXPECT_EQ(inventory.ActiveString()->ItemId, "string-thunder");
    EXPECT_EQ(inventory.DefaultStringCount(), 0);
    const auto& card = *All<Marrowvale::UIMatchmakingView>().at(0)->consumableEquipped;
    Touch(*card.actionButton);
    Pass(1);  // as long as it takes to read the question
    Touch(*card.actionButton);
    EXPECT_GT(inventory.DefaultStringCount(), 0);
}

TEST_F(GameTest, LoginPassCanBeBought) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Marrowvale::UIPassCardPurchaseHandler pass(*game->Initializer()->Screens(), "tennis.pass.login");
    std::string heard;
    const Platform::Subscription subscriptions[] = {pass.Requested.Add([&] { heard += "requested "; }),
                                                    pass.Succeeded.Add([&] { heard += "succeeded "; }),
                                                    pass.Failed.Add([&] { heard += "failed "; })};
    pass.RequestPurchase();
    Pass(1);
    EXPECT_EQ(heard, "requested succeeded ");
}

// A player who has few racket strings left can watch a video to get more.
TEST_F(GameTest, WatchingAVideoIsRewardedWithRacketStrings) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    EXPECT_FALSE(Sees("[Strings]"));
    Backend::RunScript(
        engine.application.dataPath / "backend",
        R"(UPDATE players SET numberOfWins = 1, inventory = replace(inventory, '"quantity":100', '"quantity":4'))");
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    Pass(2);
    Look("free-strings");
    const auto& inventory = game->Initializer()->Caches()->PlayerInventoryCache;
    EXPECT_EQ(inventory.StringsCount(), 4);
    Tap("Strings");
    ASSERT_TRUE(PassUntil([&] { return inventory.StringsCount() > 4; }, 30));
    Pass(0.5);
    Look("free-strings-given");
}

// The installed game doesn't contain the arenas of higher tours, so it must download them from the back-end.
TEST_F(GameTest, ArenaOfAHigherTourIsDownloaded) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    EXPECT_FALSE(engine.scenes.Find("Canyon"));
    Backend::RunScript(engine.application.dataPath / "backend",
                       "UPDATE players SET softCurrency = 9000, trophies = 1100, maxTrophies = 1100, "
                       "tours = '{\"Tour1\": {}, \"Tour2\": {}, \"Tour3\": {}, \"Tour4\": {}}'");
    game->RestartGame(true);
    game->RestartGame(false);  // a second restart, requested by another part of the game at the same time
    ASSERT_TRUE(PassUntil([&] { return engine.scenes.Find("Canyon") != nullptr; }, 60));
    ASSERT_TRUE(PassUntilInHub());
    Pass(1);
    Look("8-canyon");
    Tap("PLAY");
    EXPECT_TRUE(PassUntilSeen("Looking for an opponent", 20)) << "the player has enough coins and gems for the match";
}

TEST_F(GameTest, RematchScreenShowsBothPlayers) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Marrowvale::RematchVersusRequest request;
    request.player.Name = "Marta Ilves";
    request.player.Trophies = 1312;
    request.player.Locale = "EE";
    request.player.EquippedItems = {{.Id = "character-alma", .Level = 1}};
    request.opponent.Name = "Tomas Brenner";
    request.opponent.Trophies = 1344;
    request.opponent.Locale = "DE";
    request.opponent.EquippedItems = {{.Id = "character-bruno", .Level = 3}};
    game->Initializer()->Wireframe().CurrentViewController()->PresentViewController(
        game->Initializer()->Screens()->Create(request));
    Pass(2);
    Look("rematch-versus");
    for (const char* text : {"Marta", "1,312", "Tomas", "1,344", "VS"}) EXPECT_TRUE(Sees(text)) << text;
    EXPECT_FALSE(Sees("Looking for an opponent"));
    EXPECT_FALSE(Sees("All strings"));
}

TEST_F(GameTest, PlayerCanPlayAMatchAndReturnToTheHub) {
    isAwaited = [](auto news) { return news == Marrowvale::UIMainHubTrigger::LeagueRankUp; };
    Open();
    Pass(0.2);
    EXPECT_THAT(See(), HasSubstr("TENNIS"));
    Look("1-loading");
    ASSERT_TRUE(PassUntilInHub());
    Pass(2);
    Look("2-hub");
    const bool& mayRest = Platform::Stage::Of(engine)->device.mayRest;
    EXPECT_TRUE(mayRest);
    const auto& player = game->Initializer()->Caches()->PlayerCache;
    const int32_t matches = player.TotalMatches();
    AddRival(engine.application.dataPath / "backend");  // the player overtakes this rival by winning any match

    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("Looking for an opponent", 60));
    Look("3-search");
    ASSERT_TRUE(PassUntilSeen("Starts in", 30));
    Look("4-versus");
    isLoading = false;
    ASSERT_TRUE(PassUntilSeen("MatchView", 60));
    ASSERT_TRUE(PassUntilLoaded());
    Pass(4);
    EXPECT_TRUE(TellsSomethingTo(*this));
    EXPECT_FALSE(mayRest) << "during a match";
    Look("5-match");
    ASSERT_TRUE(PassUntilSeen("continueButton", 1200));
    Pass(1);
    EXPECT_TRUE(TellsSomethingTo(*this));
    Look("6-end");
    EXPECT_EQ(player.TotalMatches(), matches + 1);
    const bool hasWon = Sees("VICTORY");

    isLoading = true;
    Tap("continueButton");
    ASSERT_TRUE(PassUntilInHub());
    if (hasWon) {
        ASSERT_TRUE(PassUntilSeen("Rivalda", 2));
        Pass(0.1);
        Look("7-climbs");
    }
    Pass(2);
    EXPECT_EQ(Sees("Rivalda"), hasWon) << See();
    if (hasWon) {
        Look("7-rank-up");
        Tap("CONTINUE");
        Pass(1);
    }
    Look("7-hub-again");
    EXPECT_TRUE(PassUntil([&] { return mayRest; }, 5)) << "once the match has ended";
}

}  // namespace
}  // namespace App
