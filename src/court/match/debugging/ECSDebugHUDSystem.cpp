/*
 * Gathers match data into texts and shows them in the debug HUD. For each view, Execute first
 * reads the swipe, the ball inputs, the opponent's shot and the stroke types, and then passes the
 * combined text to the view. The read methods overwrite stored texts only when they find matching
 * entities, so the last values survive after the entities are gone. Two timestamps decide how long
 * the swipe and score lines stay visible.
 */
#include "court/match/debugging/ECSDebugHUDSystem.h"

#include <cmath>

#include "core/util/NumberText.h"
#include "court/hud/UIDebugHUDView.h"
#include "ecs/generated/components/bot.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/sync/state/FieldText.h"

namespace Gameplay {

namespace {

std::string Whole(float value) { return Utils::FormatFixed(value, 0); }
// The sign is written separately so that zero and positive values get a plus.
std::string Signed(float value) { return (value < 0.0f ? "-" : "+") + Whole(std::abs(value)); }
// Formats the value and its percentage of the sum, such as "+12 (30%)".
std::string Part(float value, float sum) { return Signed(value) + " (" + Whole(value * 100.0f / sum) + "%)"; }

}  // namespace

ECSDebugHUDSystem::ECSDebugHUDSystem(const Platform::Time& time, GameContext& game, InputContext& input)
    : time(time),
      game(game),
      views(Needs(game.GetGroup(GameMatcher::ECSDebugHud))),
      swipes(game.GetGroup(GameMatcher::ECSSwipe)),
      swipers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSAim, GameMatcher::ECSSwipeTime))),
      balls(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBallScore, GameMatcher::ECSBallAdjustedScore, GameMatcher::ECSOwner))),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSClock,
                                               GameMatcher::ECSGameplayAttributes, GameMatcher::ECSPlayer,
                                               GameMatcher::ECSStrokeContact)
                                .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServing)
                                .NoneOf(GameMatcher::ECSFakeStrokeAnimation))),
      ballInputs(input.GetGroup(InputMatcher::AnyOf(InputMatcher::ECSThrowInput, InputMatcher::ECSReceiveBallInput))) {}

// All reading happens inside the loop, so without a view nothing is read.
void ECSDebugHUDSystem::Execute() {
    for (const GameEntity* view : views) {
        ReadSwipe();
        // A throw or receive input shows the score lines for another three seconds, even if the
        // scores haven't changed.
        if (!ballInputs.Empty()) scoresTimestamp = time.time;
        ReadOpponentsShot();
        ReadStrokeTypes();
        view->eCSDebugHud().View->Show(GetDebugString());
    }
}

// Needs both a swipe and a local player with an aim and a swipe time. A swipe of 0.25 seconds at a
// normalized speed of 0.8 becomes 250.00ms and 80%.
void ECSDebugHUDSystem::ReadSwipe() {
    for (const GameEntity* swipe : swipes) {
        for (const GameEntity* player : swipers) {
            swipeText = GetSwipeText(swipe->eCSSwipe().Buffer.GetSwipeTime() * 1000.0f,
                                     player->eCSAim().NormalizedSpeed * 100.0f);
            // A swipe also brings back the score lines, so that they can be compared with it.
            swipeTimestamp = scoresTimestamp = time.time;
        }
    }
}

void ECSDebugHUDSystem::ReadOpponentsShot() {
    for (const GameEntity* ball : balls) {
        // Only balls that belong to a remote player count. A ball of the local player leaves the
        // texts of the opponent's last shot in place. The owner's id must belong to a player
        // entity, since the result is dereferenced.
        if (!game.GetEntitiesWithECSPlayer(ball->eCSOwner().Id).SingleEntity()->isECSRemote()) continue;
        const ECSBallScoreComponent& score = ball->eCSBallScore();
        const ECSBallAdjustedScoreComponent& adjustment = ball->eCSBallAdjustedScore();
        const auto number = [](int32_t value) { return static_cast<float>(value); };
        adjustedScoreText = GetAdjustedScore(number(score.Score), adjustment.BallAngleScore,
                                             adjustment.InputPositionScore, adjustment.StrokePowerScore);
        rawScoreText = GetBallScore(number(score.Score), number(score.ScoreHeight), number(score.ScoreDistance),
                                    number(score.ScoreSpeed), number(score.ScoreHandicapTime));
    }
}

// Players with a fake stroke animation aren't in this group, so their previous stroke type stays
// on the screen meanwhile.
void ECSDebugHUDSystem::ReadStrokeTypes() {
    for (const GameEntity* player : players)
        (player->isECSLocalPlayer() ? localStroke : opponentStroke) = FieldText(player->eCSStrokeContact().StrokeType);
}

// The stroke types are always shown. The other lines disappear when their timestamp is three
// seconds old.
std::string ECSDebugHUDSystem::GetDebugString() const {
    std::string text = "玩家: " + localStroke + "\n对手: " + opponentStroke + "\n";
    if (IsRecent(swipeTimestamp)) text += swipeText + "\n";
    if (IsRecent(scoresTimestamp)) text += adjustedScoreText + "\n" + rawScoreText;
    return text;
}

std::string ECSDebugHUDSystem::GetSwipeText(float milliseconds, float percentOfSpeed) {
    return "Swipe Time: " + Utils::FormatFixed(milliseconds, 2) + "ms   &   Norm Speed: " + Whole(percentOfSpeed) + "%";
}

// The percentages are shares of the adjusted total. A ball score of 50 with 10 for the angle, -5
// for the input and 20 for the power gives 75, and the parts read "+10 (13%)", "-5 (-7%)" and "+20
// (27%)".
std::string ECSDebugHUDSystem::GetAdjustedScore(float ballScore, float angle, float inputPosition, float power) {
    const float all = ballScore + angle + inputPosition + power;
    return "adjusted score " + Whole(all) + "   angle: " + Part(angle, all) + "   input: " + Part(inputPosition, all) +
           "   power: " + Part(power, all);
}

std::string ECSDebugHUDSystem::GetBallScore(float ballScore, float height, float distance, float speed,
                                            float handicap) {
    // Here the percentages relate to these fixed maximums and not to the ball score: a distance
    // score of 20 reads "+20 (50%)", and a speed score of 45 reads "+45 (75%)".
    constexpr float MostForDistance = 40.0f, MostForSpeed = 60.0f;
    return "score " + Whole(ballScore) + "   h: " + Whole(height) + "   dist.: " + Part(distance, MostForDistance) +
           "   speed: " + Part(speed, MostForSpeed) + "   handicap: " + Whole(handicap);
}

}  // namespace Gameplay
