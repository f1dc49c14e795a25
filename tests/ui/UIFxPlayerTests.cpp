#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/loop/Engine.h"
#include "ui/animation/UIFxActionPlayer.h"

using testing::ElementsAre;

namespace {

using Log = std::vector<std::string>;

// An effect that logs its calls.
struct Noted : UIFxEffect {
    explicit Noted(Log& log) : log(log) {}
    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload&) const override {
        struct Implementation : IUIFxImplementation {
            explicit Implementation(Log& log) : log(log) {}
            void Prepare() override { log.push_back("prepare"); }
            void ExecuteClip(double time, double) override { log.push_back(std::to_string(time).substr(0, 4)); }
            void Complete() override { log.push_back("complete"); }
            void Skip() override { log.push_back("skip"); }
            void ResetState() override { log.push_back("reset"); }
            Log& log;
        };
        return std::make_unique<Implementation>(log);
    }
    Log& log;
};

class UIFxPlayerTest : public testing::Test {
protected:
    UIFxAction& AddStep(float delay, float duration) {
        auto& action = player.Object().CreateChild("label").Add<UIFxAction>();
        action.singleEffect = std::make_shared<Noted>(log);
        action.delay = delay;
        action.duration = duration;
        return action;
    }
    // Runs this number of frames of 0.25 seconds each. Returns what was logged meanwhile.
    Log Pass(int frames) {
        for (; frames > 0; --frames) {
            clock->Advance(0.25);
            engine.RunFrame();
        }
        return std::exchange(log, {});
    }
    std::function<void()> Note(std::string text) {
        return [this, text] { log.push_back(text); };
    }

    Log log;
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    UIFxActionPlayer& player = engine.scenes.Create("popup").Add<UIFxActionPlayer>();
};

TEST_F(UIFxPlayerTest, PlaysForwardsAndTwiceAsFastBackwards) {
    AddStep(0.0f, 1.0f);
    player.Play(0.5, Note("done"));
    EXPECT_THAT(Pass(2), ElementsAre());
    EXPECT_THAT(Pass(7), ElementsAre("prepare", "0.00", "0.00", "0.25", "0.50", "0.75", "1.00", "complete", "done"));
    player.PlayReverse(0.0, Note("gone"));
    EXPECT_THAT(Pass(5), ElementsAre("reset", "prepare", "1.00", "1.00", "0.50", "0.00", "complete", "gone"));
    EXPECT_FALSE(player.IsPlaying());
}

TEST_F(UIFxPlayerTest, SkipsForwardOnlyStepsInReverse) {
    AddStep(0.0f, 0.0f).playOnRevert = false;
    player.PlayReverse();
    EXPECT_THAT(Pass(1), ElementsAre("prepare", "skip"));
    player.Play();
    EXPECT_THAT(Pass(1), ElementsAre("reset", "prepare", "0.00", "complete"));
}

TEST_F(UIFxPlayerTest, CompletesAfterTheLastFrameIsDrawn) {
    const auto drawing = engine.onRender.Add(Note("drawn"));
    AddStep(0.0f, 0.0f);
    player.Play(0.0, Note("done"));
    EXPECT_THAT(Pass(1), ElementsAre("prepare", "0.00", "complete", "drawn", "done"));
}

TEST_F(UIFxPlayerTest, LoopsUntilItIsCompleted) {
    AddStep(0.0f, 0.25f).loop = true;
    AddStep(9.0f, 1.0f);
    player.Play(0.0, Note("done"));
    EXPECT_THAT(Pass(4), ElementsAre("prepare", "0.00", "0.00", "0.25", "complete", "reset", "prepare", "0.00"));
    player.Complete();
    EXPECT_THAT(Pass(1), ElementsAre("complete", "done")) << "the second step must not have started";
}

TEST_F(UIFxPlayerTest, CompletesWithoutStepsOrElements) {
    player.Play(0.5, Note("nothing to do"));
    EXPECT_THAT(Pass(3), ElementsAre("nothing to do"));
    auto& label = AddStep(0.0f, 1.0f).Object();
    player.Play(0.0, Note("nothing left to do"));
    EXPECT_THAT(Pass(1), ElementsAre("prepare", "0.00"));
    label.DestroyNow();
    EXPECT_THAT(Pass(1), ElementsAre("nothing left to do"));
}

}  // namespace
