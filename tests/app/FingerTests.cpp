#include "backend/storage/Script.h"
#include "model/cards/ItemConfigCollection.h"
#include "stage/ui/widgets/TextField.h"
#include "tests/app/EveryScreen.h"
#include "tests/app/ServedGameTest.h"
#include "tests/app/WordsFinger.h"
#include "ui/views/Framework.h"

namespace App {
namespace {

using Platform::InputEvent;

class FingerTest : public ServedGameTest {
protected:
    // Bots join only after an hour, so that no match starts during a test.
    FingerTest() : ServedGameTest({.patience = std::chrono::hours(1)}) {}

    void Send(InputEvent event) {
        Platform::Stage::Of(engine)->input.Push(std::move(event));
        PassFrame(false);
    }
    void PressBack() {
        for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp})
            Send({.kind = kind, .key = Platform::Key::Escape});
    }
    bool IsOpen(const Platform::Ref<Marrowvale::UI::View>& view) {
        return view && view->Object().IsActiveInHierarchy();
    }
    Platform::Ref<Marrowvale::UI::View> TopView() { return &Hub().TopPresentedViewController().GetView(); }
    // Returns whether the player is still in the hub after pressing a button. Some buttons lead to a court or restart
    // the game.
    bool IsAtHome() const {
        Marrowvale::AppInitializer* running = game->Initializer();
        if (!running || !running->Screens()) return false;
        return dynamic_cast<Marrowvale::UIMainHubViewController*>(running->Wireframe().CurrentViewController());
    }
    bool ComesHome() {
        if (IsAtHome()) return true;
        Restart();
        return PassUntilInHub();
    }
    // Returns a button that isn't in `pressed` yet and whose middle isn't covered, and adds it to `pressed`. Returns
    // null if there is none.
    const Platform::Selectable* FindNewButton(std::set<std::string>& pressed) {
        for (const auto* button : All<Platform::Selectable>()) {
            if (!button->IsInteractable() || button->clicks == Platform::Clicks::Quick) continue;
            std::vector<Platform::UiHit> hits;
            Platform::Ui::Of(engine).RayCast(Marrowvale::UI::MiddleOf(button->GetRect()), hits);
            if (hits.empty() || hits.front().object->GetInParents<Platform::Selectable>() != button) continue;
            std::string name;
            for (const auto* at = &button->Object(); at; at = at->Parent()) name += "/" + at->name;
            if (pressed.insert(name).second) return button;
        }
        return nullptr;
    }
};

// Tests the buttons of all screens. The player has no racket strings left, because some buttons only appear when the
// game offers new strings for sale.
TEST_F(FingerTest, EveryButtonReactsToATouchOnItsText) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Backend::RunScript(engine.application.dataPath / "servers",
                       "UPDATE players SET inventory = json_set(inventory, '$.items.\"" +
                           std::string(Metagame::ItemConfigCollection::RookieStringId) + "\".quantity', 0)");
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    Pass(1);
    WordsFinger finger(*this);
    for (const auto& size : WordsFinger::Sizes) {
        finger.Resize(size);
        VisitEveryScreen(*this, [&](const std::string& screen) { finger.Try(screen); });
    }
    EXPECT_GT(finger.buttons, 600u);
}

TEST_F(FingerTest, DoubleTapNeverClicksTwoButtons) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    secondsOfFrame = 0.05;
    int clicks = 0;
    std::set<std::string> pressed;
    VisitEveryScreen(*this, [&](const std::string& screen) {
        Pass(0.5);
        if (!IsAtHome()) return ComesHome();
        const Platform::Selectable* button = FindNewButton(pressed);
        if (!button) return false;
        auto& framework = Marrowvale::UI::Framework::Of(engine);
        framework.openAddress = [](const std::string&) {};
        framework.playButtonSound = [&](auto) { ++clicks; };
        const std::string name = button->Object().name;
        const Platform::Vector2 place = Marrowvale::UI::MiddleOf(button->GetRect());
        clicks = 0;
        const double pause = button->clicks == Platform::Clicks::Closing ? 0.1 : 0.3;
        Touch(place);
        const int once = clicks;
        Pass(pause);
        clicks = 0;  // a page that opened in the meantime may have played a sound, too
        Touch(place);
        EXPECT_TRUE(clicks == 0 || once == 0)
            << screen << ": " << name << " and another element both reacted to a double tap";
        return ComesHome();
    });
    EXPECT_GT(pressed.size(), 150u);
}

TEST_F(FingerTest, BackKeyAffectsOnlyTheTopmostElement) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    size_t fields = 0;
    VisitEveryScreen(*this, [&](const std::string& screen) {
        Pass(0.5);
        const auto view = TopView();
        {
            const auto loading = game->Initializer()->Wireframe().ShowLoading();
            PassFrame(false);
            PressBack();
        }
        Pass(0.5);
        EXPECT_TRUE(IsOpen(view) && view == TopView()) << screen << " reacted to the back key below a loading screen";
        for (auto* field : All<Platform::TextField>()) {
            if (!field->Object().IsActiveInHierarchy() || !field->IsInteractable()) continue;
            ++fields;
            field->Activate();
            Type("Ab");
            const std::string typed = field->GetText();
            PressBack();
            Pass(0.3);
            ASSERT_TRUE(IsOpen(view) && view == TopView())
                << screen << " closed when the back key should only have left the text field";
            EXPECT_EQ(field->GetText(), typed) << screen;
        }
    });
    EXPECT_GE(fields, 6u);
}

}  // namespace
}  // namespace App
