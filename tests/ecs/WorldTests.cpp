#include "ecs/contexts/Contexts.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ecs/framework/EcsError.h"
#include "ecs/framework/Systems.h"
#include "ecs/generated/SyncedComponents.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "flight/CourtTerrainPropertiesAsset.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

using namespace Gameplay;
using testing::ElementsAre;

namespace {

// Messages identify components by these numbers, so they must never change. The numbers depend on how the component
// names are sorted, so this test contains names that a different sort order would swap.
TEST(ComponentNumbers, NumbersInMessagesNeverChange) {
    EXPECT_EQ(GameComponentsLookup::ECSAudienceAnimationRequest, 4);
    EXPECT_EQ(GameComponentsLookup::ECSAudience, 5);
    EXPECT_EQ(GameComponentsLookup::ECSClockable, 69);
    EXPECT_EQ(GameComponentsLookup::ECSClock, 70);
    EXPECT_EQ(GameComponentsLookup::UIGameplayTutorialProgressVisual, 273);
    EXPECT_EQ(RemoteStateComponentsLookup::ECSFlightState, 9);
    EXPECT_EQ(RemoteStateComponentsLookup::ECSStaminaBuff, 52);
    EXPECT_EQ(RemoteStateComponentsLookup::ECSStamina, 53);
    EXPECT_EQ(RemoteStateComponentsLookup::ECSWipeout, 69);
    EXPECT_EQ(InputComponentsLookup::TotalComponents, 34);
    int synced = 0;
    ForEachSyncedComponent([&]<class Component>(int, int, int) { ++synced; });
    EXPECT_EQ(synced, 50);
}

TEST(World, NewWorldContainsOnlyTimeScaleAndSeed) {
    ECSTennisContexts world(1.5f, 42);
    EXPECT_EQ(world.game().Count(), 2u);
    EXPECT_EQ(world.game().eCSTimeScaleEntity()->CreationIndex(), 0);
    EXPECT_EQ(world.game().eCSTimeScale().Factor, 1.5f);
    EXPECT_EQ(world.game().eCSSeed().Seed, 42);
    try {
        world.game().SetECSTimeScale(1.0f);
        FAIL();
    } catch (const Ecs::EcsError& error) {
        EXPECT_STREQ(error.what(),
                     "Could not set ECSTimeScale!\nGame already has an entity with Gameplay.ECSTimeScaleComponent!\n"
                     "You should check if the context already has a eCSTimeScaleEntity before setting it or use "
                     "context.ReplaceECSTimeScale().");
    }
    world.game().ReplaceECSTimeScale(2.0f);
    EXPECT_EQ(world.game().Count(), 2u);
    world.Reset();
    EXPECT_FALSE(world.game().hasECSTimeScale());
    EXPECT_EQ(world.game().CreateEntity()->CreationIndex(), 0);
}

TEST(Entity, MissingAndDuplicateComponentsThrow) {
    Contexts world;
    GameEntity* ball = world.game().CreateEntity();
    EXPECT_THROW(ball->eCSBall(), Ecs::EcsError);
    EXPECT_THROW(ball->RemoveECSBall(), Ecs::EcsError);
    ball->ReplaceECSBall({.Id = 1, .ParametricTime = 0.5f, .RadiusInFlight = 0.033f});
    EXPECT_THROW(ball->AddECSBall({.Id = 2}), Ecs::EcsError);
    EXPECT_EQ(ball->eCSBall().Id, 1);

    ball->eCSBall().ParametricTime = 0.75f;
    GameEntity* copy = world.game().CreateEntity();
    ball->setECSInGame(true);
    ball->CopyTo(*copy);
    EXPECT_EQ(copy->eCSBall().ParametricTime, 0.75f);
    EXPECT_TRUE(copy->isECSInGame());

    ball->Destroy();
    EXPECT_FALSE(ball->hasECSBall());
    EXPECT_THROW(ball->AddECSBall({.Id = 1}), Ecs::EcsError);
    EXPECT_NE(world.game().CreateEntity(), ball) << "a destroyed entity must not be reused within the same step";
    world.game().RecycleDestroyed();
    EXPECT_EQ(world.game().CreateEntity(), ball);
}

TEST(Index, IndexFollowsChangedKeys) {
    Contexts world;
    const auto& first = world.game().GetEntitiesWithECSPlayer(1);
    GameEntity* player = world.game().CreateEntity();
    player->AddECSPlayer({.Id = 1});
    EXPECT_EQ(first.SingleEntity(), player);
    player->ReplaceECSPlayer({.Id = 2});
    EXPECT_TRUE(first.Empty());
    EXPECT_EQ(world.game().GetEntitiesWithECSPlayer(2).SingleEntity(), player);

    // Changing the player's id through this reference doesn't update the index. Nevertheless, removing the component
    // must remove the player from the index.
    player->eCSPlayer().Id = 3;
    player->RemoveECSPlayer();
    EXPECT_TRUE(world.game().GetEntitiesWithECSPlayer(2).Empty());
    EXPECT_THROW(first.SingleEntity(), Ecs::EcsError);
    EXPECT_TRUE(world.history().GetEntitiesWithECSPlayer(2).Empty());
}

// Entity objects are reused, so their addresses don't show the order of creation. A group must list its entities in the
// order of creation, even if the group is created after them.
TEST(Group, NewGroupListsExistingEntitiesInCreationOrder) {
    Contexts world;
    std::vector<GameEntity*> made;
    const auto make = [&](int id) {
        made.push_back(world.game().CreateEntity());
        made.back()->AddECSBall({.Id = id});
    };
    for (int id = 0; id < 3; ++id) make(id);
    made[0]->Destroy();
    world.game().RecycleDestroyed();
    make(3);
    ASSERT_EQ(made[3], made[0]);
    std::vector<int> order;
    for (GameEntity* ball : world.game().GetGroup(GameMatcher::ECSBall)) order.push_back(ball->eCSBall().Id);
    EXPECT_THAT(order, ElementsAre(1, 2, 3));
}

TEST(Index, LookupWithoutAnIndexThrows) {
    Contexts world;
    EXPECT_THROW(world.game().GetEntitiesWith(GameMatcher::ECSPosition, 1), Ecs::EcsError);
}

TEST(Group, GroupKeepsInsertionOrderAndMayChangeDuringIteration) {
    Contexts world;
    const auto& balls = world.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall).NoneOf(GameMatcher::ECSPaused));
    EXPECT_EQ(&balls, &world.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall).NoneOf(GameMatcher::ECSPaused)));
    std::vector<GameEntity*> made;
    for (int i = 0; i < 3; ++i) {
        made.push_back(world.game().CreateEntity());
        made.back()->AddECSBall({.Id = i});
    }
    made[0]->setECSPaused(true);
    made[0]->setECSPaused(false);

    std::vector<int> order;
    for (GameEntity* ball : balls) {
        order.push_back(ball->eCSBall().Id);
        if (order.size() == 1) made[2]->setECSPaused(true);
    }
    EXPECT_THAT(order, ElementsAre(1, 2, 0));
    EXPECT_EQ(balls.Count(), 2u);
    EXPECT_EQ(balls.GetEntities()[1], made[0]);
    EXPECT_EQ(GameMatcher::AllOf(GameMatcher::ECSBall).NoneOf(GameMatcher::ECSPaused).ToString(),
              "AllOf(ECSBall).NoneOf(ECSPaused)");
}

