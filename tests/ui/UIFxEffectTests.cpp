#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "stage/Stage.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxTimelineClip.h"

using namespace Platform;
using testing::ElementsAre;

namespace {

class UIFxEffectTest : public testing::Test {
protected:
    UIFxEffectTest() {
        rect.SetAnchoredPosition({10, 20});
        rect.SetSize({200, 100});
        group.alpha = 0.5f;
    }

    // Plays an effect that lasts one second. Returns the results of `see` at the given times, after the effect has
    // ended, and after a reset.
    template <class Effect, class See>
    auto Play(Effect effect, See see, std::vector<double> times, bool backwards = false) {
        const auto playing = effect.GetImplementation({rect, &origin, &target, backwards, {}});
        playing->Prepare();
        std::vector<decltype(see())> seen;
        for (const double time : times) {
            playing->ExecuteClip(time, 1.0);
            seen.push_back(see());
        }
        playing->Complete();
        seen.push_back(see());
        playing->ResetState();
        seen.push_back(see());
        return seen;
    }

    Engine engine{std::make_unique<ManualClock>()};
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None, .width = 200, .height = 300});
    SceneObject& parent = engine.scenes.Create("panel");
    SceneObject& origin = parent.CreateChild("origin");
    SceneObject& target = parent.CreateChild("target");
    SceneObject& object = parent.CreateChild("card");
    RectTransform& rect = object.Add<RectTransform>();
    CanvasGroup& group = object.Add<CanvasGroup>();
    Button& button = object.Add<Button>();
    const std::function<float()> alpha = [this] { return group.alpha; };
    const std::function<float()> x = [this] { return object.transform.localPosition.x; };
    const std::function<float()> y = [this] { return object.transform.localPosition.y; };
    const std::function<float()> scale = [this] { return object.transform.localScale.x; };
};

TEST_F(UIFxEffectTest, FadeRestoresTheFormerAlpha) {
    UIFxAlphaEffect effect;
    effect.ease = Ease::Linear;
    EXPECT_THAT(Play(effect, alpha, {0.0, 0.25}), ElementsAre(0.0f, 0.25f, 1.0f, 0.5f));
    EXPECT_THAT(Play(effect, alpha, {1.0, 0.25}, true), ElementsAre(1.0f, 0.25f, 0.0f, 0.5f));
}

TEST_F(UIFxEffectTest, MoveEffectsReachTheirTargets) {
    UIFxMoveEffect move;
    move.deltaPosition = {100, 0};
    move.ease = Ease::OutBack;
    EXPECT_GT(Play(move, x, {0.7})[0], 110.0f) << "the element must overshoot its target";
    move.clamped = true;
    EXPECT_THAT(Play(move, x, {0.0, 0.7}), ElementsAre(10.0f, 110.0f, 110.0f, 10.0f));

    target.transform.localPosition = {100, 100, 0};
    UIFxMoveTowardsEffect towards;
    towards.ease = Ease::Linear;
    EXPECT_THAT(Play(towards, y, {0.5}), ElementsAre(50.0f, 100.0f, 20.0f));
    towards.curved = true;
    towards.controlPoint = {1.0f, 0.0f};
    EXPECT_THAT(Play(towards, y, {0.5}), ElementsAre(25.0f, 100.0f, 20.0f));

    UIFxSlideEffect slide;
    slide.ease = Ease::Linear;
    EXPECT_THAT(Play(slide, y, {0.0, 0.5}), ElementsAre(600.0f, 310.0f, 20.0f, 20.0f));
    UIFxWheelEffect wheel;
    wheel.mode = UIFxDirection::RightToLeft;
    wheel.ease = Ease::Linear;
    EXPECT_THAT(Play(wheel, x, {0.0, 0.5}), ElementsAre(210.0f, 110.0f, 10.0f, 10.0f));
}

TEST_F(UIFxEffectTest, ScaleEffectDisablesItsButton) {
    UIFxScaleEffect effect;
    effect.startScale = {0.5f, 0.5f};
    effect.finalScale = {2.0f, 2.0f};
    effect.ease = Ease::Linear;
    const auto playing = effect.GetImplementation({rect, {}, {}, false, {}});
    playing->Prepare();
    EXPECT_FALSE(button.IsInteractable());
    playing->Skip();
    EXPECT_TRUE(button.IsInteractable());
    EXPECT_THAT(Play(effect, scale, {0.0, 0.5}), ElementsAre(0.5f, 1.25f, 2.0f, 0.5f));
    EXPECT_THAT(Play(effect, scale, {0.5}, true), ElementsAre(1.0f, 0.0f, 0.5f))
        << "played backwards, the element must shrink to nothing";
    EXPECT_TRUE(button.IsInteractable());
    button.SetEnabled(false);
    Play(effect, scale, {0.5});
    EXPECT_FALSE(button.IsEnabled()) << "a button that was disabled before must stay disabled";
}

TEST_F(UIFxEffectTest, BoxRevealCoversAndUncoversTheElement) {
    UIFxBoxRevealEffect effect;
    effect.ease = Ease::Linear;
    const auto box = [this] {
        const RectTransform* cover = rect.Children().empty() ? nullptr : rect.Children().back();
        return cover ? std::array{cover->AnchorMin().x, cover->AnchorMax().x, group.alpha} : std::array<float, 3>{};
    };
    using Box = std::array<float, 3>;
    const auto seen = Play(effect, box, {0.25, 0.5, 0.75});
    EXPECT_THAT(std::vector(seen.begin(), seen.begin() + 4),
                ElementsAre(Box{0, 0.5f, 0}, Box{0, 1, 1}, Box{0.5f, 1, 1}, Box{1, 1, 1}));
    engine.RunFrame();
    EXPECT_TRUE(rect.Children().empty());
}

TEST_F(UIFxEffectTest, ColourEffectTakesOneSecondInAnyClip) {
    auto& picture = object.Add<Picture>();
    picture.SetColor(Color::White);
    UIFxColorEffect effect;
    effect.colorGradient = {Color::Black, {1, 0, 0}};
    const auto playing = effect.GetImplementation({rect, {}, {}, false, {}});
    playing->Prepare();
    playing->ExecuteClip(1.0, 2.0);
    EXPECT_EQ(picture.GetColor(), Color(1, 0, 0))
        << "the colours must change within one second, even if the clip is longer";
}

TEST_F(UIFxEffectTest, StoppedTimelineCompletesItsClips) {
    auto fade = std::make_shared<UIFxAlphaEffect>();
    fade->ease = Ease::Linear;
    auto timeline = std::make_shared<Timeline>();
    const std::vector<std::shared_ptr<const UIFxEffect>> effects{fade};
    timeline->entries.push_back({0.0, 2.0, std::make_shared<UIFxTimelineClip>(rect, effects)});
    auto& director = engine.scenes.Create("director").Add<TimelineDirector>();
    director.Play(timeline);
    director.SetTime(0.5);
    engine.RunFrame();
    EXPECT_EQ(group.alpha, 0.25f);
    director.Stop();
    engine.RunFrame();
    engine.RunFrame();
    EXPECT_EQ(group.alpha, 1.0f);
    timeline.reset();
    EXPECT_EQ(group.alpha, 0.5f);
}

}  // namespace
