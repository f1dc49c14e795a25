#include "backend/storage/Script.h"
#include "court/presentation/characters/racket/StringLook.h"
#include "court/presentation/characters/rig/CharacterCustomizationController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "metagame/clients/ClientFactory.h"
#include "metagame/clients/account/PlayerClient.h"
#include "metagame/clients/probe/AccountText.h"
#include "screens/cards/list/UIEquipCardViewButton.h"
#include "screens/cards/widgets/UpgradeOffer.h"
#include "screens/matches/UIMatchViewController.h"
#include "screens/shop/strings/StringPurchase.h"
#include "tests/app/ServedGameTest.h"

namespace App {
namespace {

constexpr const char* Cannon = "racket-cannon";

// Tests the hub's Team page, where players equip and upgrade their cards.
class TeamTest : public ServedGameTest {
public:
    TeamTest() : ServedGameTest(AtNoon()) {}

    void SetUp() override {
        Enter(*this);
        ASSERT_TRUE(PassUntilInHub());
        Pass(1);
    }
    // Gives the player this many coins, 60 gems, and two rackets with enough copies for several upgrades.
    void Own(int coins) {
        Backend::RunScript(engine.application.dataPath / "servers",
                           "UPDATE players SET softCurrency = " + std::to_string(coins) +
                               R"(, hardCurrency = 60, inventory = json_patch(inventory, '{"items": {
                    "racket-club": {"id": "racket-club", "quantity": 20, "level": 0},
                    "racket-cannon": {"id": "racket-cannon", "quantity": 20, "level": 0, "new": true}}}'))");
        StartAgain();
    }
    void StartAgain() {
        Restart();
        ASSERT_TRUE(PassUntilInHub());
        Pass(1);
    }
    void Press(const std::vector<const char*>& elements) {
        for (const char* element : elements) {
            Tap(element);
            Pass(0.8);
        }
    }
    // Taps the element and returns after only two frames.
    void TapQuickly(const char* element) {
        const auto* found = Marrowvale::UI::FindOnScreens(engine, element);
        if (!found) return;  // the first tap has already opened another screen
        const Platform::Vector2 point = Marrowvale::UI::MiddleOf(*found);
        PointAt(point, Platform::InputEvent::Kind::PointerDown);
        PassFrame();
        PointAt(point, Platform::InputEvent::Kind::PointerUp);
        PassFrame();
    }
    const Metagame::CacheCollection& Caches() { return *game->Initializer()->Caches(); }
    int Level(const char* card) { return Caches().PlayerInventoryCache.GetPlayerItemInfo(card)->Level; }
    int Power() { return Caches().PlayerInventoryCache.ActiveDeck().GetDeckPower(Services().attributes); }
    const Marrowvale::ScreenServices& Services() { return game->Initializer()->Screens()->services; }
    // Reads the price of the next upgrade from the game, because upgrades are cheaper on days with a promotion.
    int UpgradePrice() { return Marrowvale::UpgradeOffer::Of(Services(), Cannon).price; }
    int StringPrice() {
        const char* rookie = Metagame::ItemConfigCollection::RookieStringId;
        return Marrowvale::PriceNow(Services(), Marrowvale::GetConsumablesInfo(Services(), rookie).front());
    }
    // Checks that a player who had `coins` coins and 60 gems has paid `price`. If the coins weren't enough, the player
    // has paid one gem for every ten missing coins.
    void ExpectPaid(int coins, int price) {
        EXPECT_EQ(Caches().PlayerCache.SoftCurrency(), std::max(0, coins - price));
        EXPECT_EQ(Caches().PlayerCache.HardCurrency(), 60 - std::max(0, price - coins + 9) / 10);
    }
    std::string Account() { return Metagame::DescribeAccount(Caches()); }
};

TEST_F(TeamTest, CardChangesAreSavedByTheBackEnd) {
    ASSERT_NO_FATAL_FAILURE(Own(50));
    TapQuickly("Team");
    PassFrame();
    EXPECT_TRUE(Sees("Team 1")) << "the page must open within two frames";
    Pass(1);
    Look("team-1");
    Press({"2"});
    EXPECT_TRUE(Sees("Team 2"));

    Press({"racket"});
    Look("team-2-rackets");
    const int power = Power();
    Press({"Cannon", "equipButton"});
    EXPECT_EQ(Caches().PlayerInventoryCache.GetEquippedRacquet()->ItemId, Cannon);
    EXPECT_FALSE(Caches().PlayerInventoryCache.GetPlayerItemInfo(Cannon)->IsNew);

    // The player has enough coins for the first upgrade, but must pay for the second one with gems, too.
    int price = UpgradePrice();
    Press({"Cannon", "upgradeButton"});
    EXPECT_EQ(Level(Cannon), 1);
    ExpectPaid(50, price);
    Look("team-3-upgrade");
    Pass(4);
    Press({"tap"});
    Press({"upgradeButton"});
    EXPECT_EQ(Level(Cannon), 1) << "the player must confirm before paying with gems";
    price += UpgradePrice();
    Look("team-4-gems");
    Press({"priceButton"});
    EXPECT_EQ(Level(Cannon), 2);
    ExpectPaid(50, price);
    Pass(4);
    Press({"tap", "close", "back"});
    EXPECT_GT(Power(), power);
    EXPECT_TRUE(Sees("\n    " + std::to_string(Power()))) << See();

    Press({"stringCard", "Rookie"});
    Look("team-5-strings");
    Press({"close", "back"});

    Press({"changeDeckName", "confirmButton"});
    EXPECT_TRUE(Sees("[Team2]")) << See();
    Look("team-6");

    const std::string account = Account();
    StartAgain();
    EXPECT_EQ(Account(), account);
    EXPECT_EQ(Caches().PlayerInventoryCache.ActiveDeck().Name, "Team2");
}

TEST_F(TeamTest, TypingReplacesTheTeamName) {
    Press({"Team", "changeDeckName"});
    Type("Aces");  // replaces the old name, because it is selected
    Press({"confirmButton"});
    EXPECT_TRUE(PassUntilSeen("[Aces]", 5));
}

TEST_F(TeamTest, MissingCardsShowWhereToGetThem) {
    Backend::RunScript(engine.application.dataPath / "servers",
                       R"(UPDATE players SET trophies = 200, maxTrophies = 200, tours = '{"Tour1": {}, "Tour2": {}}')");
    StartAgain();
    Press({"Team", "racket", "Cannon"});
    EXPECT_TRUE(Sees("[Sometimes in the shop]")) << See();
    Press({"close", "Feather"});
    EXPECT_TRUE(Sees("[From 500 trophies]")) << See();
}

// The Team page has no button for wristbands. The player reaches them through the page with the rackets.
TEST_F(TeamTest, WristbandsCanBeEquipped) {
    const std::string wristband = "wristband-weighted";
    Backend::RunScript(engine.application.dataPath / "servers", R"(
        UPDATE players SET inventory = json_patch(inventory, '{"items": {
            "wristband-weighted": {"id": "wristband-weighted", "quantity": 0, "level": 0, "new": true}}}'))");
    StartAgain();
    Press({"Team", "racket"});
    const auto tabs = All<Marrowvale::UIEquipCardViewButton>();
    Touch(**std::ranges::find(tabs, Metagame::ItemType::Wristband, &Marrowvale::UIEquipCardViewButton::ItemType));
    Pass(1);
    EXPECT_TRUE(Sees("Wristbands")) << See();
    Look("team-wristbands");
    Press({"Plain", "rightButton", "equipButton"});  // opens a wristband, goes on to the next one and equips that
    StartAgain();
    EXPECT_EQ(Caches().PlayerInventoryCache.GetEquippedItem(Metagame::ItemType::Wristband)->ItemId, wristband);
    EXPECT_FALSE(Caches().PlayerInventoryCache.GetPlayerItemInfo(wristband)->IsNew);
}

// The game restarts while the back-end is still handling the first of two taps. Afterwards, the player must have paid
// once and own the card, or have neither paid nor got anything.
TEST_F(TeamTest, DoubleTapPaysOnceDespiteARestart) {
    struct Purchase {
        int coins;
        std::vector<const char*> way;
        const char* button;
        bool isString = false;
    };
    const Purchase purchases[] = {
        {100, {"racket", "Cannon"}, "upgradeButton"},
        {5, {"racket", "Cannon", "upgradeButton"}, "priceButton"},
        {1000, {"stringCard", "Rookie"}, "buy", true},
    };
    for (const Purchase& purchase : purchases) {
        SCOPED_TRACE(purchase.button);
        ASSERT_NO_FATAL_FAILURE(Own(purchase.coins));
        Press({"Team"});
        Press(purchase.way);
        const std::string before = Account();
        const int price = purchase.isString ? StringPrice() : UpgradePrice();
        TapQuickly(purchase.button);
        TapQuickly(purchase.button);
        ASSERT_TRUE(PassUntil([&] { return Account() != before; }, 2));
        const std::string after = Account();
        ExpectPaid(purchase.coins, price);
        StartAgain();
        EXPECT_THAT(Account(), testing::AnyOf(before, after));
    }
}

// The equipped cards must be visible on the court and improve the player's strokes as much as the Team page promises.
TEST_F(TeamTest, MatchUsesTheEquippedCards) {
    Backend::RunScript(engine.application.dataPath / "servers", R"(
        UPDATE players SET inventory = json_patch(inventory, '{"skins": ["skin-alma-night"], "items": {
            "character-alma": {"id": "character-alma", "quantity": 0, "level": 4},
            "racket-cannon": {"id": "racket-cannon", "quantity": 0, "level": 6},
            "shoes-sprint": {"id": "shoes-sprint", "quantity": 0, "level": 3},
            "grip-leather": {"id": "grip-leather", "quantity": 0, "level": 2},
            "string-thunder": {"id": "string-thunder", "quantity": 9}}}'))");
    StartAgain();
    const auto player = Services().clients.CreateMetagamePlayerClient();
    for (const char* card : {Cannon, "shoes-sprint", "grip-leather", "string-thunder"}) player->EquipItem(card, 0, "");
    player->EquipSkin("skin-alma-night", 0);
    Pass(1);
    const Metagame::AttributeList shown =
        Caches().PlayerInventoryCache.ActiveDeck().GetDeckAttributes(Services().attributes);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("MatchView", 60));
    ASSERT_TRUE(PassUntilLoaded());
    isLoading = false;
    Look("team-on-court");

