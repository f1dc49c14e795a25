// Simulates the ball and the players with scripted inputs.

#include <gtest/gtest.h>

#include <bit>
#include <sstream>

#include "core/config/Defines.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "flight/FixedStep.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/Files.h"
#include "platform/random/SeededRandom.h"
#include "tests/gameplay/simulation/ScriptedMatch.h"

using namespace Gameplay;
using Platform::Vector3;

namespace {

const Vector3 ServiceBox{-2, 0, 5};

// Tosses the ball and strikes it at the planned moment. Returns after the racket has hit the ball.
void Serve(ScriptedMatch& match, Vector3 target, float timeToLand) {
    match.Throw();
    match.Step();
    while (match.Tick() + 1 < match.server->eCSStrokeContact().StrokeTick) match.Step();
    match.Stroke(*match.server, target, timeToLand);
    while (!match.ball->hasECSStrokeCollision()) match.Step();
}

TEST(Serve, ServeIsTossedStruckAndLandsInTheBox) {
    ScriptedMatch match;
    match.Throw();
    match.Step();
    const int32_t toss = match.Tick();
    const Vector3 stands = match.server->eCSPosition().Position;
    EXPECT_NEAR(Distance(match.BallPosition(), {stands.x, 1.35f, stands.z}), 0, 0.001f);
    EXPECT_TRUE(match.ball->isECSThrow() && match.ball->isECSInGame());
    EXPECT_TRUE(match.server->hasECSServing() && match.server->isECSLockedMovement());
    for (const GameEntity* entity : {match.server, match.ball}) {
        EXPECT_EQ(entity->eCSStrokeContact().StrokeTick, toss + 16);
        EXPECT_EQ(entity->eCSStrokeContact().StrokeType, StrokeType::Service | StrokeType::Body | StrokeType::Medium);
    }

    while (match.Tick() < toss + 15) match.Step();
    match.Stroke(*match.server, ServiceBox, 0.7f);
    match.Step();
    EXPECT_NEAR(Distance(match.BallPosition(), match.server->eCSStrokeContact().StrokePoint), 0, 0.001f);
    const int32_t swingEnds = match.Tick() + match.server->eCSStroking().TicksDuration;
    const int32_t meets = match.server->eCSStroking().CollisionTick;
    EXPECT_EQ(meets, match.Tick() + 2);
    EXPECT_FALSE(match.server->hasECSServing());

    while (match.Tick() < meets) match.Step();
    EXPECT_EQ(match.ball->eCSStrokeCollision().PlayerId, match.server->eCSPlayer().Id);
    EXPECT_TRUE(match.server->isECSStroked());
    EXPECT_FALSE(match.server->isECSLockedMovement() || match.server->hasECSStrokeContact());
    EXPECT_EQ(match.server->eCSStrokeSeed().StrokeSeed, 1 + 2);
    EXPECT_TRUE(match.ball->isECSService() && match.ball->isECSValidTrajectory() && match.ball->isECSLandInbounds());
    EXPECT_FALSE(match.ball->isECSThrow() || match.ball->isECSLet() || match.ball->isECSCloseToLine());
    EXPECT_TRUE(match.ball->hasECSServing()) << "the component stays for one more step";
    const NewTennisBallTrajectory& flight = match.ball->eCSFlightState().Trajectory();
    EXPECT_NEAR(Distance(flight.BouncePosition(1), ServiceBox), 0, 0.01f);

    match.Step();
    EXPECT_FALSE(match.ball->hasECSServing() || match.ball->hasECSStrokeCollision() || match.server->hasECSServer());
    while (match.Tick() < swingEnds) match.Step();
    EXPECT_TRUE(match.server->hasECSStroking());
    match.Step();
    EXPECT_FALSE(match.server->hasECSStroking() || match.server->isECSStroked());
}

TEST(Serve, ServeIsJudgedByWhereItLands) {
    struct Case {
        const char* name;
        Vector3 target;
        float timeToLand;
        bool valid, inbounds, let, close, servesAgain;
    };
    for (const Case& serve : {
             Case{"in", ServiceBox, 0.7f, true, true, false, false, false},
             Case{"too long", {-2, 0, 8}, 0.7f, false, false, false, false, true},
             Case{"just out", {-2, 0, 6.54f}, 0.7f, false, false, false, true, true},
             Case{"into the net", {-2, 0, 0.6f}, 0.7f, false, false, false, false, true},
             Case{"off the cord", {-2, 0, 4.8f}, 0.4495f, true, true, true, false, true},
         }) {
        SCOPED_TRACE(serve.name);
        ScriptedMatch match;
        Serve(match, serve.target, serve.timeToLand);
        EXPECT_EQ(match.ball->isECSValidTrajectory(), serve.valid);
        EXPECT_EQ(match.ball->isECSLandInbounds(), serve.inbounds);
        EXPECT_EQ(match.ball->isECSLet(), serve.let);
        EXPECT_EQ(match.ball->isECSCloseToLine(), serve.close);
        match.Step();
        EXPECT_EQ(match.server->hasECSServer(), serve.servesAgain);
    }
}

TEST(Serve, MissedTossMayBeRepeated) {
    ScriptedMatch match;
    match.Throw();
    match.Step();
    const int32_t lastChance = match.server->eCSStrokeContact().StrokeTick + 6;
    while (match.Tick() < lastChance) match.Step();
    EXPECT_TRUE(match.server->hasECSServing());
    match.Step();
    EXPECT_FALSE(match.server->hasECSServing() || match.server->hasECSStrokeContact() ||
                 match.server->isECSLockedMovement() || match.server->isECSMissedStroke());
    EXPECT_FALSE(match.ball->hasECSFlightState() || match.ball->isECSInGame());

    // After a missed toss, the player can toss the ball again.
    match.Throw();
    match.Step();
    EXPECT_TRUE(match.server->hasECSServing() && match.ball->hasECSFlightState());
}

// In a match at half speed, the toss takes as many ticks as usual. The swing and the ball's flight take twice as many.
TEST(Serve, ServeIsSlowerInSlowMatches) {
    ScriptedMatch slow(0.5f), ordinary;
    for (ScriptedMatch* match : {&slow, &ordinary}) Serve(*match, ServiceBox, 0.7f);
    EXPECT_EQ(slow.server->eCSStroking().StartTick, ordinary.server->eCSStroking().StartTick);
    EXPECT_EQ(ordinary.server->eCSStroking().TicksDuration, 16) << "0.8 s, a little less for a fast player";
    EXPECT_EQ(slow.server->eCSStroking().TicksDuration, 31);
    for (int i = 0; i < 5; ++i) ordinary.Step();
    for (int i = 0; i < 10; ++i) slow.Step();
    EXPECT_NEAR(Distance(slow.BallPosition(), ordinary.BallPosition()), 0, 0.001f);
}

// Calculates a hash of all fields of the added components.
class Hash {
public:
    template <class Component>
    void Add(const Component& component) {
        Component::Describe(component, *this);
    }
    template <class Field>
    void operator()(const char*, const Field& field) {
        if constexpr (std::is_same_v<Field, float>) {
            Mix(std::bit_cast<uint32_t>(field));
        } else if constexpr (std::is_integral_v<Field> || std::is_enum_v<Field>) {
            Mix(static_cast<uint32_t>(field));
        } else if constexpr (std::is_same_v<Field, Vector3>) {
            for (const float axis : {field.x, field.y, field.z}) Mix(std::bit_cast<uint32_t>(axis));
        } else if constexpr (requires { Field::Describe(field, *this); }) {
            Add(field);
        }
    }
    uint64_t Value() const { return value; }

private:
    void Mix(uint32_t word) {
        for (int shift = 0; shift < 32; shift += 8) value = (value ^ (word >> shift & 0xff)) * 1099511628211u;
    }
    uint64_t value = 14695981039346656037u;
};

// A replay simulates its match again, so it needs exactly the same rules. If you change the result of a rally or a file
// that affects it, enter the new hash here and increase replayVersion. You can keep replayVersion if you only change
// how a court's ground looks or sounds.
constexpr struct {
    const char* version;
    uint64_t rally, files;
} Rules{"3", 18199965275569087521u, 13873603538546369821u};

// Two players keep the ball in play. The hash covers the players' positions and speeds, and each flight of the ball.
// Clients and servers must calculate exactly the same values, in debug builds and release builds.
TEST(Rally, RallyIsIdenticalInEveryBuild) {
    ScriptedMatch match;
    Hash hash;
    std::string strokes;
    const auto step = [&] {
        match.Step();
        const GameEntity& ball = *match.ball;
        hash.Add(ball.eCSBall());
        hash.Add(ball.eCSFlightState());
        hash(nullptr, match.BallPosition());
        if (ball.hasECSStrokeContact()) hash.Add(ball.eCSStrokeContact());
        for (const GameEntity* player : {match.server, match.receiver}) {
            hash.Add(player->eCSPosition());
            hash.Add(player->eCSSpeed());
            hash.Add(player->eCSStamina());
            if (player->hasECSMovement()) hash.Add(player->eCSMovement());
        }
    };

    Platform::SeededRandom script(2024);
    const auto between = [&](double a, double b) { return static_cast<float>(a + (b - a) * script.NextDouble()); };
    match.Throw();
    for (int struck = 0; struck < 20;) {
        step();
        if (match.ball->hasECSStrokeCollision()) {
            strokes += match.Describe() + "\n";
            ASSERT_TRUE(match.ball->isECSValidTrajectory()) << strokes;
            const bool served = match.ball->eCSStrokeCollision().PlayerId == 1;
            match.Receive(served ? *match.receiver : *match.server);
            match.Move(served ? *match.server : *match.receiver, {between(-2, 2), 0, served ? -12.0f : 12.0f});
        }
        for (GameEntity* player : {match.server, match.receiver}) {
            if (!player->hasECSStrokeContact() || player->eCSStrokeContact().StrokeTick != match.Tick() + 1) continue;
            const float far = player == match.server ? 1.0f : -1.0f;
            const Vector3 target{between(-3, 3), 0, far * between(6, 11)};
            const float timeToLand = between(1.1, 1.6);
            if (struck++ == 0) {
                match.Stroke(*player, ServiceBox, 0.7f);
            } else {
                match.Stroke(*player, target, timeToLand);
            }
        }
        ASSERT_LT(match.Tick(), 1500) << "a player missed the ball\n" << strokes;
    }
    EXPECT_EQ(hash.Value(), Rules.rally) << strokes;
    EXPECT_STREQ(Marrowvale::Defines::replayVersion, Rules.version);
}

TEST(Rally, RallyFilesMatchTheReplayVersion) {
    Hash hash;
    for (const char* name :
         {"gameplay/AnimationMetadata", "gameplay/CharacterCurveParameters", "gameplay/GameplayParameters",
          "gameplay/StaminaParameters", "gameplay/SwipeTimeParameters", "courts/SinglesCourtProperties",
          "courts/TourCourtProperties"}) {
        std::istringstream file(Platform::ReadFile(Platform::AssetsFolder() / (std::string(name) + ".json")));
        for (std::string line; std::getline(file, line);) {
            std::erase(line, ' ');
            for (const char letter : line.substr(0, line.find("//"))) hash(nullptr, letter);
        }
    }
    EXPECT_EQ(hash.Value(), Rules.files);
}

}  // namespace
