#include "gameplay/sync/state/EntityNetworkSerializer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/SyncedComponents.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

using namespace Gameplay;

namespace {

// Fills the numbers and texts of a component with different values, so that tests notice fields that were mixed up.
struct FieldFiller {
    int next = 1;

    void operator()(const char*, int32_t& field) { field = next++; }
    void operator()(const char*, float& field) { field = static_cast<float>(next++) / 4; }
    void operator()(const char*, bool& field) { field = true; }
    void operator()(const char*, std::string& field) { field = "text" + std::to_string(next++); }
    void operator()(const char*, Team& field) { field = Team::B; }
    void operator()(const char*, StrokeType& field) { field = StrokeType::Smash | StrokeType::Far; }
    void operator()(const char* name, Platform::Vector3& field) {
        for (float* axis : {&field.x, &field.y, &field.z}) (*this)(name, *axis);
    }
    void operator()(const char* name, Platform::Rect& field) {
        for (float* edge : {&field.x, &field.y, &field.width, &field.height}) (*this)(name, *edge);
    }
    template <class Record>
    void operator()(const char*, Record& record) {
        Record::Describe(record, *this);
    }
};

GameEntity* MakeFullEntity(Contexts& world) {
    GameEntity* entity = world.game().CreateEntity();
    FieldFiller fill;
    ForEachSyncedComponent([&]<class Component>(int, int game, int) {
        if constexpr (std::is_empty_v<Component>) {
            entity->SetFlag(game, true);
        } else {
            auto* component = static_cast<Component*>(entity->MakeComponent(game));
            *component = Component{};
            Component::Describe(*component, fill);
            if constexpr (requires { component->GenerateTrajectory(); }) component->GenerateTrajectory();
            entity->AddComponent(game, component);
        }
    });
    return entity;
}

std::vector<uint8_t> Record(const GameEntity& entity) {
    Platform::NetworkWriter writer;
    EntityNetworkSerializer::Serialize(entity, writer);
    return {writer.Bytes().begin(), writer.Bytes().end()};
}

struct TwoSides : testing::Test {
    Contexts client, server;
    GameEntity* ours = client.game().CreateEntity();
    GameEntity* theirs = server.game().CreateEntity();

