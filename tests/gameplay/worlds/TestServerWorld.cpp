#include "tests/gameplay/worlds/TestServerWorld.h"

namespace Gameplay {

namespace {

template <class T>
void Fill(T& record, const char* json) {
    Platform::Json::ReadInto(Platform::Json::ParseDataFile(json), record);
}

}  // namespace

TestServerWorld::TestServerWorld(int32_t pointsToWin, RowSystems handedIn) {
    Fill(config.Parameters, R"({"serveTimeout": 5, "botMatchServeTimeout": 5, "latencyTolerance": 0.5,
                                "strokeTimeTolerance": 0.3})");
    Fill(court, R"({"negative": {"deuce": {"servePosition": [1, 0, -12], "receivePosition": [3, 0, -12]}},
                    "positive": {"deuce": {"servePosition": [-1, 0, 12], "receivePosition": [-3, 0, 12]}}})");
    rules = std::make_unique<ECSRules>(
        pointsToWin,
        std::make_unique<FixedAlternatedServer>(0, 0, 0, std::vector<TeamMember>{{2, Team::B}, {1, Team::A}}),
        std::make_shared<AdDeuceServeSideRule>(), std::make_shared<FixedCourtSideRule>(), court, true);

    GameEntity* globalClock = contexts.game().CreateEntity();
    globalClock->AddECSClock(0);
    globalClock->setECSGlobalClock(true);
    ball = contexts.game().CreateEntity();
    ball->AddECSBall(0, 0.0f, 0.033f);
    ball->AddECSClock(0);

    gameState = contexts.gameState().CreateEntity();
    gameState->setECSGameState(true);
    gameState->AddECSClock(0);
    gameState->AddECSRules(rules.get());
    gameState->AddECSRallyCounter(0);
    gameState->AddECSScore(0, 0);
    gameState->setECSStartGame(true);
    contexts.timeout().CreateEntity()->AddECSTimeoutsHealth(0, 0, 0, 0);
    AddPlayer(1, Team::A);
    AddPlayer(2, Team::B);

    systems = std::make_unique<ECSServerFixedUpdateSystems>(
        ServerWorld{remoteConfig, config, session, contexts, {}, "match", "local", "tour"}, handedIn);
    systems->Add<MatchCommentary>(contexts.gameState(), [this](int32_t tick, const std::string& words) {
        commentary.push_back(std::to_string(tick) + " " + words);
    });
}

void TestServerWorld::AddPlayer(int32_t id, Team team) {
    GameEntity* player = players.emplace_back(contexts.game().CreateEntity());
    player->AddECSPlayer(id, {});
    player->AddECSTeam(team);
    player->AddECSClock(0);
    player->AddECSReceivedInputServerTimestamp(0);
    player->AddECSConsumable("", "");
    player->AddECSGameplayAttributes(&attributes);
    GameStateEntity* stats = contexts.gameState().CreateEntity();
    stats->AddECSMatchStatsStringSkillsPoints(id, 0, 0, 0);
    stats->AddECSMatchStatsWinner(id, 0, 0, 0, 0);
    GameStateEntity* inbounds = contexts.gameState().CreateEntity();
    inbounds->AddECSInboundsArea(id);
    inbounds->AddECSRect({});
    GameStateEntity* walkArea = contexts.gameState().CreateEntity();
    walkArea->AddECSWalkArea(id);
    walkArea->AddECSRect({});
}

}  // namespace Gameplay
