/*
 * Reports the player's path through the tutorial and the training camp. Most methods turn their
 * arguments and the player's progress into one event, with small helpers for body data and for the
 * two kinds of counters. A few setters send nothing and only store values that later events need:
 * practice counts for an app pause, the tutorial stage for hits and points, and the start time for
 * the total duration. Those setters must therefore run before the events that read them.
 */
#include "flight/NewTennisBallTrajectory.h"
#include "metagame/analytics/AnalyticsText.h"
#include "metagame/analytics/AppAnalytics.h"

namespace Analytics {

namespace {

using Marrowvale::AnalyticsParameters;

// The prefix lets one event describe both players, giving for example PlayerHeight and
// OpponentHeight. Handedness is stored as LeftHanded but sent as RightHanded, so a stored false is
// sent as true.
AnalyticsParameters Body(const std::string& whose, const Gameplay::PlayerProfile& profile) {
    const Metagame::PhysicsAttributes& physics = profile->AttributesWrapper.Physics;
    return {{whose + "RightHanded", !physics.LeftHanded},
            {whose + "Height", physics.Height},
            {whose + "Speed", physics.CharacterSpeed}};
}

// The two Counts overloads are picked by argument type: this one covers the tutorial drills, the
// other the training camp.
AnalyticsParameters Counts(const DrillCounts& counts) {
    return {{"BallsHit", counts.ballsHit},
            {"InCourtMisses", counts.inCourtMisses},
            {"SideCourtMisses", counts.sideCourtMisses},
            {"OutCourtMisses", counts.outCourtMisses},
            {"SwipeMisses", counts.swipeMisses},
            {"NormalizedSwipeSpeed", counts.normalizedSwipeSpeed},
            {"TotalStrokes", counts.totalStrokes}};
}

AnalyticsParameters Counts(const PracticeCounts& counts) {
    return {{"ElapsedTime", counts.elapsedTime},
            {"TotalPoints", counts.totalPoints},
            {"BallsWithPoints", counts.ballsWithPoints},
            {"BallsWithoutPoints", counts.ballsWithoutPoints}};
}

}  // namespace

void AppAnalytics::TutorialStepCompleted(const std::string& step) {
    // The step is part of the event name, so "Serve" would send TutorialStepCompleted_Serve and
    // each step counts as a separate event. The empty list is there only to reach the third
    // argument, which no other call here passes.
    SendEvent("TutorialStepCompleted_" + step, {}, true);
}

// Keeps a copy of the counts for TrainingCampInterruptedOnApplicationPause, which gets no
// arguments. It has to be called as the counts change, or a pause reports old numbers.
void AppAnalytics::SetPracticeMemory(const PracticeCounts& counts) { practice = counts; }
// Puts the stored counts back to their defaults, so that a later pause does not report the
// previous practice.
void AppAnalytics::ResetPracticeMemory() { practice = {}; }

// Common start for the training camp's enter, end and interrupted events, read afresh on each
// call.
AppAnalytics::Parameters AppAnalytics::Progress() const {
    return {{"HighestUnlockedTour", HighestTour().TourNumber}, {"PlayerTrophies", player.Trophies()}};
}

void AppAnalytics::TrainingCampEnter() { SendEvent("EnteredTrainingCamp", Progress()); }

void AppAnalytics::TrainingCampHitBall(const PracticeHit& hit) {
    // Positions are turned into text before being sent, while speeds, distance and heights are
    // passed on as they come in the hit.
    SendEvent("TrainingCampHitBall", {{"PlayerId", player.PublicId()},
                                      {"MatchCount", player.TotalMatches()},
                                      {"BallSpeed", hit.ballSpeed},
                                      {"BallSpeedOut", hit.ballSpeedOut},
                                      {"Distance", hit.distance},
                                      {"BallHeight", hit.ballHeight},
                                      {"BallRelativeHeight", hit.ballRelativeHeight},
                                      {"PlayerPosition", VectorText(hit.playerPosition)},
                                      {"BallLandingPosition", VectorText(hit.ballLandingPosition)},
                                      {"BallLandedInbounds", hit.ballLandedInbounds},
                                      {"BallPoints", hit.ballPoints}});
}

void AppAnalytics::TrainingCampEnd(const PracticeCounts& counts) {
    SendEvent("TrainingCampEnd", Progress().Add(Counts(counts)));
}
void AppAnalytics::TrainingCampInterruptedOnExit(const PracticeCounts& counts) {
    // Shares its event name with the application pause case; only Reason separates the two. The
    // counts come from the argument, not from the stored practice.
    SendEvent("TrainingCampInterrupted", Progress().Add(Counts(counts)).Add({{"Reason", "PressedExit"}}));
}
void AppAnalytics::TrainingCampInterruptedOnApplicationPause() {
    // Reads the stored practice because the pause has no counts to pass in. The keys match those
    // from Counts, though their order differs, so a counter added there must be added here as
    // well.
    SendEvent("TrainingCampInterrupted", Progress().Add({{"BallsWithPoints", practice.ballsWithPoints},
                                                         {"BallsWithoutPoints", practice.ballsWithoutPoints},
                                                         {"TotalPoints", practice.totalPoints},
                                                         {"ElapsedTime", practice.elapsedTime},
                                                         {"Reason", "ApplicationPause"}}));
}

// Remembers the stage that TutorialHitBall and TutorialPointHappenedEvent attach to their events.
// Those events keep sending the old stage until this is called again.
void AppAnalytics::SetOnboardMemory(int32_t stage) { tutorialStage = stage; }
// Marks the moment from which TutorialCompleted measures its duration. Calling it again restarts
// the measurement.
void AppAnalytics::SetOnboardingStartMemory() { onboardingStart = Now(); }
void AppAnalytics::TutorialLetsHitBallsScreen() { SendEvent("TutorialLetsHitBallsScreen"); }
void AppAnalytics::TutorialHitStrongShotsScreen() { SendEvent("TutorialHitStrongShotsScreen"); }
void AppAnalytics::TutorialFinalScreen() { SendEvent("TutorialFinalScreen"); }
void AppAnalytics::TutorialWinScreen() { SendEvent("TutorialWinScreen"); }
void AppAnalytics::TutorialStartTrainingMatch() { SendEvent("TutorialStartTrainingMatch"); }
void AppAnalytics::TutorialTapScreen() { SendEvent("TutorialTapScreen"); }

void AppAnalytics::TutorialStartMatch(int32_t tourNumber, const std::string& matchId, const Gameplay::PlayerProfile& me,
                                      const Gameplay::PlayerProfile& opponent) {
    // Trophies come from the two profiles passed in, not from the stored player. This method does
    // not set match.start, which the won and lost events subtract from the current time.
    SendEvent("TutorialStartMatch", Parameters({{"MatchId", matchId},
                                                {"MatchCount", player.TotalMatches()},
                                                {"HighestUnlockedTour", HighestTour().TourNumber},
                                                {"Tour", tourNumber},
                                                {"PlayerTrophies", me->Trophies}})
                                        .Add(Body("Player", me))
                                        .Add({{"OpponentTrophies", opponent->Trophies}, {"OpponentId", opponent.Id}})
                                        .Add(Body("Opponent", opponent)));
}

void AppAnalytics::TutorialHitBall(const TutorialHit& hit, const Gameplay::NewTennisBallTrajectory& trajectory) {
    // Speed out is the trajectory's velocity at time 0, when the flight begins, and it is sent as
    // vector text instead of a single number. The landing position also comes from the trajectory,
    // but the in-bounds flag is taken from the hit and not worked out again here.
    SendEvent("TutorialHitBall", {{"IsService", hit.isServe},
                                  {"PlayerId", player.PublicId()},
                                  {"BallSpeed", hit.contact.BallSpeedAtStrokePosition},
                                  {"BallSpeedOut", VectorText(trajectory.VelocityAtTime(0.0f))},
                                  {"Distance", hit.contact.StrokeDistance},
                                  {"BallHeight", hit.contact.BallHeight},
                                  {"BallRelativeHeight", hit.contact.BallRelativeHeight},
                                  {"TutorialStage", tutorialStage},
                                  {"PlayerPosition", VectorText(hit.playerPosition)},
                                  {"OpponentPosition", VectorText(hit.opponentPosition)},
                                  {"BallLandingPosition", VectorText(trajectory.BouncePosition(1))},
                                  {"BallLandedInbounds", hit.ballWillLandInbounds},
                                  {"PlayerPoints", hit.playerPoints},
                                  {"OpponentPoints", hit.opponentPoints}});
}

void AppAnalytics::TutorialPointHappenedEvent(const PointResult& point) {
    // The event name depends on whether the winning team is the player's own, while the parameters
    // are the same either way. If the winner is team 1 and the player is in team 0,
    // TutorialLostPoint is sent.
    SendEvent(point.winnerTeam == point.playerTeam ? "TutorialWonPoint" : "TutorialLostPoint",
              {{"PointType", point.winnerPoint},
               {"PlayerId", player.PublicId()},
               {"TutorialStage", tutorialStage},
               {"PlayerPoints", point.playerPoints},
               {"OpponentPoints", point.opponentPoints},
               {"Score", point.ballScore}});
}

void AppAnalytics::TutorialWonMatch(int32_t opponentScore, int32_t softCurrencyDelta) {
    // ElapsedTime is counted from match.start, so a start of 1000 and a current time of 1180 give
    // 180 in the clock's unit. OpponentAbandoned is fixed to false, as this method has no argument
    // for it.
    SendEvent("TutorialWonMatch", Parameters({{"OpponentScore", opponentScore}, {"OpponentAbandoned", false}})
                                      .Add(RememberedMatch())
                                      .Add({{"MatchCount", player.TotalMatches()},
                                            {"Tour", HighestTour().TourNumber},
                                            {"ElapsedTime", Now() - match.start}}));
    // Sent after the match event and without a check for zero, unlike the entry costs in
    // EnteredTournament, so a win without coins still produces a variation event.
    CoinsVariation(softCurrencyDelta, "MatchWon");
}
void AppAnalytics::TutorialLostMatch(int32_t playerScore, int32_t softCurrencyDelta) {
    SendEvent("TutorialLostMatch", Parameters({{"PlayerScore", playerScore}})
                                       .Add(RememberedMatch())
                                       .Add({{"MatchCount", player.TotalMatches()},
                                             {"Tour", HighestTour().TourNumber},
                                             {"ElapsedTime", Now() - match.start}}));
    // The amount is passed on unchanged, so the caller must give it the right sign: a loss of 100
    // coins has to arrive as -100.
    CoinsVariation(softCurrencyDelta, "MatchLost");
}

void AppAnalytics::TutorialPointsRoundChanged(int32_t round, const DrillCounts& counts) {
    SendEvent("TutorialPointsRoundChanged", Parameters({{"Round", round}}).Add(Counts(counts)));
}
void AppAnalytics::TutorialStepChanged(int64_t elapsedTime, int32_t tutorialStep, const DrillCounts& counts) {
    SendEvent("TutorialStepChanged",
              Parameters({{"ElapsedTime", elapsedTime}, {"TutorialStep", tutorialStep}}).Add(Counts(counts)));
}

void AppAnalytics::TutorialUpgradeRacket(const std::string& itemId, int32_t softCurrencyCost,
                                         int32_t hardCurrencyCost) {
    // Must be called after the upgrade has been applied and paid for, because the old values are
    // worked back from the current ones. An item now at level 4 is reported as going from 3 to 4.
    // A balance of 700 after paying 300 is reported as 1000 before. Calling it earlier would shift
    // every old and new value.
    const Metagame::PlayerItem item = inventory.GetPlayerItemInfo(itemId);
    // Balances are held in 64 bits, so adding the cost back is not limited to the int32_t range.
    const int64_t soft = player.SoftCurrency(), hard = player.HardCurrency();
    SendEvent("TutorialUpgradeRacket", {{"CardLevelOld", item->Level - 1},
                                        {"CardLevelNew", item->Level},
                                        {"PlayerSoftCurrencyNew", soft},
                                        {"PlayerSoftCurrencyOld", soft + softCurrencyCost},
                                        {"PlayerHardCurrencyNew", hard},
                                        {"PlayerHardCurrencyOld", hard + hardCurrencyCost},
                                        {"CardName", item->ItemId},
                                        {"Successful", true},
                                        {"SoftCurrencyPrice", softCurrencyCost},
                                        {"HardCurrencyPrice", hardCurrencyCost}});
}
void AppAnalytics::TutorialChangeName(const std::string& newNick) {
    SendEvent("TutorialChangeName", {{"NewNick", newNick}});
}
// Needs SetOnboardingStartMemory to have run first. With a stored start of 5000 and a current time
// of 5090, Duration is 90.
void AppAnalytics::TutorialCompleted() { SendEvent("TutorialCompleted", {{"Duration", Now() - onboardingStart}}); }

}  // namespace Analytics
