/*
 * Compares the game state with what was seen in the previous step and passes each piece of news,
 * with its tick, to the `say` callback. Serve setups last one step and are told directly. Calls,
 * pauses and the end of the game last longer, so a flag for each makes sure that only their
 * beginning is told. The flags belong to the system and not to an entity, so one instance can
 * follow only one match.
 */
#include "gameplay/rules/rally/MatchCommentary.h"

#include <algorithm>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

namespace {

std::string Name(Team team) { return team == Team::B ? "team B" : "team A"; }

}  // namespace

MatchCommentary::MatchCommentary(GameStateContext& gameState, Say say)
    : gameStates(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSClock,
                                                            GameStateMatcher::ECSScore, GameStateMatcher::ECSRules))),
      say(std::move(say)) {}

void MatchCommentary::Execute() {
    for (const GameStateEntity* match : gameStates) {
        const auto tell = [&](const std::string& words) { say(match->eCSClock().Tick, words); };

        if (match->hasECSStartRally()) {
            tell("Player " + std::to_string(match->eCSStartRally().ServerId) + " serves at " + Score(*match));
        } else if (match->hasECSRetryServe()) {
            tell(match->eCSRetryServe().IsLet ? "The serve is played again" : "Second serve");
        }

        // A call stays in the game state until the pause is over, so it is told only in the step
        // in which it appears. The flag drops when the call is removed, which makes the next call
        // news again.
        const bool call = match->isECSFault() || match->isECSLet() || match->hasECSPoint();
        if (call && !called) {
            const std::string words = match->isECSFault() ? "Fault"
                                      : match->isECSLet() ? "Let"
                                                          : "Point for " + Name(match->eCSPoint().ScoringTeam);
            tell(match->isECSOfficialReview() ? words + ", under official review" : words);
        }
        called = call;

        const bool pause = match->isECSIntermission();
        // The new score is told when the pause begins, and only after a point, since a fault or
        // let doesn't change it.
        if (pause && !paused && match->hasECSPoint()) tell(Score(*match));
        paused = pause;

        if (match->hasECSEndGame() && !over) {
            const auto& [winner, forfeiters] = match->eCSEndGame();
            // Never reset, so the result is told once.
            over = true;
            if (forfeiters.empty()) {
                tell("Game, " + Name(winner) + " wins");
            } else {
                tell("Player " + std::to_string(forfeiters.front()) + " gives up");
            }
        }
    }
}

std::string MatchCommentary::Score(const GameStateEntity& gameState) const {
    const auto [scoreA, scoreB] = gameState.eCSScore();
    const int32_t pointsToWin = gameState.eCSRules().Rules->PointsToWinGame();
    std::string score = std::to_string(scoreA) + ":" + std::to_string(scoreB);
    // Checked first, so that a won game is never described as an advantage.
    if (gameState.eCSScore().IsGame(pointsToWin)) return score;
    // If 4 points win, 3:3 is deuce. A score of 4:3 that IsGame doesn't accept as a win yet is an
    // advantage for team A.
    if (scoreA == scoreB && scoreA == pointsToWin - 1) return score + ", deuce";
    if (std::max(scoreA, scoreB) == pointsToWin) {
        return score + ", advantage " + Name(scoreA > scoreB ? Team::A : Team::B);
    }
    return score;
}

}  // namespace Gameplay