    const auto& screen =
        dynamic_cast<Marrowvale::UIMatchViewController&>(*game->Initializer()->Wireframe().CurrentViewController());
    const GameEntity& himself = *screen.World()
                                     .Contexts()
                                     .game()
                                     .GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocal))
                                     .SingleEntity();
    const auto figures = All<Gameplay::CharacterCustomizationController>();
    const auto figure = std::ranges::find(figures, "Player" + std::to_string(himself.eCSPlayer().Id),
                                          [](const auto* each) { return each->Object().name; });
    ASSERT_NE(figure, figures.end());
    for (const char* part : {"AlmaNight", "RacketCannon", "GripLeather", "ShoesSprint", "StringThunder"})
        EXPECT_TRUE((*figure)->Object().Find(part)) << part;

    const auto& physics = himself.eCSGameplayAttributes().CharacterAttributes->Physics();
    const Metagame::AttributesConfig& numbers = Services().configs.AttributesConfig;
    for (const auto& strength : shown) {
        const auto type = strength.AttributeIdentifierType();
        const auto& config = numbers.GetAttributeConfiguration(type);
        const Metagame::StrokeAttributes played = physics.GetAttributePhysics(type);
        const auto points = [](const std::vector<double>& constants, float value) {
            return constants.size() < 2 ? 0.0 : constants[1] * double{value};
        };
        const double expected = config.PowerRatio * points(config.PowerConstants, played.Power) +
                                (1.0 - config.PowerRatio) * points(config.AccuracyConstants, played.Accuracy) +
                                numbers.GetAttributeIncrement(Metagame::ItemType::Character, type);
        EXPECT_NEAR(strength.StartValue(), expected, shown.size())
            << strength.Name << " differs by more than the rounding of each card";
    }
}

}  // namespace
}  // namespace App
