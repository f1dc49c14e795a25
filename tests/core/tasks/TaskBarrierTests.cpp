#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <stdexcept>

#include "core/tasks/ProfilingTaskBarrier.h"

using namespace Marrowvale;
using testing::ElementsAre;

namespace {

using Log = std::vector<std::string>;

// Runs each test with both kinds of task barriers, plain and profiling ones, because they must behave the same.
class TaskBarrierTest : public testing::TestWithParam<bool> {
protected:
    TaskBarrierTest() {
        if (GetParam()) {
            barrier = ProfilingTaskBarrierUtil().CreateTaskBarrier();
        } else {
            barrier = TaskBarrierFactory().CreateTaskBarrier();
        }
    }
    Log Take() { return std::exchange(log, {}); }
    std::function<void()> Note(std::string text) {
        return [this, text] { log.push_back(text); };
    }

    Log log;
    std::unique_ptr<ITaskBarrier> barrier;
};
INSTANTIATE_TEST_SUITE_P(PlainAndProfiling, TaskBarrierTest, testing::Bool());

TEST_P(TaskBarrierTest, CompletesWhenEveryTaskIsDone) {
    EXPECT_TRUE(barrier->CompletedTasks());
    barrier->AddTask("a");
    barrier->AddTask("b");
    barrier->AddCompletion(Note("complete"));
    barrier->TaskDone("unknown");
    barrier->TaskDone("a");
    barrier->AddTask("a");  // reopens the task, which keeps its position in the list
    barrier->TaskDone("b");
    EXPECT_THAT(Take(), ElementsAre());
    EXPECT_THAT(barrier->GetTasks(), ElementsAre("a", "b"));
    EXPECT_TRUE(barrier->CompletedTask("b"));
    EXPECT_FALSE(barrier->CompletedTask("a"));
    barrier->TaskDone("a");
    EXPECT_THAT(Take(), ElementsAre("complete"));

    barrier->AddCompletion(Note("late"));
    EXPECT_THAT(Take(), ElementsAre());
    barrier->TaskDone("a");
    EXPECT_THAT(Take(), ElementsAre("complete", "late"));
    barrier->AddTask("c");
    barrier->RemoveTask("c");
    EXPECT_THAT(Take(), ElementsAre());
}

TEST_P(TaskBarrierTest, CompletionsCanBeRemovedAfterTheyRun) {
    barrier->DestroyCompletionAfterExecution();
    barrier->AddTask("a");
    barrier->AddCompletion(Note("once"));
    barrier->AddCompletion([this] { barrier->AddCompletion(Note("next round")); });
    barrier->TaskDone("a");
    EXPECT_THAT(Take(), ElementsAre("once"));
    barrier->TaskDone("a");
    barrier->TaskDone("a");
    EXPECT_THAT(Take(), ElementsAre("next round"));

    barrier->AddCompletion([] { throw std::runtime_error("broken"); });
    barrier->AddCompletion(Note("kept"));
    EXPECT_THROW(barrier->TaskDone("a"), std::runtime_error);
    EXPECT_THROW(barrier->TaskDone("a"), std::runtime_error);
    EXPECT_THAT(Take(), ElementsAre());
}

TEST_P(TaskBarrierTest, CompletionsCanBeRunManually) {
    barrier->AddCompletion(Note("complete"));
    barrier->ExecuteCompletion();
    EXPECT_THAT(Take(), ElementsAre());
    barrier->ExecuteCompletionManually();
    barrier->ExecuteCompletion();
    EXPECT_THAT(Take(), ElementsAre("complete"));
    barrier->AddTask("a");
    barrier->ExecuteCompletion();
    barrier->TaskDone("a");
    EXPECT_THAT(Take(), ElementsAre());
}

TEST_P(TaskBarrierTest, ReportsItsStatus) {
    barrier->AddTask("a");
    barrier->TaskDone("a");
    barrier->AddStatusCallback([this](const std::string& line) { log.push_back(line); });
    barrier->AddTask("b");
    barrier->TaskDone("b");
    barrier->RemoveTask("b");
    barrier->SetVerbose(false);
    barrier->TaskDone("a");
    EXPECT_THAT(Take(), ElementsAre("| a:True | B:False |", "| a:True | B:True |"));
}

TEST_P(TaskBarrierTest, CompletionMayDestroyTheBarrier) {
    barrier->DestroyCompletionAfterExecution();
    barrier->AddTask("a");
    barrier->AddCompletion([this] { barrier.reset(); });
    barrier->AddCompletion(Note("still runs"));
    barrier->TaskDone("a");
    EXPECT_THAT(Take(), ElementsAre("still runs"));
}

}  // namespace
