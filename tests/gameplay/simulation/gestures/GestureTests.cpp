#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "gameplay/simulation/gestures/GestureRecognizerController.h"

using namespace Gameplay;
using Platform::Touch;
using testing::ElementsAre;

namespace {

class Screen final : public ITouchScreen {
public:
    // On this screen, a touch becomes a swipe when the finger has moved by 110 pixels sideways, or by 55 pixels up or
    // down.
    Vector2 Size() const override { return {750, 1334}; }
    float Dpi() const override { return 326; }
    const std::vector<Touch>& Touches() const override { return touches; }
    bool IsInterface(Vector2 position) const override { return position.y > 1200; }

    std::vector<Touch> touches;
};

class Gestures : public testing::Test {
protected:
    void Frame(TouchPhase phase, Vector2 position, int finger = 0) { Frame({{finger, phase, position, {}, 0.02f}}); }
    void Frame(std::vector<Touch> touches) {
        time.time += 0.02;
        screen.touches = std::move(touches);
        gestures.OnFrame();
    }
    void Tap(Vector2 position) {
        Frame(TouchPhase::Began, position);
        Frame(TouchPhase::Ended, position);
    }
    // Returns everything that was recognized since the last call: taps, and the first letter of each phase of a swipe
    // (began, moved, stationary, ended).
    std::string Take() {
        while (gestures.InputThrottle.HasData()) {
            const std::vector<RawInput> newestFirst = gestures.InputThrottle.Consume();
            for (auto sample = newestFirst.rbegin(); sample != newestFirst.rend(); ++sample) {
                told += "BMSE"[static_cast<int>(sample->Phase)];
            }
        }
        return std::exchange(told, {});
    }

