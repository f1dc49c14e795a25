#include "backend/storage/Script.h"
#include "model/cards/ItemConfigCollection.h"
#include "screens/RequestWords.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubViewController.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Mask.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "tests/app/ServedGameTest.h"

namespace App {
namespace {

using namespace Marrowvale;
using namespace Platform;
using Kind = InputEvent::Kind;

// A finger on the words of every button of every screen.
class FingerTest : public ServedGameTest {
protected:
    FingerTest() : ServedGameTest({}) {}

    void CloseAll() {
        while (auto* presented = Hub().PresentedViewController()) presented->Close();
    }

    // Whether the player sees the place within what holds it.
    static bool IsSeen(const RectTransform& element, Vector2 point) {
        for (const RectTransform* at = &element; at; at = at->Parent()) {
            const auto* group = at->Object().Get<CanvasGroup>();
            if (group && group->alpha < 0.1f) return false;
            if (at->Object().Get<Mask>() && !at->LocalRect().Contains(element.GetCanvas()->ToLocal(point, *at)))
                return false;
        }
        return true;
    }
    // Presses the words of all buttons that are seen, each with a finger of its own, and lets none go on them.
    void PressAll() {
        const Screen& screen = Stage::Of(engine)->screen;
        const Rect whole{0.0f, 0.0f, static_cast<float>(screen.Width()), static_cast<float>(screen.Height())};
        struct Press {
            Ref<Selectable> button;
            std::string words;
            Vector2 point;
        };
        std::vector<Press> presses;
        for (const Text* text : All<Text>()) {
            auto* button = text->Object().GetInParents<Selectable>();
            if (!button || text->GetText().empty() || !button->IsInteractable()) continue;
            const Vector2 point = UI::MiddleOf(text->GetRect());
            if (!whole.Contains(point) || !IsSeen(text->GetRect(), point)) continue;
            const Canvas* canvas = text->GetRect().GetCanvas();
            std::vector<UiHit> hits;
            Ui::Of(engine).RayCast(point, hits);
            const bool isBelow = Hub().PresentedViewController() &&
                                 canvas->camera->depth < Hub().TopPresentedViewController().GetView().GetDepth();
            const bool isCovered = isBelow || (!hits.empty() && hits.front().canvas != canvas);
            if (!isCovered) presses.push_back({button, text->GetText(), point});
        }
        constexpr int FirstFinger = 100;
        const auto send = [&](Kind kind) {
            for (size_t i = 0; i < presses.size(); ++i) {
                Stage::Of(engine)->input.Push(
                    {.kind = kind, .pointer = FirstFinger + static_cast<int>(i), .position = presses[i].point});
            }
            PassFrame(false);
        };
        Stage::Of(engine)->input.multiTouch = true;
        send(Kind::PointerDown);
        for (const Press& press : presses) {
            const bool isPressed = press.button && press.button->GetRect().tint == press.button->pressedTint;
            isFelt[press.button ? press.button->Object().name + " \"" + press.words + "\"" : ""] |= isPressed;
        }
        send(Kind::PointerCancel);
    }
    void Try(const std::string& screen) {
        isFelt.clear();
        PassFrame(true);
        for (int i = 0; i < 24; ++i) PassFrame(false);
        PressAll();
        for (ScrollArea* area : All<ScrollArea>()) {
            const float height = area->GetRect().Size().y;
            for (float offset = 0.0f; height > 0.0f && offset < area->Range().y;) {
                offset = std::min(offset + height * 0.7f, area->Range().y);
                area->SetOffset({area->Offset().x, offset});
                PassFrame(false);
                PressAll();
            }
        }
        for (const auto& [button, felt] : isFelt)
            EXPECT_TRUE(felt) << screen << " at " << Stage::Of(engine)->screen.Width() << ": " << button;
        buttons += isFelt.size();
    }

    std::map<std::string, bool> isFelt;
    size_t buttons = 0;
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
    std::map<std::string, std::vector<std::string>> about{{"CardInfo", {"racket-club"}},
                                                          {"ConsumableInfo", {"string-spring"}},
                                                          {"ConsumableSimpleInfo", {"string-spring"}},
                                                          {"ItemCompare", {"racket-club", "1", "racket-cannon", "1"}},
                                                          {"UpgradeItem", {"racket-club", "1"}}};
    std::vector<std::string> names;
    for (const auto& [name, create] : game->Initializer()->Screens()->ByName()) {
        if (!name.empty() && std::ranges::find(NoScreens, name) == std::end(NoScreens)) names.push_back(name);
    }
    constexpr std::pair<int, int> Sizes[] = {{540, 1170}, {820, 1180}, {1280, 800}};
    for (const auto& [width, height] : Sizes) {
        Stage::Of(engine)->screen.Set(width, height, Screen::UsualDpi);
        for (const HubTab tab : {HubTab::Events, HubTab::LineUp, HubTab::Shop, HubTab::Guild, HubTab::Home}) {
            CloseAll();
            Hub().GoTo(tab);
            Try("page " + std::to_string(static_cast<int>(tab)));
        }
        for (const std::string& name : names) {
            CloseAll();
            RequestWords words(Hub(), about[name]);
            Hub().PresentViewController(game->Initializer()->Screens()->ByName().at(name)(words));
            Try(name);
        }
    }
    EXPECT_GT(buttons, 600u);
}

}  // namespace
}  // namespace App
