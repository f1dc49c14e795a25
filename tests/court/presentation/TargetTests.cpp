#include "CourtFixture.h"
#include "court/presentation/targets/GroundTargetVisualController.h"
#include "court/presentation/targets/bullseye/BullseyeTargetController.h"
#include "court/presentation/targets/bullseye/BullseyeTargetFeedbackController.h"
#include "court/presentation/targets/bullseye/BullseyeTargetMsgController.h"

using namespace Gameplay;
using Platform::Color;
using Platform::Ref;
using Platform::SceneObject;
using Platform::Vector4;

namespace {

class TargetTest : public CourtFixture {
protected:
    using Params = GroundTargetParams;

    // Returns a rectangular target of the given size, in metres.
    static Params Rectangle(float width, float depth, int32_t points, int32_t border, std::vector<Params> extras = {}) {
        Params::ColorScheme colors{};
        colors.NormalColor = Color{0, 0, 1, 0.5f};
        colors.HitColor = Color{1, 1, 0, 1};
        colors.BorderColor = Color::White;
        colors.HitBorderColor = Color{1, 0, 0, 1};
        return Params(points, {0, 0}, {width / Params::StrokeArea.x, depth / Params::StrokeArea.y}, border, colors,
                      Params::PointsSizeCategory::MidSize, GroundTargetType::Score, std::move(extras));
    }
    GroundTargetVisualController& Lay(const Params& parameters) {
        auto& target = Create<GroundTargetVisualController>("GroundTarget");
        target.SetupWithParameters(parameters, texts);
        return target;
    }
    static Vector4 Value(const SceneObject& rectangle, const char* name) {
        return rectangle.Get<Platform::MeshRenderer>()->values.Get<Vector4>(name);
    }
    void Wait(float seconds) {
        for (; seconds > 0.0f; seconds -= 0.02f) Frame(0.02f);
    }

    Marrowvale::Localization texts;
};

TEST_F(TargetTest, BorderHasSameWidthOnAllSides) {
    auto& target = Lay(Rectangle(1, 2, 100, Params::Left | Params::Top, {Rectangle(2, 1, 0, Params::Right)}));
    const SceneObject& main = *target.Object().Find("mainTarget");
    const auto isNear = [](Vector4 a, Vector4 b) {
        return std::abs(a.x - b.x) + std::abs(a.y - b.y) + std::abs(a.z - b.z) + std::abs(a.w - b.w) < 1e-4f;
    };
    EXPECT_TRUE(isNear(Value(main, "_BorderMask"), {0.08f, 0, 1, 0.96f}));
    ASSERT_EQ(target.GetExtraTargets().size(), 1u);
    EXPECT_TRUE(isNear(Value(*target.GetExtraTargets()[0], "_BorderMask"), {0, 0, 0.96f, 1}));
    EXPECT_EQ(Value(*target.GetExtraTargets()[0], "_BorderColor"), Value(main, "_BorderColor"));
}

TEST_F(TargetTest, TapHintIsNextToThePoints) {
    for (const int32_t points : {0, 2}) {
        Params parameters = Rectangle(20, 12, points, Params::None);
        parameters.EnableTapTutorial = true;
        auto& target = Lay(parameters);
        const float sign = target.Object().Find("tapToTarget")->transform.Position().x;
        if (points == 0) {
            EXPECT_EQ(sign, target.GetPosition().x);
            continue;
        }
        const SceneObject& word = *target.Object().Find("canvasPoints");
        const float width = word.GetInChildren<Platform::Text>()->PreferredWidth() * word.transform.localScale.x;
        EXPECT_GT(width, 0.0f);
        EXPECT_LT(sign + 0.5f, word.transform.Position().x - width * 0.5f);
    }
}

TEST_F(TargetTest, TargetLightsUpWhenHit) {
    auto& target = Lay(Rectangle(1, 1, 100, Params::None));
    const SceneObject& main = *target.Object().Find("mainTarget");
    Wait(0.6f);
    EXPECT_EQ(Value(main, "_Color"), (Vector4{0, 0, 1, 0.5f}));
    target.PlayHighlight();
    Wait(0.26f);
    EXPECT_EQ(Value(main, "_Color"), (Vector4{1, 1, 0, 1}));
    Wait(0.4f);
    EXPECT_EQ(Value(main, "_Color"), (Vector4{0, 0, 1, 0.5f}));
}

TEST_F(TargetTest, TargetDisappearsAtTheEndOfTheFrame) {
    auto& target = Lay(Rectangle(1, 1, 0, Params::None));
    Frame();
    EXPECT_FALSE(target.Object().Find("canvasPoints")) << "a target without points has no text";
    target.PlayHighlight();
    const Ref<SceneObject> object = &target.Destroy();
    EXPECT_EQ(&target.Destroy(), object.Get());
    EXPECT_TRUE(object);
    Frame();
    EXPECT_FALSE(object);
    Wait(1.0f);
}

TEST_F(TargetTest, MoleTargetShowsItsRingAndReactsToHits) {
    auto& target = Create<BullseyeTargetController>("BullseyeTarget");
    EXPECT_FALSE(target.Object().IsActive());
    target.Enable({1, 5}, 0.0f, 0.7f, 0.0f);
    const SceneObject &object = target.Object(), &mole = *object.Find("targetB");
    EXPECT_TRUE(mole.IsActive() && !object.Find("targetA")->IsActive() && !object.Find("targetC")->IsActive());
    EXPECT_EQ(Value(*object.Find("meshTarget"), "_CircleMask"), (Vector4{0, 0.7f, 0, 0.01f}));
    Wait(0.4f);
    EXPECT_FALSE(target.IsAnimPlaying());

    const auto does = [&mole](const char* what) {
        return mole.Get<Platform::Animator>()->GetBool(Platform::AnimatorId(what));
    };
    target.Hit(true);
    EXPECT_TRUE(does("Vertigo") && !does("EatSomething") && !does("LookAround"));
    Wait(1.1f);
    EXPECT_TRUE(!does("Vertigo") && does("EatSomething") != does("LookAround"));
    target.Disable(true);
    Wait(0.4f);
    EXPECT_FALSE(target.Object().IsActive());
}

TEST_F(TargetTest, TextRisesAgainForEachBall) {
    auto& message = Create<BullseyeTargetMsgController>("BullseyeTargetMsg");
    message.Setup("+30", {0, 5}, true);
    Wait(0.9f);
    const SceneObject& canvas = *message.Object().Find("canvas");
    EXPECT_GT(canvas.transform.localPosition.y, 2.0f);
    message.Setup("+10", {1, 5}, true);
    EXPECT_EQ(canvas.transform.localPosition.y, 0.0f);
    Wait(0.9f);
    EXPECT_TRUE(message.Object().IsActive());
    Wait(0.4f);
    EXPECT_FALSE(message.Object().IsActive());
}

TEST_F(TargetTest, MissFeedbackEndsAfterItsAnimation) {
    auto& feedback = Create<BullseyeTargetFeedbackController>("BullseyeTargetFeedback");
    EXPECT_FALSE(feedback.IsAnimating());
    feedback.PlayMiss(0.7f);
    EXPECT_TRUE(feedback.IsAnimating());
    Wait(4.0f);
    EXPECT_FALSE(feedback.IsAnimating());
}

}  // namespace
