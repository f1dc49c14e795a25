#include "platform/loop/Engine.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace Platform;
using testing::ElementsAre;

namespace {

class TweenTest : public testing::Test {
protected:
    void Frame(double seconds) {
        clock->Advance(seconds);
        engine.RunFrame();
    }
    // Runs frames of 0.25 seconds for the given time, and returns what was logged during these frames.
    std::vector<std::string> Pass(double seconds) {
        for (; seconds > 0.0; seconds -= 0.25) Frame(0.25);
        return std::exchange(log, {});
    }
    std::function<void()> Note(std::string text) {
        return [this, text] { log.push_back(text); };
    }
    Tween Animate(float& value, float to, float seconds) {
        return engine.tweens.To([&value] { return value; }, to, seconds, [&value](float v) { value = v; })
            .SetEase(Ease::Linear);
    }

    std::vector<std::string> log;
    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
};

TEST_F(TweenTest, AnimatesFromTheValueAtTheEndOfItsDelay) {
    float value = 1.0f;
    Animate(value, 4.0f, 1.0f).SetDelay(0.5f).OnPlay(Note("play")).OnComplete(Note("complete"));
    EXPECT_THAT(Pass(0.25), ElementsAre());
    value = 2.0f;
    EXPECT_THAT(Pass(0.75), ElementsAre("play"));
    EXPECT_FLOAT_EQ(value, 3.0f);
    EXPECT_THAT(Pass(1.0), ElementsAre("complete"));
    EXPECT_EQ(value, 4.0f);
}

TEST_F(TweenTest, LoopsRestartReverseOrContinue) {
    float restart = 0.0f, back = 0.0f, onwards = 0.0f;
    Animate(restart, 1.0f, 1.0f).SetLoops(-1);
    Animate(back, 1.0f, 1.0f).SetLoops(2, TweenLoop::BackAndForth);
    Animate(onwards, 1.0f, 1.0f).SetLoops(-1, TweenLoop::Incremental);
    Pass(1.25);
    EXPECT_THAT(std::vector({restart, back, onwards}), ElementsAre(0.25f, 0.75f, 1.25f));
    Pass(2.0);
    EXPECT_THAT(std::vector({restart, back, onwards}), ElementsAre(0.25f, 0.0f, 3.25f));
}

TEST_F(TweenTest, TimersCanBePausedAndStoppedById) {
    engine.tweens
        .Wait(0.5f,
              [this] {
                  log.push_back("first");
                  EXPECT_EQ(engine.tweens.Kill("timer"), 1)
                      << "only the waiting timer is stopped, because this one has ended already";
              })
        .SetId("timer");
    engine.tweens.Wait(0.5f, Note("second")).SetId("other");
    engine.tweens.Wait(0.5f, Note("never")).SetId("timer");
    engine.tweens.Wait(0.0f, Note("at once, but in the next update"));
    EXPECT_THAT(log, ElementsAre());
    Frame(0.0);
    EXPECT_EQ(engine.tweens.Pause("other"), 1);
    EXPECT_FALSE(engine.tweens.IsPlaying("other"));
    EXPECT_THAT(Pass(1.0), ElementsAre("at once, but in the next update", "first"));
    EXPECT_EQ(engine.tweens.Play("other"), 1);
    EXPECT_THAT(Pass(0.25), ElementsAre());
    EXPECT_THAT(Pass(0.25), ElementsAre("second"));
    EXPECT_EQ(engine.tweens.Kill("timer") + engine.tweens.Kill("other"), 0);
}

TEST_F(TweenTest, SequencePlaysItsPartsInOrder) {
    float value = 0.0f;
    TweenSequence inner = engine.tweens.Sequence();
    inner.AppendCallback(Note("inner begins")).AppendInterval(0.5f).AppendCallback(Note("inner ends"));
    TweenSequence sequence = engine.tweens.Sequence();
    sequence.AppendInterval(0.5f)
        .Append(Animate(value, 2.0f, 1.0f).OnComplete(Note("animated")))
        .Join(inner)
        .InsertCallback(0.25f, Note("inserted"))
        .AppendCallback(Note("last"));
    sequence.OnPlay(Note("play")).OnComplete(Note("complete"));
    EXPECT_FLOAT_EQ(sequence.Duration(), 1.5f);

    EXPECT_THAT(Pass(0.5), ElementsAre("play", "inserted", "inner begins"));
    EXPECT_THAT(Pass(0.5), ElementsAre("inner ends"));
    EXPECT_EQ(value, 1.0f);
    const auto atTheEnd = {"animated", "last", "complete"};
    EXPECT_THAT(Pass(1.0), testing::ElementsAreArray(atTheEnd));
    EXPECT_TRUE(sequence.IsComplete());

    // Play the sequence again, and skip straight to its end.
    sequence.Restart();
    EXPECT_EQ(value, 0.0f);
    sequence.Complete();
    EXPECT_EQ(value, 2.0f);
    EXPECT_THAT(Pass(1.0),
                ElementsAre("play", "inserted", "animated", "inner begins", "inner ends", "last", "complete"));
}

// The last callback must run even if a rounding error puts it slightly after the end of the sequence.
TEST_F(TweenTest, CallbackAtTheEndOfASequenceAlwaysRuns) {
    for (int tenths = 1; tenths <= 9; ++tenths) {
        TweenSequence part = engine.tweens.Sequence();
        part.InsertCallback(1.5f, Note("end"));
        engine.tweens.Sequence().Insert(static_cast<float>(tenths) / 10.0f, part);
    }
    EXPECT_THAT(Pass(3.0), testing::SizeIs(9));
}

TEST_F(TweenTest, SequenceCanLoopAndSeek) {
    float value = 0.0f;
    TweenSequence sequence = engine.tweens.Sequence();
    sequence.Append(Animate(value, 1.0f, 0.5f)).Append(Animate(value, 3.0f, 0.5f)).AppendCallback(Note("loop"));
    sequence.SetLoops(-1);
    sequence.Pause();
    EXPECT_THAT(Pass(1.0), ElementsAre());
    sequence.Play();
    EXPECT_THAT(Pass(2.25), ElementsAre("loop", "loop"));
    EXPECT_EQ(value, 0.5f);
    sequence.GoTo(0.75f);
    EXPECT_EQ(value, 2.0f);
    sequence.Kill();
    Pass(0.25);
    EXPECT_EQ(value, 2.0f);
}

TEST_F(TweenTest, TweenEndsWhenItsObjectIsDestroyed) {
    SceneObject& object = engine.scenes.Create("object");
    SceneObject& other = engine.scenes.Create("other");
    engine.tweens.Wait(0.0f, Note("pending")).SetObject(other);
    EXPECT_EQ(engine.tweens.Complete(other), 1);
    EXPECT_THAT(std::exchange(log, {}), ElementsAre("pending"));

    engine.tweens.FromTo(0.0f, 1.0f, 1.0f, [&](float) { log.push_back("moved"); }).SetObject(object);
    EXPECT_THAT(Pass(0.25), ElementsAre("moved"));
    object.Destroy();
    Frame(0.0);
    log.clear();
    EXPECT_THAT(Pass(1.0), ElementsAre());
}

TEST_F(TweenTest, PunchAndShakeReturnToTheStart) {
    Vector3 scale = Vector3::One;
    float largest = 0.0f;
    engine.tweens.Punch([&] { return scale; }, Vector3{0.5f, 0, 0}, 1.0f, 4, 1.0f,
                        [&](const Vector3& v) {
                            scale = v;
                            largest = std::max(largest, std::abs(v.x - 1.0f));
                        });
    Vector3 place;
    engine.tweens.Shake([&] { return place; }, {1, 0, 1}, 1.0f, 10,
                        [&](const Vector3& v) {
                            place = v;
                            EXPECT_EQ(v.y, 0.0f);
                        });
    for (int i = 0; i < 90; ++i) Frame(0.01);
    EXPECT_GT(largest, 0.4f);
    EXPECT_NE(place, Vector3());
    Pass(0.25);
    EXPECT_EQ(scale, Vector3::One);
    EXPECT_EQ(place, Vector3());
}

TEST_F(TweenTest, ExceptionInOneCallbackDoesNotStopOthers) {
    const auto heard = engine.onException.Add([&](const std::string& text) { log.push_back(text); });
    engine.tweens.Wait(0.25f, [] { throw std::runtime_error("broken"); });
    engine.tweens.Wait(0.25f, Note("next"));
    EXPECT_THAT(Pass(1.0), ElementsAre("broken", "next"));
}

TEST(Easing, EveryEaseGoesFromZeroToOne) {
    for (int i = 0; i <= static_cast<int>(Ease::OutBack); ++i) {
        const Easing easing(static_cast<Ease>(i));
        EXPECT_NEAR(easing(0.0f), 0.0f, 0.001f) << i;
        EXPECT_NEAR(easing(1.0f), 1.0f, 0.001f) << i;
    }
    EXPECT_FLOAT_EQ(Easing(Ease::OutQuad)(0.5f), 0.75f);
    EXPECT_GT(Easing(Ease::OutBack, 1.8f)(0.8f), 1.04f);
    EXPECT_FLOAT_EQ(Easing(AnimationCurve::Linear({{0, 0}, {1, 2}}))(0.5f), 1.0f);
}

}  // namespace
