#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "gameplay/rules/clocks/EntityClockSystems.h"
#include "gameplay/rules/matchend/CreateReplay.h"
#include "gameplay/rules/timers/FixedTimerSystems.h"
#include "gameplay/sync/server/ECSServerReplayInputSystem.h"
#include "gameplay/sync/server/ECSServerSimulationSystem.h"
#include "gameplay/sync/server/InputHistoryWriterSystems.h"
#include "gameplay/sync/server/ServerInputSystems.h"
#include "gameplay/sync/server/StrokeDelaySystems.h"
#include "tests/gameplay/sync/server/ServerWorld.h"

using namespace Gameplay;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Records which players are simulated in each iteration, and with which inputs. A stroke input also starts a swing, in
// which the racket hits the ball six ticks later.
class NoteSystem final : public Ecs::IExecuteSystem {
public:
    NoteSystem(ServerWorld& world, std::vector<std::string>& notes) : world(world), notes(notes) {}
    void Execute() override {
        for (GameEntity* player : {world.player1, world.player2}) {
            if (!player->isECSClockable()) continue;
            const int32_t tick = player->eCSClock().Tick;
            std::string note = std::to_string(player->eCSPlayer().Id) + "@" + std::to_string(tick);
            if (world.ball->isECSClockable()) note += " ball";
            for (InputEntity* input : world.contexts.input().GetEntities()) {
                if (input->hasECSMoveInput()) note += " move";
                if (input->hasECSForfeitInput()) note += " forfeit";
                if (input->hasECSStrokeInput()) {
                    note += " stroke";
                    player->ReplaceECSStroking({.OwnerId = 1,
                                                .StartTick = tick,
                                                .TicksDuration = 10,
                                                .CollisionTick = tick + 6,
                                                .AnimationSpeedMultiplier = 1});
                }
            }
            notes.push_back(note);
        }
    }

private:
    ServerWorld& world;
    std::vector<std::string>& notes;
};

struct CatchUp : testing::Test {
    ServerWorld world;
    Feature step;
    std::vector<std::string> notes;

    CatchUp() {
        Contexts& contexts = world.contexts;
        auto simulation = std::make_unique<Feature>();
        simulation->Add<ECSClockSystem>(contexts.game(), contexts.gameState());
        simulation->Add<ECSServerPlayerInputCreatorSystem>(contexts.game(), contexts.input());
        simulation->Add<ECSServerInputHistoryWriterSystems>(contexts);
        simulation->Add<NoteSystem>(world, notes);
        simulation->Add<ECSServerStrokeDelaySystems>(contexts);
        simulation->Add<ECSServerInputCleanupSystem>(contexts.input());
        step.Add<ECSFixedTimerSystems>(contexts);
        step.Add<ECSServerSimulationSystem>(std::move(simulation), contexts.game(), contexts.input(),
                                            contexts.timeout());
    }

    template <class Kind>
    void Approve(const typename Kind::PreInput& preInput) {
        InputEntity* entity = world.contexts.input().CreateEntity();
        AddCopy<typename Kind::PreInput>(*entity, Kind::preInput, preInput);
        entity->setECSApproved(true);
    }
    std::vector<std::string> Step() {
        notes.clear();
        ++world.clock->eCSClock().Tick;
        step.Execute();
        for (InputEntity* entity : world.contexts.input().GetEntities()) entity->Destroy();
        return notes;
    }
};

TEST_F(CatchUp, InputAdvancesOnlyItsSendersClock) {
    EXPECT_THAT(Step(), IsEmpty());
    Approve<MoveKind>({93, 1, {}});
    EXPECT_THAT(Step(), ElementsAre("1@91", "1@92", "1@93 move"));
    EXPECT_EQ(world.player2->eCSClock().Tick, 90);
    EXPECT_EQ(world.ball->eCSClock().Tick, 90);

    Approve<NoStrokeKind>({94, 1});
    Approve<MoveKind>({93, 1, {}});
    EXPECT_THAT(Step(), ElementsAre("1@94")) << "inputs for past ticks are never applied";

    Approve<ThrowKind>({91, 2});
    EXPECT_THAT(Step(), ElementsAre("2@91 ball"));
    EXPECT_EQ(world.ball->eCSClock().Tick, 91);

    Approve<StrokeKind>({96, 1});
    Approve<MoveKind>({96, 1, {}});
    EXPECT_THAT(Step(), ElementsAre("1@95", "1@96 move stroke")) << "the move must not advance the ball";
}

