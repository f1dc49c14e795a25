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

TEST_F(FingerTest, IsFeltOnTheWordsOfEveryButton) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Pass(1);
    // They lead away from the hub, are parts of other screens, or are about an event that has to be there.
    constexpr const char* NoScreens[] = {"LoginPassShop", "MainHub",         "Matchmaking", "NewPlayer",
                                         "RematchVersus", "TimeTrial",       "Tutorial",    "TutorialOverlay",
                                         "Wallet",        "TournamentRules", "Tournament"};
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
            RequestWords nothing(Hub(), {});
            try {
                Hub().PresentViewController(game->Initializer()->Screens()->ByName().at(name)(nothing));
            } catch (const std::exception&) {
                continue;  // it is about something that has to be named
            }
            finger.Try(name);
        }
    }
    EXPECT_GT(finger.buttons, 600u);
}

}  // namespace
}  // namespace App
