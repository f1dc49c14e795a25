#include "backend/storage/Script.h"
#include "court/presentation/characters/rig/CharacterCustomizationController.h"
#include "metagame/clients/probe/AccountText.h"
#include "platform/data/Files.h"
#include "screens/cards/characters/UICharacterDeckViewController.h"
#include "screens/cards/skins/UISkinSelectionView.h"
#include "screens/hub/UIMainHubViewController.h"
#include "tests/app/ServedGameTest.h"

namespace App {
namespace {

using namespace Marrowvale;

constexpr const char* Bruno = "character-bruno";
constexpr const char* Sunset = "skin-bruno-sunset";

// Tests the page with the player's characters and outfits. The player owns Alma and Bruno, and has enough copies of
// Bruno's card to upgrade him.
class CharacterTest : public ServedGameTest {
protected:
    CharacterTest() : ServedGameTest(AtNoon()) {}

    void SetUp() override {
        Enter(*this);
        ASSERT_TRUE(PassUntilInHub());
        Backend::RunScript(
            engine.application.dataPath / "servers",
            "UPDATE players SET softCurrency = 100, hardCurrency = 1000, inventory = json_patch(inventory,"
            "json_object('items', json_object('character-bruno',"
            "json_object('id', 'character-bruno', 'quantity', 5))))");
        StartAgain();
    }
    void StartAgain() {
        Restart();
        ASSERT_TRUE(PassUntilInHub());
        Pass(1);
    }
    void OpenCharacters() {
        Tap("Team");
        Pass(0.5);
        Tap("Alma");
        Pass(1);
        ASSERT_EQ(All<UICharacterDeckView>().size(), 1u);
    }
    // Swipes horizontally across the upper half of the screen.
    void Swipe(float way) { ServedGameTest::Swipe({300.0f, 900.0f}, way); }
    const UISkinSelectionView& Skins() const { return *All<UISkinSelectionView>().at(0); }
    const Metagame::CacheCollection& Caches() { return *game->Initializer()->Caches(); }
    std::string Account() { return Metagame::DescribeAccount(Caches()); }
};

TEST_F(CharacterTest, CharacterCanBeEquippedAndUpgraded) {
    OpenCharacters();
    Look("characters");
    Tap("Bruno");
    Pass(1);
    EXPECT_EQ(Caches().PlayerInventoryCache.GetEquippedCharacter()->ItemId, Bruno);
    Tap("Compare");
    Pass(1);
    EXPECT_TRUE(Sees("COMPARE") && Sees("Alma"));
    Look("characters-compare");
    game->Initializer()->Wireframe().CurrentViewController()->TopPresentedViewController().Back();
    Pass(1);
    Look("characters-picked");

    Tap("UPGRADE");
    Tap("UPGRADE");  // has no effect, because the upgrade's animation covers the button
    Pass(3);
    Look("characters-celebration");
    EXPECT_EQ(Caches().PlayerInventoryCache.GetPlayerItemInfo(Bruno)->Level, 1);
    EXPECT_EQ(Caches().PlayerCache.SoftCurrency(), 80);
    const std::string account = Account();
    StartAgain();
    EXPECT_EQ(Account(), account);
}

TEST_F(CharacterTest, CharacterHoldsTheRacketCorrectlyInTheHub) {
    Backend::RunScript(engine.application.dataPath / "servers",
                       "UPDATE players SET inventory = replace(inventory, 'character-alma', 'character-chiara')");
    StartAgain();
    const auto figures = All<Gameplay::CharacterCustomizationController>();
    ASSERT_EQ(figures.size(), 1u);
    const auto& racket = figures[0]->currentRacketAssembler->Object();
    EXPECT_EQ(racket.Parent()->name, "L_Prop_JNT");
    EXPECT_LT(racket.transform.Position().y, figures[0]->ballSlotOnHand->transform.Position().y)
        << "the racket must be in the hand that can hold it";
}

TEST_F(CharacterTest, SwipeEquipsTheNextCharacter) {
    OpenCharacters();
    const auto played = [this] { return Caches().PlayerInventoryCache.GetEquippedCharacter()->ItemId; };
    Swipe(-60.0f);
    EXPECT_EQ(played(), "character-alma") << "a short swipe must not change the character";
    Swipe(-400.0f);
    EXPECT_EQ(played(), Bruno) << "a swipe must work even if it ends outside the window";
    Swipe(200.0f);
    Swipe(200.0f);
    EXPECT_EQ(played(), "character-alma") << "Alma is the first character, so the second swipe has no effect";
    EXPECT_EQ(All<UICharacterDeckView>().size(), 1u);
}

// The first download of the outfit fails. The player must not be able to buy the outfit before it is downloaded, and a
// double tap must buy it only once.
TEST_F(CharacterTest, OutfitIsBoughtOnceAndEquipped) {
    OpenCharacters();
    Tap("Bruno");
    Pass(1);
    const auto kept = engine.application.temporaryCachePath / "Bundles";
    std::filesystem::remove_all(kept);
    Platform::WriteFile(kept, "in the way");
    Tap("Outfits");
    Pass(1);
    Tap("800");
    ASSERT_TRUE(PassUntilSeen("Download failed.", 20));
    Look("outfit-failed");
    Touch(*Skins().buyButton);
    EXPECT_TRUE(PassUntilSeen("still downloading", 2)) << "an outfit can't be bought before the player can see it";
    EXPECT_EQ(Caches().PlayerCache.HardCurrency(), 1000);

    std::filesystem::remove(kept);
    Tap("Try again");
    ASSERT_TRUE(PassUntil([this] { return !Sees("Try again") && !Sees("Downloading outfit"); }, 20));
    Pass(1);
    Look("outfit");
    Touch(*Skins().buyButton);
    if (!All<UISkinSelectionView>().empty()) Skins().buyButton->onClick();
    Pass(2);
    EXPECT_TRUE(All<UISkinSelectionView>().empty());
    EXPECT_EQ(Caches().PlayerCache.HardCurrency(), 200);
    EXPECT_EQ(Caches().PlayerInventoryCache.GetEquippedSkinId(), Sunset);
    const std::string account = Account();

    Touch(*All<UICharacterDeckView>().at(0)->closeButton);
    Pass(1);
    Look("outfit-team");
    auto& hub = dynamic_cast<UIMainHubViewController&>(*game->Initializer()->Wireframe().CurrentViewController());
    const int page = hub.ShownIndex();
    Swipe(-250.0f);
    EXPECT_EQ(hub.ShownIndex(), page + 1) << "a swipe must lead to the next page after the popup has closed";
    Look("outfit-hub");
    StartAgain();
    EXPECT_EQ(Account(), account);
}

// The character wears an outfit that isn't on the device, and its download fails.
TEST_F(CharacterTest, FailedOutfitDownloadCanBeRetriedInTheHub) {
    const auto kept = engine.application.temporaryCachePath / "Bundles";
    std::filesystem::remove_all(kept);
    Platform::WriteFile(kept, "in the way");
    Backend::RunScript(engine.application.dataPath / "servers",
                       "UPDATE players SET inventory = json_set(inventory, '$.skins', json_array('skin-bruno-sunset'),"
                       "'$.decks[0].character', 'character-bruno', '$.decks[0].skin', 'skin-bruno-sunset')");
    StartAgain();
    auto& hub = *game->Initializer()->Wireframe().CurrentViewController();
    if (auto* news = hub.PresentedViewController()) news->Close();
    ASSERT_TRUE(PassUntilSeen("Download failed.", 20));
    Look("outfit-missed");
    std::filesystem::remove(kept);
    Tap("Try again");
    EXPECT_TRUE(PassUntil([this] { return !Sees("Try again") && !Sees("Downloading outfit"); }, 20));
    Look("outfit-arrived");
}

}  // namespace
}  // namespace App
