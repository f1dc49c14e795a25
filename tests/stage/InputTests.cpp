/*
 * Feeds pointer and key events into an Input and checks what it reports frame by frame. Push()
 * hands over the events, and the BeginFrame() that follows turns them into touches and key states
 * for that frame. Where one frame's events would hide a phase of a touch, the later events must
 * wait for the next frames. The times are passed in by the tests, so nothing depends on a real
 * clock.
 */
#include "stage/window/Input.h"

#include <gtest/gtest.h>

using namespace Platform;
using Kind = InputEvent::Kind;

namespace {

InputEvent Pointer(Kind kind, Vector2 position, int finger = 0) {
    InputEvent event{.kind = kind, .pointer = finger};
    event.position = position;
    return event;
}

TEST(InputTest, ATouchGoesThroughItsPhases) {
    Input input;
    double now = 0.0;
    // Begins a frame 0.25 s after the last one and returns a copy of its first touch, or nothing
    // if there is none. The copy stays valid when later frames change the list.
    const auto next = [&] {
        input.BeginFrame(now += 0.25);
        return input.Touches().empty() ? std::optional<Touch>() : input.Touches().front();
    };
    input.Push(Pointer(Kind::PointerDown, {10, 10}));
    EXPECT_EQ(next()->phase, TouchPhase::Began);
    EXPECT_EQ(next()->phase, TouchPhase::Stationary);
    input.Push(Pointer(Kind::PointerMove, {12, 10}));
    input.Push(Pointer(Kind::PointerMove, {15, 14}));
    const auto moved = next();
    EXPECT_EQ(moved->phase, TouchPhase::Moved);
    // Both moves fall into one frame, so they add up: from (10, 10) to (15, 14).
    EXPECT_EQ(moved->deltaPosition, Vector2(5, 4));
    EXPECT_FLOAT_EQ(moved->deltaTime, 0.25f);
    input.Push(Pointer(Kind::PointerUp, {15, 14}));
    EXPECT_EQ(next()->phase, TouchPhase::Ended);
    // An ended touch is reported for one frame and is then gone.
    EXPECT_FALSE(next());
}

TEST(InputTest, LosingTheFocusCancelsTouches) {
    Input input;
    input.multiTouch = false;
    input.Push(Pointer(Kind::PointerDown, {10, 10}, 1));
    input.BeginFrame(0.0);
    // The program must cancel all touches when it loses the focus, because it isn't notified if the finger is lifted
    // over another program.
    input.CancelTouches();
    input.BeginFrame(0.1);
    ASSERT_EQ(input.Touches().size(), 1u);
    EXPECT_EQ(input.Touches()[0].phase, TouchPhase::Canceled);
    // Without multi-touch, a first finger that still counted as down would block this one.
    input.Push(Pointer(Kind::PointerDown, {10, 10}, 2));
    input.BeginFrame(0.2);
    ASSERT_EQ(input.Touches().size(), 1u);
    EXPECT_EQ(input.Touches()[0].fingerId, 2) << "the next touch must be detected";
}

TEST(InputTest, ATapWithinOneFrameIsNotLost) {
    Input input;
    input.Push(Pointer(Kind::PointerDown, {10, 10}, InputEvent::MousePointer));
    input.Push(Pointer(Kind::PointerUp, {10, 10}, InputEvent::MousePointer));
    input.BeginFrame(0.0);
    ASSERT_EQ(input.Touches().size(), 1u);
    EXPECT_EQ(input.Touches()[0].phase, TouchPhase::Began);
    // The button must appear pressed in this frame although its release has already been pushed.
    EXPECT_TRUE(input.IsMouseDown());
    input.BeginFrame(0.1);
    ASSERT_EQ(input.Touches().size(), 1u);
    EXPECT_EQ(input.Touches()[0].phase, TouchPhase::Ended);
    EXPECT_FALSE(input.IsMouseDown());
}

// However quick a swipe is, it must begin where the finger came down. If the finger comes down again in the same frame,
// a new touch must begin.
TEST(InputTest, SwipeWithinOneFrameKeepsItsStartAndEnd) {
    Input input;
    input.Push(Pointer(Kind::PointerDown, {10, 10}));
    input.Push(Pointer(Kind::PointerMove, {40, 10}));
    input.Push(Pointer(Kind::PointerUp, {90, 10}));
    input.Push(Pointer(Kind::PointerDown, {50, 50}));
    const std::pair<TouchPhase, Vector2> expected[] = {
        {TouchPhase::Began, {10, 10}}, {TouchPhase::Ended, {90, 10}}, {TouchPhase::Began, {50, 50}}};
    // It takes three frames to show the four events. The move to (40, 10) gets no frame of its
    // own, because the touch ends at (90, 10) in the second one. The time stays at 0, so the
    // phases are separated by frames and not by time.
    for (const auto& [phase, position] : expected) {
        input.BeginFrame(0.0);
        ASSERT_EQ(input.Touches().size(), 1u);
        EXPECT_EQ(input.Touches()[0].phase, phase);
        EXPECT_EQ(input.Touches()[0].position, position);
    }
}

TEST(InputTest, KeyDownAndKeyUpLastOneFrameEach) {
    Input input;
    input.Push({.kind = Kind::KeyDown, .key = Key::Escape});
    input.BeginFrame(0.0);
    EXPECT_TRUE(input.GetKeyDown(Key::Escape) && input.GetKey(Key::Escape));
    // A key that is held down sends repeated events, which must not count as new presses.
    input.Push({.kind = Kind::KeyDown, .key = Key::Escape, .repeated = true});
    input.BeginFrame(0.1);
    EXPECT_TRUE(!input.GetKeyDown(Key::Escape) && input.GetKey(Key::Escape));
    input.Push({.kind = Kind::KeyUp, .key = Key::Escape});
    input.BeginFrame(0.2);
    EXPECT_TRUE(input.GetKeyUp(Key::Escape) && !input.GetKey(Key::Escape));
    input.BeginFrame(0.3);
    EXPECT_FALSE(input.GetKeyUp(Key::Escape));
}

TEST(InputTest, SecondFingerIsIgnoredWithoutMultiTouch) {
    Input input;
    input.multiTouch = false;
    const auto push = [&](InputEvent::Kind kind, int pointer) { input.Push({.kind = kind, .pointer = pointer}); };
    push(InputEvent::Kind::PointerDown, 1);
    push(InputEvent::Kind::PointerDown, 2);
    input.BeginFrame(0.0);
    ASSERT_EQ(input.Touches().size(), 1u);
    EXPECT_EQ(input.Touches()[0].fingerId, 1);
    push(InputEvent::Kind::PointerUp, 1);
    push(InputEvent::Kind::PointerUp, 2);
    // Finger 1 is lifted in the same frame, so finger 3 may take its place. Lifting the ignored
    // finger 2 must change nothing.
    push(InputEvent::Kind::PointerDown, 3);
    input.BeginFrame(0.1);
    // The last touch is checked, since the list may still hold the ended touch of finger 1 before
    // it.
    EXPECT_EQ(input.Touches().back().fingerId, 3);
}

}  // namespace
