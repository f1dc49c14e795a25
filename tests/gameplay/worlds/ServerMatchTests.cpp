/*
 * Plays three seeded matches to the end, then feeds each one's recorded inputs to a second match
 * with the same seed and expects the same commentary.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "tests/gameplay/worlds/ServerMatch.h"

using namespace Gameplay;

namespace {

// The cap makes a match that never ends fail the test instead of hanging it.
void PlayToTheEnd(ServerMatch& match) {
    for (int step = 0; step < 40000 && !match.IsOver(); ++step) match.Step();
}

// Drops the ticks, so only the words and their order are compared.
std::string Words(const ServerMatch& match) {
    std::string text;
    for (const std::string& line : match.commentary) text += line.substr(line.find(' ') + 1) + "\n";
    return text;
}

TEST(ServerMatch, MatchEndsAndItsReplayIsIdentical) {
    for (int seed = 1; seed <= 3; ++seed) {
        ServerMatch match(7, seed);
        PlayToTheEnd(match);
        ASSERT_EQ(match.session.ends.size(), 1u) << match.commentary.back();
        const RecordingSession::MatchEnd& end = match.session.ends[0];
        EXPECT_LE(end.health.MaxTicksUnhealth, 1) << "a timer must always be running";

        ServerMatch again(7, seed);
        again.Replay(end.inputs);
        PlayToTheEnd(again);
        EXPECT_EQ(Words(again), Words(match));
    }
}

}  // namespace
