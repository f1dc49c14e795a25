#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Marrowvale {

// Waits for named tasks and then runs its completions. Everything runs on the main thread, inside the calls.
class ITaskBarrier {
public:
    using Completion = std::function<void()>;
    using StatusCallback = std::function<void(const std::string&)>;

    virtual ~ITaskBarrier() = default;
    virtual void SetVerbose(bool verbose) = 0;
    // Finished or not, in the order in which they came.
    virtual std::vector<std::string> GetTasks() const = 0;
    // A task that is there already is unfinished again.
    virtual void AddTask(std::string_view task) = 0;
    // Runs no completion, even when the others are all finished.
    virtual void RemoveTask(std::string_view task) = 0;
    // Never runs the action at once: who may come late asks CompletedTasks first.
    virtual void AddCompletion(Completion completion) = 0;
    // Hears of every task that is added or done: "| connection:True | CONFIGURATION:False |", this one in capitals.
    virtual void AddStatusCallback(StatusCallback callback) = 0;
    virtual void ClearStatusCallback() = 0;
    virtual void ClearCompletionCallbacks() = 0;
    // While all tasks are finished, each further call runs the completions again; of an unknown task it does nothing.
    virtual void TaskDone(std::string_view task) = 0;
    virtual void DestroyCompletionAfterExecution() = 0;
    // From now on only ExecuteCompletion runs them.
    virtual void ExecuteCompletionManually() = 0;
    virtual void ExecuteCompletion() = 0;
    virtual bool HasTask(std::string_view task) const = 0;
    virtual bool CompletedTask(std::string_view task) const = 0;
    virtual bool CompletedTasks() const = 0;
};

class TaskBarrier : public ITaskBarrier {
public:
    explicit TaskBarrier(const std::vector<std::string>& tasks = {}, std::vector<Completion> completions = {});

    void SetVerbose(bool value) override { verbose = value; }
    std::vector<std::string> GetTasks() const override;
    void AddTask(std::string_view task) override;
    void RemoveTask(std::string_view task) override;
    void AddCompletion(Completion completion) override { completions.push_back(std::move(completion)); }
    void AddStatusCallback(StatusCallback callback) override { statusCallback = std::move(callback); }
    void ClearStatusCallback() override { statusCallback = nullptr; }
    void ClearCompletionCallbacks() override { completions.clear(); }
    void TaskDone(std::string_view task) override;
    void DestroyCompletionAfterExecution() override { destroyCompletion = true; }
    void ExecuteCompletionManually() override { executeAutomatically = false; }
    void ExecuteCompletion() override;
    bool HasTask(std::string_view task) const override { return Find(task) != nullptr; }
    bool CompletedTask(std::string_view task) const override;
    bool CompletedTasks() const override;

private:
    struct Task {
        std::string name;
        bool finished;
    };
    const Task* Find(std::string_view name) const;
    Task* Find(std::string_view name) { return const_cast<Task*>(std::as_const(*this).Find(name)); }
    void CheckAllTasksCompleted();
    void LogTasks(std::string_view task) const;

    std::vector<Task> tasks;
    std::vector<Completion> completions;
    StatusCallback statusCallback;
    bool destroyCompletion = false;
    bool executeAutomatically = true;
    bool verbose = true;
};

class ITaskBarrierFactory {
public:
    virtual ~ITaskBarrierFactory() = default;
    virtual std::unique_ptr<ITaskBarrier> CreateTaskBarrier() = 0;
};

class TaskBarrierFactory : public ITaskBarrierFactory {
public:
    std::unique_ptr<ITaskBarrier> CreateTaskBarrier() override { return std::make_unique<TaskBarrier>(); }
};

}  // namespace Marrowvale
