#pragma once

#include <chrono>
#include <map>

#include "core/tasks/TaskBarrier.h"

namespace Marrowvale {

// A call to a method of ITaskBarrier. An interceptor can act before and after the call, and runs it with Proceed.
struct Invocation {
    std::string_view method;
    std::string_view task;  // empty if the method has no such argument
    std::function<void()> Proceed;
};

class IInterceptor {
public:
    virtual ~IInterceptor() = default;
    virtual void Intercept(const Invocation& invocation) = 0;
};

// A task barrier that passes every call to an interceptor, for example to measure times.
class TaskBarrierProxy : public ITaskBarrier {
public:
    TaskBarrierProxy(std::unique_ptr<ITaskBarrier> target, std::unique_ptr<IInterceptor> interceptor)
        : target(std::move(target)), interceptor(std::move(interceptor)) {}

    void SetVerbose(bool verbose) override;
    std::vector<std::string> GetTasks() const override;
    void AddTask(std::string_view task) override;
    void RemoveTask(std::string_view task) override;
    void AddCompletion(Completion completion) override;
    void AddStatusCallback(StatusCallback callback) override;
    void ClearStatusCallback() override;
    void ClearCompletionCallbacks() override;
    void TaskDone(std::string_view task) override;
    void DestroyCompletionAfterExecution() override;
    void ExecuteCompletionManually() override;
    void ExecuteCompletion() override;
    bool HasTask(std::string_view task) const override;
    bool CompletedTask(std::string_view task) const override;
    bool CompletedTasks() const override;

private:
    template <class Call>
    auto Intercept(std::string_view method, std::string_view task, Call call) const;

    std::unique_ptr<ITaskBarrier> target;
    std::unique_ptr<IInterceptor> interceptor;
};

// Logs how long each task took, for debugging.
class TaskBarrierProfilingInterceptorUtil : public IInterceptor {
public:
    void Intercept(const Invocation& invocation) override;

private:
    std::map<std::string, std::chrono::steady_clock::time_point, std::less<>> stopWatches;
};

class ProfilingTaskBarrierUtil : public ITaskBarrierFactory {
public:
    std::unique_ptr<ITaskBarrier> CreateTaskBarrier() override;
};

}  // namespace Marrowvale
