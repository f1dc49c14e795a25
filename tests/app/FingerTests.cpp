#include "backend/storage/Script.h"
#include "model/cards/ItemConfigCollection.h"
#include "screens/RequestWords.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubViewController.h"
#include "tests/app/ServedGameTest.h"
#include "tests/app/WordsFinger.h"

namespace App {
namespace {

using namespace Marrowvale;

class FingerTest : public ServedGameTest {
protected:
    FingerTest() : ServedGameTest({}) {}

    void CloseAll() {
        while (auto* presented = Hub().PresentedViewController()) presented->Close();
    }
};

// Of somebody who has no strings left, as then there is more to be bought.
TEST_F(FingerTest, IsFeltOnTheWordsOfEveryButton) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Backend::RunScript(engine.application.dataPath / "servers",
                       "UPDATE players SET inventory = json_set(inventory, '$.items.\"" +
                           std::string(Metagame::ItemConfigCollection::RookieStringId) + "\".quantity', 0)");
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    Pass(1);
    // They lead away from the hub, are parts of other screens, or are about an event that has to be there.
    constexpr const char* NoScreens[] = {"LoginPassShop", "MainHub",         "Matchmaking", "NewPlayer",
                                         "RematchVersus", "TimeTrial",       "Tutorial",    "TutorialOverlay",
                                         "Wallet",        "TournamentRules", "Tournament"};
    // What some screens are about has to be named.
    std::map<std::string, std::vector<std::string>> about{{"CardInfo", {"racket-club"}},
                                                          {"ConsumableInfo", {"string-spring"}},
                                                          {"ConsumableSimpleInfo", {"string-spring"}},
                                                          {"ItemCompare", {"racket-club", "1", "racket-cannon", "1"}},
                                                          {"UpgradeItem", {"racket-club", "1"}}};
    std::vector<std::string> names;
    for (const auto& [name, create] : game->Initializer()->Screens()->ByName()) {
        if (!name.empty() && std::ranges::find(NoScreens, name) == std::end(NoScreens)) names.push_back(name);
    }
    WordsFinger finger(*this);
    for (const auto& size : WordsFinger::Sizes) {
        finger.Resize(size);
        for (const HubTab tab : {HubTab::Events, HubTab::LineUp, HubTab::Shop, HubTab::Guild, HubTab::Home}) {
            CloseAll();
            Hub().GoTo(tab);
            finger.Try("page " + std::to_string(static_cast<int>(tab)));
        }
        for (const std::string& name : names) {
            CloseAll();
            RequestWords words(Hub(), about[name]);
            Hub().PresentViewController(game->Initializer()->Screens()->ByName().at(name)(words));
            finger.Try(name);
        }
    }
    EXPECT_GT(finger.buttons, 600u);
}

}  // namespace
}  // namespace App