    RemoteStateEntity* Receive(const GameEntity& entity) {
        const std::vector<uint8_t> record = Record(entity);
        Platform::NetworkReader reader(record);
        RemoteStateEntity* received = client.remoteState().CreateEntity();
        EntityNetworkSerializer::Deserialize(*received, reader);
        EXPECT_EQ(reader.Remaining(), 0u);
        return received;
    }
    // Returns the serializer's report of how the server's entity differs from the client's, or an empty string. Also
    // checks that Divergents gives the same result.
    std::string Differences() {
        HistoryEntity* snapshot = client.history().CreateEntity();
        EntityNetworkSerializer::Overwrite(*snapshot, *ours);
        RemoteStateEntity* received = Receive(*theirs);
        const std::string report = EntityNetworkSerializer::LogDiscrepancies(*snapshot, *received);
        EXPECT_EQ(EntityNetworkSerializer::Divergents(*snapshot, *received), !report.empty()) << report;
        return report;
    }
};

TEST_F(TwoSides, EverySyncedComponentSurvivesTheTransfer) {
    GameEntity* full = MakeFullEntity(server);
    RemoteStateEntity* received = Receive(*full);
    EntityNetworkSerializer::Overwrite(*ours, *received);
    EXPECT_EQ(Record(*ours), Record(*full));

    HistoryEntity* snapshot = client.history().CreateEntity();
    EntityNetworkSerializer::Overwrite(*snapshot, *full);
    EXPECT_EQ(EntityNetworkSerializer::LogDiscrepancies(*snapshot, *received), "");
    EXPECT_EQ(received->eCSFlightState().BallParameters.mass, 1.0f);
    EXPECT_EQ(received->eCSFlightState().CrossNet(), full->eCSFlightState().CrossNet());
}

// Clients and servers of different versions exchange these records, so ids, order and sizes must never change.
TEST_F(TwoSides, RecordLayoutStaysTheSame) {
    EXPECT_EQ(Record(*theirs), (std::vector<uint8_t>{0, 0}));
    theirs->AddECSBall({.Id = 1});
    theirs->AddECSBallScore({});
    theirs->AddECSClock(258);
    theirs->setECSClockable(true);
    const std::vector<uint8_t> ball = Record(*theirs);
    ASSERT_EQ(ball.size(), 48u);
    EXPECT_EQ(std::vector(ball.begin(), ball.begin() + 8), (std::vector<uint8_t>{3, 0, 0, 0, 1, 0, 0, 0}));
    EXPECT_EQ(std::vector(ball.end() - 6, ball.end()), (std::vector<uint8_t>{4, 0, 2, 1, 0, 0}));

    GameEntity* contact = server.game().CreateEntity();
    contact->AddECSStrokeContact({.TicksFromInitialPosition = 1,
                                  .StrokeTick = 2,
                                  .StrokeType = StrokeType::Smash,
                                  .ScoreVariables = {.StrokeDistance = -0.0f},
                                  .LongCatch = true});
    const std::vector<uint8_t> bytes = Record(*contact);
    ASSERT_EQ(bytes.size(), 4u + 49u);
    EXPECT_EQ(bytes[4 + 24], 1) << "the long catch comes before the score variables";
    EXPECT_EQ(bytes[4 + 28], 0x80);
    EXPECT_EQ(Record(*MakeFullEntity(server)).size(), 600u);
}

TEST_F(TwoSides, RecordReplacesWholeSyncedState) {
    ours->AddECSClock(9);
    ours->setECSStroker(true);
    ours->setECSClockable(true);
    theirs->AddECSSpeed(3);
    EntityNetworkSerializer::Overwrite(*ours, *Receive(*theirs));
    EXPECT_FALSE(ours->hasECSClock());
    EXPECT_FALSE(ours->isECSStroker());
    EXPECT_TRUE(ours->isECSClockable()) << "this component isn't synced";
    EXPECT_EQ(ours->eCSSpeed().Value, 3);

    RemoteStateEntity* received = client.remoteState().CreateEntity();
    received->AddECSClock(1);
    received->setECSStroker(true);
    received->setECSWipeout(true);
    const uint8_t clearedFlag[] = {1, 0, 60, 0, 0};
    Platform::NetworkReader reader(clearedFlag);
    EntityNetworkSerializer::Deserialize(*received, reader);
    EXPECT_FALSE(received->hasECSClock());
    EXPECT_FALSE(received->isECSStroker());
    EXPECT_TRUE(received->isECSWipeout());
}

TEST_F(TwoSides, MalformedRecordThrows) {
    const auto fault = [&](std::vector<uint8_t> bytes) -> std::string {
        Platform::NetworkReader reader(bytes);
        try {
            EntityNetworkSerializer::Deserialize(*client.remoteState().CreateEntity(), reader);
        } catch (const Platform::WireError& error) {
            return error.what();
        }
        return "";
    };
    EXPECT_EQ(fault({1, 0, 7, 0}), "[EntityNetworkSerializer] Deserialize no found networkedIndex=7, 0 / 1.");
    EXPECT_EQ(fault({2, 0, 60, 0, 1, 0xff, 0xff}),
              "[EntityNetworkSerializer] Deserialize no found networkedIndex=-1, 1 / 2.");
    EXPECT_NE(fault({1, 0, 4, 0, 1, 0}), "") << "the record ends inside a clock";
    EXPECT_EQ(fault({0xff, 0xff}), "");
}

TEST_F(TwoSides, SmallDifferencesAreIgnored) {
    ours->AddECSSpeed(0);
    ours->AddECSPosition({0, 0, 0});
    theirs->AddECSSpeed(0.001f);
    theirs->AddECSPosition({0.000005f, 0, 0});
    EXPECT_EQ(Differences(), "");

    theirs->ReplaceECSSpeed(0.0011f);
    theirs->ReplaceECSPosition({0.00001f, 0.00001f, 0.00001f});
    ours->setECSStroker(true);
    theirs->AddECSTeam(Team::A);
    EXPECT_EQ(Differences(),
              "Client has ECSStroker but Server doesn't.\n"
              "Server has ECSTeam but Client doesn't.\n"
              "ECSPositionComponent diverged:\n"
              "entity:remoteEntity\n"
              "(0.0000, 0.0000, 0.0000):(0.0000, 0.0000, 0.0000)\n"
              "ECSSpeedComponent diverged:\n"
              "entity:remoteEntity\n"
              "0.0000:0.0011\n");

    theirs->ReplaceECSSpeed(NAN);
    EXPECT_THAT(Differences(), testing::HasSubstr("ECSSpeedComponent diverged"));
}

TEST_F(TwoSides, SomeComponentsHaveTheirOwnComparison) {
    ours->AddECSQuickCatch(0.5f);
    theirs->AddECSQuickCatch(0.50000006f);
    EXPECT_EQ(Differences(), "ECSQuickCatchComponent diverged:\nentity:remoteEntity\n0.5:0.50000006\n");
    theirs->ReplaceECSQuickCatch(0.5f);

    const BallScoreCalculatorUtil::ScoreVariables score{1, 2, 3, 4, 5, 6};
    BallScoreCalculatorUtil::ScoreVariables other{2, 3, 4, 5, 6, 6};
    ours->AddECSStrokeContact(
        {.TicksFromInitialPosition = 1, .StrokeTick = 2, .StrokeType = StrokeType::Smash, .ScoreVariables = score});
    theirs->AddECSStrokeContact(
        {.TicksFromInitialPosition = 1, .StrokeTick = 2, .StrokeType = StrokeType::Smash, .ScoreVariables = other});
    EXPECT_EQ(Differences(), "") << "one equal part of the score is enough";
    other.Accuracy = 7;
    theirs->ReplaceECSStrokeContact(
        {.TicksFromInitialPosition = 1, .StrokeTick = 2, .StrokeType = StrokeType::Smash, .ScoreVariables = other});
    EXPECT_THAT(Differences(),
                testing::StartsWith("ECSStrokeContactComponent diverged:\nentity:remoteEntity\n1:1\n2:2\n"
                                    "(0.0000, 0.0000, 0.0000):(0.0000, 0.0000, 0.0000)\n16:16\n"));
}

}  // namespace
