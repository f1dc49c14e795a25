/*
 * Feeds strokes, bounces and referee decisions into the rally and stroke state machines and
 * compares the announcements they make. Each listener appends its words to one string, so the
 * order of the announcements is checked as well as their number. Strokes go to the stroke machine
 * that the rally owns, and its results move the rally on.
 */
#include <gtest/gtest.h>

#include "gameplay/rules/automata/RallyDFA.h"

using namespace Gameplay;

namespace {

class RallyAutomaton : public testing::Test {
protected:
    RallyAutomaton() {
        const auto say = [this](const char* word) { return [this, word] { heard += word; }; };
        const auto sayWho = [this](const char* word) {
            return [this, word](int16_t player) { heard += word + std::to_string(player) + " "; };
        };
        subscriptions.push_back(rally.Fault.Add(say("fault ")));
        subscriptions.push_back(rally.Let.Add(say("let ")));
        subscriptions.push_back(rally.FirstServe.Add(say("first ")));
        subscriptions.push_back(rally.SecondServe.Add(say("second ")));
        subscriptions.push_back(rally.RallyStart.Add(say("next ")));
        subscriptions.push_back(rally.Point.Add(sayWho("point ")));
        subscriptions.push_back(rally.LosePoint.Add(sayWho("lost by ")));
        subscriptions.push_back(strokes.StrokeFirstBounce.Add(say("bounce ")));
    }

    std::string heard;
    RallyDFA rally{1, std::make_unique<StrokeDFA>()};
    IStrokeDFA& strokes = rally.GetStrokeDFA();
    // Declared last and therefore destroyed first, before the rally and the string that the
    // listeners write to.
    std::vector<Platform::Subscription> subscriptions;
};

TEST_F(RallyAutomaton, HandlesFaultLetAndAce) {
    rally.OnStartPoint(2);
    rally.OnDidntServe();
    rally.OnOfficialReviewUnnecessary();
    EXPECT_TRUE(rally.HasServeFault());
    rally.OnIntermissionEnded();
    EXPECT_TRUE(rally.IsSecondServeState());
    // A serve that touches the net and then lands in bounds is a let: it bounces, but doesn't
    // count as a serve that has happened.
    strokes.OnStroke(2);
    strokes.OnNetHit();
    strokes.OnBallLandedInBounds();
    EXPECT_EQ(heard, "first fault second let bounce ");
    EXPECT_EQ(strokes.CurrentState(), 7);
    EXPECT_FALSE(rally.HasServeAlreadyHappened());

    heard.clear();
    strokes.OnStroke(2);
    strokes.OnBallLandedInBounds();
    EXPECT_TRUE(rally.BallAlreadyBouncedAfterServe());
    // Nobody strikes the ball after its good bounce, so the server wins the point even though the
    // second landing is out of bounds.
    strokes.OnBallLandedOutOfBounds();
    rally.OnOfficialReviewNecessary();
    EXPECT_FALSE(rally.IsRallyRunning());
    rally.OnReviewEnded();
    rally.OnIntermissionEnded();
    EXPECT_EQ(heard, "bounce point 2 next ");
}

TEST_F(RallyAutomaton, DoubleFaultLosesThePoint) {
    strokes.OnStroke(1);
    strokes.OnBallLandedOutOfBounds();
    rally.OnOfficialReviewUnnecessary();
    rally.OnIntermissionEnded();
    strokes.OnStroke(1);
    strokes.OnBallLandedOutOfBounds();
    // The rally's reaction comes before the fixture's own word for the same bounce, hence "fault"
    // ahead of "bounce".
    EXPECT_EQ(heard, "fault bounce second lost by 1 bounce ");
}

TEST_F(RallyAutomaton, ImpossibleEventsThrow) {
    strokes.OnStroke(1);
    strokes.OnNetHit();
    try {
        strokes.OnStroke(2);
        // Reached if nothing was thrown. The message matters here too, which is why the exception
        // is caught by hand.
        FAIL();
    } catch (const std::invalid_argument& error) {
        EXPECT_STREQ(error.what(), "Flight, state number 4, cant receive an input of Stroke");
    }
    strokes.OnBallLandedInBounds();
    // The let makes this stroke a new serve, so the next one by player 1 is a return, for which a
    // net hit and a good landing can't be a let.
    strokes.OnStroke(2);
    strokes.OnBallLandedInBounds();
    strokes.OnStroke(1);
    strokes.OnNetHit();
    EXPECT_THROW(strokes.OnBallLandedInBounds(), std::invalid_argument) << "only a serve can be a let";
    EXPECT_EQ(strokes.CurrentState(), 6);
}

TEST_F(RallyAutomaton, CopyHasStateButNoListeners) {
    strokes.OnStroke(3);
    strokes.OnBallLandedInBounds();
    heard.clear();
    const auto copy = rally.Copy();
    EXPECT_EQ(copy->CurrentState(), RallyDFA::WAIT_STROKEDFA_STATE_NUMBER);
    IStrokeDFA& copiedStrokes = static_cast<RallyDFA&>(*copy).GetStrokeDFA();
    EXPECT_EQ(copiedStrokes.CurrentState(), 7);
    // The copy takes over the state number, but not who struck last, which was player 3.
    EXPECT_EQ(copiedStrokes.LastStrokerId(), -1);
    copiedStrokes.OnBallLandedInBounds();
    // The second bounce ends the copied rally through its own stroke machine, while the original
    // goes on waiting.
    EXPECT_EQ(copy->CurrentState(), RallyDFA::RALLY_POINT_STATE_NUMBER);
    EXPECT_EQ(rally.CurrentState(), RallyDFA::WAIT_STROKEDFA_STATE_NUMBER);
    EXPECT_EQ(heard, "");
}

}  // namespace
