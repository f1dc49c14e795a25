// How the tuning plays: whole matches between two scripted people with the same cards, or not quite the same. The
// figures to look at are the counters:
//
//   strokes      of a point, the serve being one; four to eight make good tennis
//   first_in     the share of first serves that are played on with
//   points_a     the share of points that the first player wins
//   backhands    the share of strokes on that side; the rest are mostly forehands
//   score        how comfortably the balls were met, 0 to 100
//   minutes      of a match
//
// A run is named Rallies/LEVEL_A/LEVEL_B/SWIPE, the swipe being 0 for middling ones and 1 for wild ones.
//
// Reached so far, over a hundred matches each: beginners play 5.9 strokes a point, the best 8.2; 68 to 79 % of first
// serves go in. Wild swipes end a point after 2.8 strokes, and 42 % of first serves go in. One level more wins 52 % of
// the points, nine levels more 72 %.

#include <benchmark/benchmark.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/flight/TrajectoryPlanner.h"
#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"
#include "match/building/MatchManager.h"
#include "metagame/model/PhysicsAggregator.h"
#include "net/messages/InputMessage.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "platform/random/SeededRandom.h"
#include "tests/gameplay/RecordingSession.h"

using namespace Gameplay;

namespace {

struct Figures {
    int points = 0, pointsOfA = 0, serves = 0, strokes = 0, backhands = 0, ticks = 0;
    double score = 0;
};

// Two people who play at the corners, with the error that their grades bring, and now and then miss a ball.
class People {
public:
    People(const MatchBelongings& belongings, Contexts& contexts, RecordingSession& session, int32_t seed, bool wild,
           Figures& figures)
        : belongings(belongings), contexts(contexts), session(session), random(seed), wild(wild), figures(figures) {}

    void Play() {
        for (GameEntity* player : contexts.game().GetGroup(GameMatcher::ECSPlayer)) Play(*player);
    }

private:
    float Between(float from, float to) { return from + (to - from) * static_cast<float>(random.NextDouble()); }
    int32_t Now() { return contexts.game().GetGroup(GameMatcher::ECSGlobalClock).SingleEntity()->eCSClock().Tick + 1; }
    GameStateEntity& State() { return *contexts.gameState().GetGroup(GameStateMatcher::ECSGameState).SingleEntity(); }

    template <class Component>
    void Send(InputMessageType type, const Component& component) {
        InputMessage message;
        message.Inputs.push_back(InputMessage::Serialize(type, State().eCSRallyCounter().Rally, component));
        session.OnInputsHandler(message, component.OwnerId);
    }

    void Play(GameEntity& player) {
        const int32_t id = player.eCSPlayer().Id;
        const GameStateEntity& state = State();
        const bool serves = state.hasECSServe() && state.eCSServe().ServerId == id;
        if (serves && !player.hasECSServing()) {
            const bool isReady = state.hasECSFixedTimer() &&
                                 state.eCSFixedTimer().Ticks == state.eCSServe().TicksDuration - 20;
            if (isReady) Send(InputMessageType::ThrowInput, ECSThrowInputComponent{Now(), id});
        } else if (player.hasECSStrokeContact() && player.eCSStrokeContact().StrokeTick == Now()) {
            if (Between(0, 1) > 0.02f) Strike(player);
        } else if (!contexts.timeout().GetEntitiesWithECSReceivePositionTimeout(player.eCSTeam().Team).Empty()) {
            Send(InputMessageType::ECSReceiveBallInput, ECSReceiveBallInputComponent{Now(), id, 0});
        }
    }

    void Strike(GameEntity& player) {
        const bool serving = player.hasECSServing();
        const ECSStrokeContactComponent& contact = player.eCSStrokeContact();
        const auto score = static_cast<float>(
            contexts.game().GetGroup(GameMatcher::ECSBall).SingleEntity()->eCSBallScore().Score);
        const float speed = wild ? Between(0.6f, 1.0f) : Between(0.25f, 0.75f);
        const Vector3 aim = Aim(player, serving);
        const float timeToLand = TimeToLand(player, aim, speed, serving ? 100.0f : score);
        const Vector3 target = Stray(aim, score, speed);
        const Vector3 velocity =
            TrajectoryMath::GetWorldSpaceInitialVelocity(Air(), contact.StrokePoint, target, timeToLand);

        figures.serves += serving;
        figures.strokes += !serving;
        figures.backhands += StrokeTypeExtensionUtil::IsBackhand(contact.StrokeType);
        if (!serving) figures.score += score;
        Send(InputMessageType::StrokeInput, ECSStrokeInputComponent{Now(), player.eCSPlayer().Id, 0, velocity, aim, speed,
                                                                    velocity, 1.0f, 0.2f});
    }

    TrajectoryMath::WorldConstants Air() { return {1.0f, -9.8f, State().eCSCourtTerrain().TerminalVelocity()}; }

    // Well inside the lines, to either side.
    Vector3 Aim(const GameEntity& player, bool serving) {
        const Rect area = contexts.gameState()
                              .GetEntitiesWithECSInboundsArea(player.eCSPlayer().Id)
                              .SingleEntity()
                              ->eCSRect()
                              .Value;
        const float away = area.y < 0.0f ? -1.0f : 1.0f;
        if (serving) return {area.Center().x + Between(-1.1f, 1.1f), 0.0f, away * Between(4.2f, 5.4f)};
        const float side = Between(-1.0f, 1.0f) < 0.0f ? -1.0f : 1.0f;
        return {side * (area.XMax() - Between(0.7f, 2.6f)), 0.0f, away * (area.height - Between(0.9f, 3.5f))};
    }

