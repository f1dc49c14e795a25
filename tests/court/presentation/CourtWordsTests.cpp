#include "CourtFixture.h"
#include "court/presentation/characters/LowStaminaVisualController.h"
#include "court/presentation/targets/TargetHitVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/movement.h"

using namespace Gameplay;

namespace {

// Tests texts and effects that appear over the court for a short time.
class CourtWordsTest : public CourtFixture {
protected:
    void Frames(float seconds) {
        for (float passed = 0.0f; passed < seconds - 0.001f; passed += 0.05f) Frame(0.05f);
    }
};

TEST_F(CourtWordsTest, HitTextRisesAndDisappears) {
    auto& words = Create<TargetHitVisualController>("TargetHitVisual");
    const auto text = [&](const char* name) { return words.Object().Find(name)->Get<Platform::Text>(); };
    words.PlayStrokeSpeedTextOnly({2, 0, 5}, "Strong!");
    Frames(0.6f);
    EXPECT_EQ(text("shotSpeed")->GetText(), "Strong!");
    EXPECT_FALSE(text("pointsBg")->Object().IsActive());
    EXPECT_GT(words.Object().transform.Position().y, 1.0f);

    words.PlayHitAnimationText({0, 0, 5}, "200", 60.0f);
    Frames(0.9f);
    EXPECT_TRUE(words.Object().IsActive()) << "the end of the first text must not hide the second one";
    EXPECT_EQ(text("points")->UsedFontSize(), 60.0f);
    Frames(0.2f);
    EXPECT_FALSE(words.Object().IsActive());
    EXPECT_EQ(words.Object().transform.Position().y, 2.0f);
    EXPECT_NEAR(text("points")->GetColor().a, 0.7f, 1e-5f);
}

TEST_F(CourtWordsTest, HitTextReplacesPreviousText) {
    auto& words = Create<TargetHitVisualController>("TargetHitVisual");
    const auto isSeen = [&](const char* name) {
        return words.Object().Find(name)->Get<Platform::Text>()->Object().IsActiveInHierarchy();
    };
    words.PlayHitAnimationText({}, "Out", 60.0f);
    EXPECT_TRUE(isSeen("points"));
    words.PlayHitAnimation({}, 0, 0, "Perfect", Platform::Color::White);
    EXPECT_TRUE(isSeen("shotSpeed"));
    words.PlayStrokeSpeedTextOnly({}, "120 km/h");
    EXPECT_TRUE(isSeen("shotSpeed"));
    words.PlayHitAnimationText({}, "Out", 60.0f);
    EXPECT_TRUE(isSeen("points"));
    EXPECT_FALSE(isSeen("shotSpeed"));
}

TEST_F(CourtWordsTest, TiredMessageIsShownOnce) {
    auto& effect = Create<Metagame::LowStaminaVisualController>("LowStamina");
    Platform::SceneObject& label = *effect.Object().Find("tiredText");
    GameEntity* player = contexts.game().CreateEntity();
    GameEntity* effects = contexts.game().CreateEntity();
    player->AddECSPlayer({.Id = 7});
    effects->AddECSGameEffectsVisual({.OwnerId = 7, .LowStaminaSceneObject = &effect});
    ECSLowStaminaVisualSystem system(contexts.game());
    const auto at = [&](float stamina) {
        player->ReplaceECSStamina({.MaxValue = 100, .RallyValue = 100, .CurrentValue = stamina});
        system.Execute();
        return std::pair(effect.Object().IsActive(), label.IsActive());
    };
    EXPECT_EQ(at(0), std::pair(true, false)) << "no message if the player had no stamina from the start";
    EXPECT_EQ(at(50), std::pair(false, false));
    EXPECT_EQ(at(30), std::pair(true, false));
    EXPECT_EQ(at(0), std::pair(true, true));
    Frames(1.1f);
    EXPECT_EQ(at(0), std::pair(true, false));
    EXPECT_EQ(at(10), std::pair(true, false));
    EXPECT_EQ(at(0), std::pair(true, true));
}

}  // namespace