TEST_F(CatchUp, LateForfeitStillCounts) {
    Approve<ForfeitKind>({88, 1});
    EXPECT_THAT(Step(), ElementsAre("1@91 forfeit"));
}

TEST_F(CatchUp, SwingEndsWithoutFurtherInput) {
    Approve<StrokeKind>({91, 1});
    EXPECT_THAT(Step(), ElementsAre("1@91 ball stroke"));
    for (int i = 0; i < 5; ++i) EXPECT_THAT(Step(), IsEmpty());
    EXPECT_EQ(Step().back(), "1@97");
    EXPECT_THAT(Step(), IsEmpty());

    Approve<StrokeKind>({98, 1});
    Step();
    Approve<TimeToOpponentStrikeKind>({100, 1, 1.0f});
    EXPECT_EQ(Step().back(), "1@104") << "the report about the opponent ends the swing";
}

TEST_F(CatchUp, StrokeWithoutSwingStartsNoTimer) {
    InputEntity* stroke = world.contexts.input().CreateEntity();
    stroke->AddECSStrokeInput({.SimulationTick = 91, .OwnerId = 1});
    ECSServerStrokeDelaySystems(world.contexts).Execute();
    EXPECT_EQ(world.contexts.timeout().Count(), 0u);
}

// When recorded inputs are replayed in another match world, they must appear at the same ticks.
TEST_F(CatchUp, RecordedInputsAreReplayedAtTheirTicks) {
    Approve<MoveKind>({92, 1, {1, 0, 2}});
    Approve<EmojiKind>({91, 2, "smile"});
    Step();
    Approve<StrokeKind>({93, 1, 0, {1, 2, 3}, {}, 0.5f, {}, 0, 0});
    Approve<NoStrokeKind>({92, 2});
    Step();
    const std::vector<ReplayInput> replay = CreateReplay(world.contexts.history());
    ASSERT_EQ(replay.size(), 3u);
    EXPECT_EQ(replay[2].tick, 102);

    ServerWorld again;
    ECSServerReplayInputSystem feeder(replay, again.contexts.game(), again.contexts.input());
    std::vector<std::string> fed;
    for (again.clock->eCSClock().Tick = 100; again.clock->eCSClock().Tick < 105; ++again.clock->eCSClock().Tick) {
        feeder.Execute();
        for (InputEntity* entity : again.contexts.input().GetEntities()) {
            std::string note = std::to_string(again.clock->eCSClock().Tick);
            if (entity->hasECSPreMoveInput()) note += " move " + std::to_string(entity->eCSPreMoveInput().Position.z);
            if (entity->hasECSPreEmojiInput()) note += " emoji " + entity->eCSPreEmojiInput().EmojiId;
            if (entity->hasECSPreStrokeInput()) note += " stroke";
            fed.push_back(note);
            entity->Destroy();
        }
    }
    EXPECT_THAT(fed, ElementsAre("102 emoji smile", "102 move 2.000000", "103 stroke"));
}

TEST_F(CatchUp, ReplaySkipsDamagedInputs) {
    const auto move = [](int32_t owner, Platform::Vector3 position) {
        return ReplayInput::Create(99, InputMessageType::MoveInput, ECSMoveInputComponent{90, owner, position});
    };
    ReplayInput cut = move(1, {});
    cut.data->resize(3);
    const ReplayInput empty{99, InputMessageType::MoveInput, std::nullopt};
    ECSServerReplayInputSystem feeder({cut, empty, move(7, {}), move(1, {0, NAN, 0}), move(2, {1, 0, 2})},
                                      world.contexts.game(), world.contexts.input());
    world.clock->eCSClock().Tick = 100;
    feeder.Execute();
    const auto& fed = world.contexts.input().GetGroup(InputMatcher::ECSPreMoveInput);
    ASSERT_EQ(world.contexts.input().Count(), 1u);
    EXPECT_EQ(fed.SingleEntity()->eCSPreMoveInput().OwnerId, 2);
}

}  // namespace