    float TimeToLand(const GameEntity& player, Vector3 aim, float speed, float score) {
        const Vector3 from = player.eCSStrokeContact().StrokePoint;
        const float maxSpeed = player.eCSGameplayAttributes().MaxShotSpeed();
        const float clearance = 1.033f * belongings.rules->GetNetHeight(aim - from, from);
        const float overNet =
            TrajectoryPlanner(Air()).CalculateMinTimeToLandToReachTarget(Air(), {from, aim, maxSpeed}, clearance);
        const float shortest = std::min(1.0f, std::max((aim - from).Magnitude() / maxSpeed, overNet));
        const float longest = belongings.remoteConfig.MaxTTL;
        const float increase = belongings.assets->Config.Parameters.TimeToLandIncreaseByScore(score);
        return std::min(longest, shortest + (longest - shortest) * (1.0f - speed) + increase);
    }

    Vector3 Stray(Vector3 aim, float score, float speed) {
        const GameplayParamsAsset& parameters = belongings.assets->Config.Parameters;
        const float deviation =
            parameters.RadialErrorByScore(score) * parameters.RadialErrorMultiplierBySwipeNormalizedSpeed(speed);
        const float drawn = std::sqrt(-2.0f * std::log(Between(0.01f, 1.0f))) * 0.8171f * deviation;
        const float radius = std::min(drawn, 2.0f * deviation);
        const float angle = Between(0.0f, 2.0f * Platform::Mathf::Pi);
        return aim + Vector3{radius * std::cos(angle), 0.0f, radius * std::sin(angle)};
    }

    const MatchBelongings& belongings;
    Contexts& contexts;
    RecordingSession& session;
    Platform::SeededRandom random;
    bool wild;
    Figures& figures;
};

class Club {
public:
    Club() {
        const auto ladder = Platform::AssetsFolder() / "metagame/Tours.json";
        tours.UpdateConfig(Platform::LoadDataAsset<boost::json::value>(ladder).as_object());
    }

    void PlayMatch(int32_t seed, int levelOfA, int levelOfB, bool wild, Figures& figures) {
        Metagame::ServerMatchmakingData matchmaking;
        matchmaking.TourId = "Tour1";
        matchmaking.P1 = Player("a", Team::A, levelOfA);
        matchmaking.P2 = Player("b", Team::B, levelOfB);
        RecordingSession session;
        const MatchBelongings* belongings = nullptr;
        auto match = MatchManager({engine, parameters, configuration, items, tours})
                         .CreateServerMatch(
                             {}, CreateServerMatchData(matchmaking, {{"a", 1}, {"b", 2}}, seed, 0, "local"), {}, session,
                             [&](MatchBelongings& built, Contexts&, RowSystems&) { belongings = &built; });
        People people(*belongings, match.Contexts(), session, seed, wild, figures);
        match.Start();
        for (int step = 0; step < 40000 && session.ends.empty(); ++step, ++figures.ticks) {
            people.Play();
            match.GameLoop()->OnFixedStep();
        }
        if (!session.ends.empty()) {
            figures.pointsOfA += session.ends[0].scores[Team::A];
            figures.points += session.ends[0].scores[Team::A] + session.ends[0].scores[Team::B];
        }
        match.Destroy();
        engine.RunFrame();
    }

private:
    std::shared_ptr<PlayerServerMatchmakingProfile> Player(const char* id, Team team, int level) {
        auto player = std::make_shared<PlayerServerMatchmakingProfile>();
        player->PlayerId = id;
        player->Team = team;
        for (const char* card : {"character-alma", "racket-club", "shoes-canvas", "grip-cotton", "wristband-plain",
                                 "trainer-school", "workout-jogging"}) {
            player->EquippedItems.push_back({card, level});
        }
        player->AttributesWrapper = Metagame::PhysicsAggregator(items).GetAttributes(player->EquippedItems);
        return player;
    }

    Platform::Engine engine;
    GameplayParametersManager parameters;
    Utils::ReleaseRuntimeConfigurationUtil configuration;
    Metagame::ItemConfigCollection items =
        Metagame::ItemConfigCollection::Load(Platform::AssetsFolder() / "metagame/Items.json");
    Metagame::TourConfig tours;
};

void Rallies(benchmark::State& state) {
    Club club;
    Figures figures;
    int32_t seed = 0;
    for (auto _ : state) {
        club.PlayMatch(++seed, static_cast<int>(state.range(0)), static_cast<int>(state.range(1)), state.range(2), figures);
    }
    const double points = figures.points;
    state.counters["strokes"] = figures.strokes / points + 1.0;
    state.counters["first_in"] = 2.0 - figures.serves / points;
    state.counters["points_a"] = figures.pointsOfA / points;
    state.counters["backhands"] = static_cast<double>(figures.backhands) / figures.strokes;
    state.counters["score"] = figures.score / figures.strokes;
    state.counters["minutes"] = figures.ticks * 0.05 / 60.0 / static_cast<double>(state.iterations());
}
BENCHMARK(Rallies)
    ->Args({0, 0, 0})
    ->Args({4, 4, 0})
    ->Args({9, 9, 0})
    ->Args({4, 4, 1})
    ->Args({5, 4, 0})
    ->Args({9, 0, 0})
    ->Iterations(100)
    ->Unit(benchmark::kMillisecond);

}  // namespace
