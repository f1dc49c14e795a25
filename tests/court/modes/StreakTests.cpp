#include <gmock/gmock.h>

#include "court/modes/practice/Lesson.h"
#include "court/modes/practice/hints/NoStrokeStreakSystems.h"
#include "court/modes/practice/hints/SwipeHelperSystems.h"
#include "court/modes/practice/machine/BallMachineRequestSystems.h"
#include "court/modes/practice/points/ECSPracticePointsSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"

using namespace Gameplay;

namespace {

class StreakTest : public testing::Test {
protected:
    StreakTest() {
        // Start with one point. Without any points, the hand that shows the player how to swipe would appear after
        // every ball.
        score.eCSPracticeScore().Score = 1;
        score.setECSPracticeScoreOnTargetHit(true);
        helper.AddECSSwipeToServeVisual({});
    }

    void MissTarget() {
        GameEntity* miss = contexts.game().CreateEntity();
        miss->AddECSTargetMissEvent({});
        Tick();
        miss->Destroy();
    }
    void LetBallGo() {
        TimeoutEntity& request = CreateBallMachineRequest(contexts.timeout(), 0, 1);
        request.setECSBallMachineStrokeFail(true);
        request.setECSExpired(true);
        Tick();
        request.Destroy();
    }
    void Tick() {
        misses.Execute();
        noStrokes.Execute();
        trigger.Execute();
    }
    bool TakeStarted() {
        const bool started = helper.hasECSFixedTimer();
        if (started) helper.RemoveECSFixedTimer();
        return started;
    }

    ECSTennisContexts contexts{1.0f};
    GameEntity& score = CreatePracticeEntity(contexts.game());
    GameEntity& helper = *contexts.game().CreateEntity();
    ECSPracticeTargetMissCountSystem misses{contexts.game()};
    ECSPracticeNoStrokeCountSystem noStrokes{contexts.game(), contexts.timeout()};
    ECSPracticeSwipeHelperTriggerSystem trigger{contexts};
};

}  // namespace

TEST_F(StreakTest, HelpingHandAppearsAfterThreeMissesAndEachFurtherOne) {
    MissTarget();
    MissTarget();
    EXPECT_FALSE(TakeStarted());
    MissTarget();
    EXPECT_TRUE(TakeStarted());
    MissTarget();
    EXPECT_TRUE(TakeStarted());
}

TEST_F(StreakTest, HelpingHandAppearsAfterTwoBallsWithoutAStroke) {
    LetBallGo();
    EXPECT_FALSE(TakeStarted());
    LetBallGo();
    EXPECT_TRUE(TakeStarted());
    EXPECT_EQ(score.eCSPracticeNoStrokeStreak().Streak, 1);
}

TEST(TargetSequenceTest, LayoutDependsOnTheScore) {
    const std::vector<float> thresholds{0.0f, 0.3f, 0.6f};
    std::vector<int32_t> layouts;
    int32_t layout = 0;
    for (int32_t score = 0; score <= 6; ++score) {
        layout = ECSPracticePointsTargetSequenceSystem::GetNextStepIndex(thresholds, static_cast<float>(score) / 6.0f,
                                                                         layout);
        layouts.push_back(layout);
    }
    EXPECT_THAT(layouts, testing::ElementsAre(0, 0, 1, 1, 2, 2, 3));
    EXPECT_EQ(ECSPracticePointsTargetSequenceSystem::GetNextStepIndex(thresholds, 0.7f, 0), 2);
}
