#include "backend/storage/Script.h"
#include "metagame/caches/CacheCollection.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/strings/UIConsumableInfoViewController.h"
#include "screens/shop/wallet/IUIWalletViewController.h"
#include "tests/app/GameTest.h"

namespace App {
namespace {

using Marrowvale::NullWalletViewController;
using testing::HasSubstr;
using testing::Not;

// Tests buying racket strings and upgrading cards. The player starts with 2,000 coins.
class CardTest : public GameTest {
protected:
    void SetUp() override {
        Open();
        ASSERT_TRUE(PassUntilInHub());
        Backend::RunScript(engine.application.dataPath / "backend", "UPDATE players SET softCurrency = 2000");
        Restart();
        ASSERT_TRUE(PassUntilInHub());
    }
    template <class Request>
    void Show(const Request& request) {
        game->Initializer()->Wireframe().CurrentViewController()->PresentViewController(
            game->Initializer()->Screens()->Create(request));
        Pass(1);
    }

    NullWalletViewController wallet;
};

// The player taps the button twice in quick succession. The second tap must have no effect, because it is most likely
// an accident.
TEST_F(CardTest, DoubleTapBuysOnlyOnePackOfRacketStrings) {
    const auto& caches = *game->Initializer()->Caches();
    const char* spring = "string-spring";
    Show(Marrowvale::ConsumableInfoRequest{.stringId = spring, .wallet = wallet, .location = "Test"});
    EXPECT_THAT(See(), HasSubstr("x0"));
    auto& pack = *All<Marrowvale::UIStringPackView>().at(0);
    const int64_t price = std::stoi(pack.priceLabel->GetText());
    Touch(*pack.buy);
    Touch(*pack.buy);
    Pass(1);
    EXPECT_EQ(caches.PlayerCache.SoftCurrency(), 2000 - price);
    const int32_t bought = caches.PlayerInventoryCache.GetCopiesOwned(spring);
    EXPECT_GT(bought, 0);
    EXPECT_EQ(pack.quantityLabel->GetText(), "x" + std::to_string(bought));
    EXPECT_THAT(See(), Not(HasSubstr("x0")));
}

// The first taps skip parts of the level-up animation, and the last tap closes it.
TEST_F(CardTest, TappingSkipsTheUpgradeAnimation) {
    const Marrowvale::UpgradeItemRequest request{.itemId = "racket-feather", .level = 6, .wallet = wallet};
    Show(request);
    ASSERT_TRUE(PassUntilSeen("+", 5)) << See();
    Tap("LEVEL UP!");
    EXPECT_FALSE(Sees("LEVEL UP!"));

    game->Initializer()->Wireframe().CurrentViewController()->PresentViewController(
        game->Initializer()->Screens()->Create(request));
    Pass(0.2);
    EXPECT_TRUE(Sees("7"));
    Tap("LEVEL UP!");
    EXPECT_TRUE(Sees("8"));
    Tap("LEVEL UP!");
    EXPECT_TRUE(Sees("Volley"));
    EXPECT_FALSE(Sees("+"));
    Tap("LEVEL UP!");
    EXPECT_FALSE(Sees("LEVEL UP!"));
}

}  // namespace
}  // namespace App