class Reporter : public Ecs::ReactiveSystem<GameEntity> {
public:
    Reporter(GameContext& context, Ecs::GroupEvent event, std::vector<int>& log)
        : ReactiveSystem(context.GetGroup(GameMatcher::ECSClock), event), log(log) {}

private:
    bool Filter(GameEntity* entity) override { return entity->CreationIndex() != 2; }
    void Execute(const Entities& entities) override {
        for (GameEntity* entity : entities) log.push_back(entity->CreationIndex());
    }
    std::vector<int>& log;
};

TEST(ReactiveSystem, ReactiveSystemGetsEachChangedEntityOnce) {
    Contexts world;
    std::vector<int> added, removed;
    Feature systems("Test Systems");
    Feature& inner = systems.Add<Feature>();
    inner.Add<Reporter>(world.game(), Ecs::GroupEvent::Added, added);
    inner.Add<Reporter>(world.game(), Ecs::GroupEvent::Removed, removed);
    GameEntity* clocks[4];
    for (GameEntity*& clock : clocks) clock = world.game().CreateEntity();
    for (int i : {1, 0, 2}) clocks[i]->AddECSClock(0);
    clocks[0]->RemoveECSClock();
    clocks[0]->AddECSClock(0);
    systems.Execute();
    EXPECT_THAT(added, ElementsAre(1, 0));
    EXPECT_THAT(removed, ElementsAre(0));

    systems.Execute();
    clocks[1]->eCSClock().Tick = 7;
    clocks[0]->ReplaceECSClock(0);
    clocks[1]->Destroy();
    systems.Execute();
    EXPECT_THAT(added, ElementsAre(1, 0, 0));
    EXPECT_THAT(removed, ElementsAre(0, 0, 1));

    clocks[3]->AddECSClock(1);
    EXPECT_THROW(world.Reset(), Ecs::EcsError);
    EXPECT_EQ(world.game().Count(), 0u);
    systems.ClearReactiveSystems();
    world.Reset();
}

