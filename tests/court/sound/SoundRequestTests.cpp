#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "court/sound/requests/SoundRequestSystems.h"
#include "ecs/components/SoundStates.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "platform/loop/Engine.h"
#include "tests/court/presentation/CourtFixture.h"
#include "tests/gameplay/Rules.h"
#include "tests/gameplay/simulation/FlightFixture.h"

using namespace Gameplay;
using Audio::AudioEventType;
using Audio::GameState;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Sets the state of a match, and collects the sounds that the match requests.
class SoundRequestTest : public CourtFixture {
protected:
    SoundRequestTest() { match->setECSLocalGameState(true); }

    struct Request {
        AudioEventType type;
        int32_t value;
        bool operator==(const Request&) const = default;
    };
    std::vector<Request> TakeRequests() {
        early.Execute();
        frame.Execute();
        std::vector<Request> requests;
        for (GameEntity* entity : contexts.game().GetGroup(GameMatcher::ECSSoundRequest)) {
            requests.push_back({entity->eCSSoundRequest().Type,
                                entity->hasECSSingleIntParameter() ? entity->eCSSingleIntParameter().Value : -1});
            EXPECT_TRUE(entity->isECSLateDestroy());
            entity->Destroy();
        }
        return requests;
    }
    static Request Say(GameState state) { return {AudioEventType::DialogEvent, static_cast<int32_t>(state)}; }
    static Request React(GameState state) { return {AudioEventType::CrowdReaction, static_cast<int32_t>(state)}; }

    GameStateEntity* match = contexts.gameState().CreateEntity();
    ECSEarlyFixedSoundRequestSystems early{contexts, engine.random};
    ECSSoundRequestSystems frame{contexts};
};

TEST_F(SoundRequestTest, UmpireCallsEachShownDecisionOnce) {
    match->setECSFault(true);
    EXPECT_THAT(TakeRequests(), ElementsAre(Say(GameState::Fault)));
    EXPECT_THAT(TakeRequests(), IsEmpty()) << "once";
    match->AddECSRetryServe({.TimesTried = 1});
    EXPECT_THAT(TakeRequests(), ElementsAre(Say(GameState::StartRally), React(GameState::StartRally)));
    match->AddECSPoint(Team::A);
    EXPECT_THAT(TakeRequests(), ElementsAre(Say(GameState::Point), React(GameState::Point)));

    GameStateEntity* remote = contexts.gameState().CreateEntity();
    remote->setECSGameState(true);
    remote->setECSLet(true);
    EXPECT_THAT(TakeRequests(), IsEmpty()) << "the server's game state causes no calls";
}

TEST_F(SoundRequestTest, UmpireSaysTheViewersScoreFirst) {
    using Audio::UmpireScoreOneShot;
    const TennisCourtPropertiesAsset court = GameplayAssetsManager().CreateSinglesCourtProperties();
    ECSRules rules = OneServes(court);
    match->setECSLocalGameState(false);
    match->setECSGameState(true);
    match->AddECSRules(&rules);
    match->AddECSPoint(Team::A);
    match->AddECSScore({});
    GameEntity* viewer = contexts.game().CreateEntity();
    viewer->setECSCameraAnchor(true);
    viewer->AddECSTeam(Team::B);
    contexts.game().CreateEntity()->AddECSUmpire(&eye);

    const auto call = [&](int32_t teamA, int32_t teamB) -> std::string {
        match->eCSScore().ScoreTeamA = teamA;
        match->eCSScore().ScoreTeamB = teamB;
        match->setECSIntermission(false);
        match->setECSIntermission(true);
        frame.Execute();
        std::string heard;
        for (GameEntity* entity : contexts.game().GetGroup(GameMatcher::ECSSoundRequest)) {
            if (entity->eCSSoundRequest().Type == AudioEventType::UmpireScoreVO) {
                const auto& [own, other] = entity->eCSIntIntParameter();
                heard += std::to_string(own) + ":" + std::to_string(other);
            } else {
                const auto value = static_cast<UmpireScoreOneShot>(entity->eCSSingleIntParameter().Value);
                heard += value == UmpireScoreOneShot::Deuce ? "deuce" : "match point";
            }
            entity->Destroy();
        }
        return heard;
    };
    EXPECT_EQ(call(1, 2), "2:1");
    EXPECT_EQ(call(3, 1), "match point");
    EXPECT_EQ(call(3, 3), "deuce");
    EXPECT_EQ(call(3, 4), "match point");
    EXPECT_EQ(call(2, 4), "") << "no score is called after the match";
}

}  // namespace
