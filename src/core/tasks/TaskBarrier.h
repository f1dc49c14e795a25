#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Marrowvale {

// A list of named tasks that calls its completion callbacks when all tasks are finished. Not thread-safe; use it only
// on the main thread.
class ITaskBarrier {
public:
    using Completion = std::function<void()>;
    using StatusCallback = std::function<void(const std::string&)>;

    virtual ~ITaskBarrier() = default;
    virtual void SetVerbose(bool verbose) = 0;
    // Returns all tasks, finished or not, in the order in which they were added.
    virtual std::vector<std::string> GetTasks() const = 0;
    // Adds an unfinished task. If the task already exists, it becomes unfinished again.
    virtual void AddTask(std::string_view task) = 0;
    // Removes a task. Doesn't call the completions, even if all remaining tasks are finished.
    virtual void RemoveTask(std::string_view task) = 0;
    // Adds a callback, but never calls it immediately. If all tasks might already be finished, check CompletedTasks()
    // first.
    virtual void AddCompletion(Completion completion) = 0;
    // Sets a callback for debugging. Whenever a task is added or finished, the callback gets the state of all tasks as
    // text. The name of the changed task is in capitals: "| connection:True | CONFIGURATION:False |".
    virtual void AddStatusCallback(StatusCallback callback) = 0;
    virtual void ClearStatusCallback() = 0;
    virtual void ClearCompletionCallbacks() = 0;
    // Marks a task as finished. If all tasks are now finished, calls the completions, even if they were called before.
    // Does nothing if the task is unknown.
    virtual void TaskDone(std::string_view task) = 0;
    virtual void DestroyCompletionAfterExecution() = 0;
    // From now on, TaskDone no longer calls the completions. Call ExecuteCompletion instead.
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