    Screen screen;
    Platform::Time time;
    GestureRecognizerController gestures{screen, time};
    std::string told;
    Platform::Subscription tapped = gestures.Tapped.Add([this](Vector2) { told += "tap "; });
    Platform::Subscription doubleTapped = gestures.DoubleTapped.Add([this](Vector2) { told += "double "; });
};

TEST_F(Gestures, LongTouchesAreSwipesAndShortOnesTaps) {
    struct Case {
        Vector2 way;
        bool isSwipe;
    };
    for (const auto& [way, isSwipe] :
         {Case{{109, 0}, false}, Case{{111, 0}, true}, Case{{-111, 0}, true}, Case{{0, 54}, false}, Case{{0, 56}, true},
          Case{{0, -56}, true}, Case{{50, 50}, false}, Case{{51, 51}, true}}) {
        SCOPED_TRACE(testing::Message() << way.x << " " << way.y);
        const Vector2 from{300, 300};
        Frame(TouchPhase::Began, from);
        Frame(TouchPhase::Moved, from + way);
        Frame(TouchPhase::Stationary, from + way);
        Frame(TouchPhase::Ended, from + way);
        EXPECT_EQ(Take(), isSwipe ? "BMSE" : "tap ");
        time.time += 1;
        // If a swipe is quick, the first frame that reports a movement can be the one in which the finger leaves the
        // screen.
        Frame(TouchPhase::Began, from);
        Frame(TouchPhase::Ended, from + way);
        EXPECT_EQ(Take(), isSwipe ? "BE" : "tap ");
        time.time += 1;
    }
}

TEST_F(Gestures, QuickSecondTapIsADoubleTap) {
    Tap({300, 300});
    EXPECT_EQ(Take(), "tap ");
    Tap({300, 300});
    EXPECT_EQ(Take(), "double ");
    Tap({300, 300});
    time.time += 0.1;
    Tap({300, 300});
    EXPECT_EQ(Take(), "tap tap ");
    // If a touch follows a tap quickly and then becomes a swipe, it counts as both a second tap and a swipe.
    Frame(TouchPhase::Began, {300, 300});
    Frame(TouchPhase::Moved, {300, 400});
    Frame(TouchPhase::Ended, {300, 400});
    EXPECT_EQ(Take(), "tap BME");
}

TEST_F(Gestures, TouchesOnTheInterfaceAreIgnored) {
    Tap({300, 1300});
    Frame(TouchPhase::Began, {300, 1300});
    Frame(TouchPhase::Moved, {300, 300});
    Frame(TouchPhase::Ended, {300, 300});
    EXPECT_EQ(Take(), "");
}

TEST_F(Gestures, CancelledTouchEndsTheSwipe) {
    Frame(TouchPhase::Began, {300, 300});
    Frame(TouchPhase::Canceled, {300, 300});
    EXPECT_EQ(Take(), "");
    Frame(TouchPhase::Began, {300, 300});
    Frame(TouchPhase::Moved, {300, 400});
    Frame(TouchPhase::Canceled, {300, 400});
    EXPECT_EQ(Take(), "BME");
    Tap({300, 300});
    EXPECT_EQ(Take(), "tap ");
}

TEST_F(Gestures, SecondFingerContinuesTheSwipe) {
    Frame(TouchPhase::Began, {300, 300});
    Frame({{0, TouchPhase::Moved, {300, 320}, {}, 0.02f}, {1, TouchPhase::Began, {300, 500}, {}, 0.0f}});
    Frame({{0, TouchPhase::Moved, {300, 330}, {}, 0.02f}, {1, TouchPhase::Stationary, {300, 500}, {}, 0.02f}});
    EXPECT_EQ(gestures.InputThrottle.GetThrottledLast(), Vector2(300, 500));
    EXPECT_FLOAT_EQ(gestures.InputThrottle.GetThrottledRawInput().DeltaTime, 0.04f);
    EXPECT_EQ(Take(), "BMM");
}

// A swipe must have the same duration at every frame rate, no matter at which moment between two frames the finger
// starts or stops moving.
TEST_F(Gestures, SwipeDurationIsIndependentOfFrameRate) {
    constexpr float Way = 420, Shortest = 55;
    const auto timeOf = [this](float swipe, float framesPerSecond, float begin) {
        const float frame = 1 / framesPerSecond;
        const auto positionAt = [&](float moment) {
            return Vector2{300, 300 + Way * std::clamp((moment - begin) / swipe, 0.0f, 1.0f)};
        };
        Frame(TouchPhase::Began, positionAt(0));
        float now = frame, counted = 0;
        do {
            now += frame;
            const TouchPhase phase = now < begin + swipe ? TouchPhase::Moved : TouchPhase::Ended;
            Frame({{0, phase, positionAt(now), {}, frame}});
        } while (now < begin + swipe);
        while (gestures.InputThrottle.HasData()) {
            for (const RawInput& sample : gestures.InputThrottle.Consume()) counted += sample.DeltaTime;
        }
        return counted;
    };
    for (const float swipe : {0.03f, 0.05f, 0.1f, 0.2f, 0.35f}) {
        for (const float framesPerSecond : {30.0f, 60.0f, 75.0f, 144.0f}) {
            SCOPED_TRACE(testing::Message() << swipe << " s at " << framesPerSecond);
            constexpr int Times = 100;
            float sum = 0;
            for (int i = 0; i < Times; ++i) {
                sum += timeOf(swipe, framesPerSecond, (static_cast<float>(i) + 0.5f) / Times / framesPerSecond);
            }
            EXPECT_NEAR(sum / Times, swipe * (1 - Shortest / Way) + 1 / 60.0f, 0.002f);
        }
    }
}

class Throttle : public testing::Test {
protected:
    void Enqueue(const char* phases) {
        for (; *phases; ++phases) {
            const auto phase = static_cast<TouchPhase>(std::string("BMSE").find(*phases));
            throttle.Enqueue({phase, {}, {++count, 0}, phase == TouchPhase::Began ? 0.0f : 0.1f, 0});
        }
    }
    std::vector<float> Consume() {
        std::vector<float> samples;
        for (const RawInput& sample : throttle.Consume()) samples.push_back(sample.Position.x);
        return samples;
    }

    InputThrottle throttle;
    float count = 0;
};

TEST_F(Throttle, EndOfASwipeIsConsumedSeparately) {
    EXPECT_THAT(Consume(), ElementsAre());
    Enqueue("BMM");
    EXPECT_EQ(throttle.GetThrottledSwipeTime(), 10000);
    EXPECT_EQ(throttle.GetThrottledFirst(), Vector2(1, 0));
    Enqueue("E");
    EXPECT_THAT(Consume(), ElementsAre(3, 2, 1));  // the newest sample comes first
    EXPECT_FLOAT_EQ(throttle.GetThrottledSwipeTime(), 0.3f);
    EXPECT_EQ(throttle.GetThrottledFirst(), Vector2(1, 0));
    EXPECT_THAT(Consume(), ElementsAre(4));
    EXPECT_FALSE(throttle.HasData());
}

TEST_F(Throttle, TwoSwipesAreNeverMixed) {
    Enqueue("B");
    EXPECT_THAT(Consume(), ElementsAre(1));
    Enqueue("MEBM");
    EXPECT_EQ(throttle.GetThrottledLast(), Vector2(3, 0));
    EXPECT_THAT(Consume(), ElementsAre(3, 2));
    EXPECT_EQ(throttle.GetThrottledSwipeTime(), 10000);
    Enqueue("EBE");
    EXPECT_THAT(Consume(), ElementsAre(5, 4));
    EXPECT_THAT(Consume(), ElementsAre(6));
    EXPECT_THAT(Consume(), ElementsAre(7));
    EXPECT_THAT(Consume(), ElementsAre(8));
}

}  // namespace