std::string Hex(std::span<const uint8_t> bytes) {
    std::string text;
    for (const uint8_t byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

// A system that counts how often it runs. It needs both a clock and a timer in the world to run, or only one of them if
// isOneEnough is set.
class Worker final : public Ecs::IExecuteSystem {
public:
    Worker(Contexts& world, bool isOneEnough) {
        const auto& clocks = world.game().GetGroup(GameMatcher::ECSClock);
        const auto& timers = world.timeout().GetGroup(TimeoutMatcher::ECSFixedTimer);
        if (isOneEnough) {
            NeedsOneOf(clocks, timers);
        } else {
            Needs(clocks);
            Needs(timers);
        }
    }
    void Execute() override { ++runs; }
    int runs = 0;
};

TEST(System, SystemRunsOnlyIfNeededEntitiesExist) {
    ECSTennisContexts world(1);
    Feature step;
    const auto& both = step.Add<Worker>(world, false);
    for (int i = 0; i < 130; ++i) step.Add<Worker>(world, false);
    const auto& either = step.Add<Worker>(world, true);
    const auto runs = [&] {
        const int before[] = {both.runs, either.runs};
        step.Execute();
        return std::pair(both.runs - before[0], either.runs - before[1]);
    };
    EXPECT_EQ(runs(), std::pair(0, 0));
    world.timeout().CreateEntity()->AddECSFixedTimer(3);
    EXPECT_EQ(runs(), std::pair(0, 1));
    GameEntity* clock = world.game().CreateEntity();
    clock->AddECSClock(1);
    EXPECT_EQ(runs(), std::pair(1, 1)) << "runs once even if both kinds of entities exist";
    clock->Destroy();
    EXPECT_EQ(runs(), std::pair(0, 1));
    const auto& newcomer = step.Add<Worker>(world, true);
    EXPECT_EQ(runs(), std::pair(0, 1));
    EXPECT_EQ(newcomer.runs, 1);
}

TEST(Payload, PayloadContainsFieldsInOrder) {
    Platform::NetworkWriter writer;
    ECSMoveInputComponent{.SimulationTick = 258, .OwnerId = 1, .Position = {1, 0, -2}}.Serialize(writer);
    EXPECT_EQ(Hex(writer.Bytes()),
              "02010000"
              "01000000"
              "0000803f"
              "00000000"
              "000000c0");
    Platform::NetworkReader reader(writer.Bytes());
    ECSMoveInputComponent read;
    read.Deserialize(reader);
    EXPECT_EQ(read.Position, Platform::Vector3(1, 0, -2));

    const auto size = [](const auto& component) {
        Platform::NetworkWriter sized;
        component.Serialize(sized);
        return sized.Size();
    };
    EXPECT_EQ(size(ECSStrokeInputComponent()), 60u);
    EXPECT_EQ(size(ECSEmojiInputComponent()), 10u);
    EXPECT_EQ(size(ECSGameStateRemoteStateComponent()), 60u);
    EXPECT_EQ(size(ECSGameStateRemoteStateComponent{.ForfeitIds = {1, 2}}), 68u);
}

TEST(Payload, ImpossibleCountThrows) {
    Platform::NetworkWriter writer;
    ECSGameStateRemoteStateComponent().Serialize(writer);
    std::vector<uint8_t> bytes(writer.Bytes().begin(), writer.Bytes().end());
    const size_t count = 4 + 1 + 4 + 4 + 1 + 4 + 7 + 4;
    bytes[count + 3] = 0x7f;
    Platform::NetworkReader reader(bytes);
    ECSGameStateRemoteStateComponent state;
    EXPECT_THROW(state.Deserialize(reader), Platform::WireError);
}

TEST(Score, GameIsWonWithTwoPointsLeadOrOnePastTheTarget) {
    struct Case {
        int a, b;
        bool won;
    };
    for (const Case c : {Case{4, 0, true},
                         {0, 4, true},
                         {4, 3, false},
                         {5, 3, true},
                         {3, 5, true},
                         {5, 4, true},
                         {4, 4, false},
                         {0, 0, false}}) {
        EXPECT_EQ((ECSScoreComponent{c.a, c.b}.IsGame(4)), c.won) << c.a << "-" << c.b;
    }
}

TEST(CourtTerrain, TerrainComponentChangesTheSharedSurface) {
    Contexts world;
    CourtTerrainPropertiesAsset clay;
    GameStateEntity* state = world.gameState().CreateEntity();
    state->AddECSCourtTerrain(&clay, {0, -22, 0}, 1);
    state->ReplaceECSCourtTerrain(&clay, {0, -20, 0}, 1.5f);
    EXPECT_EQ(clay.TerminalVelocity().y, -20);
    EXPECT_EQ(state->eCSCourtTerrain().RecoverTimeMultiplier(), 1.5f);
    EXPECT_FLOAT_EQ(state->eCSCourtTerrain().GetRestitution(-4).y, 0.74f);
}

TEST(SwipeBuffer, SpeedIsMeasuredOverTheLastFifthOfASecond) {
    ECSSwipeBuffer swipe;
    swipe.AddPoint({0, 0}, 0);
    EXPECT_EQ(swipe.GetInstantSpeed(), 10000.0f);
    swipe.AddPoint({10, 0}, 0.1f);
    swipe.AddPoint({20, 0}, 0.15f);
    swipe.AddPoint({45, 0}, 0.25f);
    EXPECT_FLOAT_EQ(swipe.GetInstantSpeed(), 100.0f);
}

}  // namespace
