#include <map>

#include "platform/loop/Engine.h"
#include "screens/cards/popup/UIUpgradeItemViewController.h"
#include "screens/cards/widgets/CardWidgets.h"
#include "screens/cards/widgets/UIUpgradeTagView.h"
#include "screens/events/bullseye/UIBullseyeInGamePopupViewController.h"
#include "screens/events/bullseye/UIBullseyePrizesView.h"
#include "stage/Stage.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "tests/metagame/caches/CachesTest.h"
#include "ui/views/Framework.h"

namespace Marrowvale {
namespace {

// Checks the parts of screens that an animation makes visible after the screen has opened.
class PopUpTest : public Metagame::CachesTest {
protected:
    PopUpTest() {
        Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
        Views()
            .types
            .Add<UIBullseyeInGamePopupGoal, UIBullseyeMainMenuCell, UIBullseyeMainMenuPrize, UIBullseyePrizesView>();
        AddCardWidgets(Views().types);
        caches->BullseyeCache.UpdateCache({{"bullseye", ShippedConfigs::Read("Bullseye", clock.ToDateTime())}});
    }

    Platform::Views& Views() { return UI::Framework::Of(engine).Views(); }
    template <class View>
    View& Make(const char* name) {
        return UI::Framework::Of(engine).CreateView<View>(name);
    }
    void After(float seconds, std::function<void()> callback) { engine.tweens.Wait(seconds, std::move(callback)); }

    // Checks that all animated parts appear gradually and are fully visible in the end. A part that was shown too early
    // would disappear again when its animation starts.
    void ExpectToPopUp(Platform::SceneObject& screen) {
        constexpr float Swing = 0.1f;  // easing may shrink a part by this much per frame
        std::vector<UIFxActionPlayer*> parts;
        screen.CollectInChildren(parts, true);
        std::map<UIFxActionPlayer*, float> seen;
        for (int frame = 0; frame < 120; ++frame) {
            frames->Advance(1.0 / 60.0);
            engine.RunFrame();
            for (UIFxActionPlayer* part : parts) {
                const float before = std::exchange(seen[part], HowMuchIsSeen(part->Object()));
                EXPECT_GT(seen[part], before - Swing) << part->Object().name << " in frame " << frame;
            }
        }
        for (const auto& [part, share] : seen) EXPECT_FLOAT_EQ(share, 1.0f) << part->Object().name;
    }

    Platform::ManualClock* frames = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(frames)};

private:
    static float HowMuchIsSeen(const Platform::SceneObject& object) {
        const auto* group = object.Get<Platform::CanvasGroup>();
        return object.IsActiveInHierarchy() ? object.transform.localScale.y * (group ? group->alpha : 1.0f) : 0.0f;
    }
};

TEST_F(PopUpTest, BullseyePrizesAppearSmoothly) {
    auto& screen = Views().Get("Canvas").Create(engine.scenes.Active());
    Views().Get("BullseyePrizes").Create<UIBullseyePrizesView>(screen).SetUp(caches->BullseyeCache);
    ExpectToPopUp(screen);
}

TEST_F(PopUpTest, BullseyeGoalsAppearSmoothly) {
    auto& screen = Make<UIBullseyeInGamePopupView>("BullseyeInGamePopupView");
    screen.onCountIncrement = screen.onCountCompletion = [] {};
    screen.Open(300, 1, 1, caches->BullseyeCache.GameModes().front().Rewards);
    ExpectToPopUp(screen.Object());
    std::vector<UIBullseyeInGamePopupGoal*> goals;
    screen.Object().CollectInChildren(goals);
    std::string ticks;
    for (const auto* goal : goals) ticks += goal->Object().Find("transitionEnter/reachedGoal")->IsActive() ? "x" : "-";
    EXPECT_EQ(ticks, "-x---") << "the score is enough for two prizes, but the game has won only one";
}

TEST_F(PopUpTest, UpgradeArrowAppearsSmoothly) {
    auto& screen = Views().Get("Canvas").Create(engine.scenes.Active());
    Views().Get("UpgradeArrow").Create<UIUpgradeTagView>(screen).StartUpgradeAnimation();
    ExpectToPopUp(screen);
}

TEST_F(PopUpTest, CardUpgradeAppearsSmoothly) {
    auto& screen = Make<UIUpgradeItemView>("UpgradeItemView");
    After(0.2f, [&] { screen.levelUp->Play(); });
    for (const bool isHurried : {false, true}) {
        auto& row = screen.attribute->Create<UIUpgradeAttributeView>(screen.attributesHolder->Object());
        After(0.4f, [&row, isHurried] {
            row.Animate();
            if (isHurried) row.UpdateFinalNumber();
        });
    }
    ExpectToPopUp(screen.Object());
}

}  // namespace
}  // namespace Marrowvale
