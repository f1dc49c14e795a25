/*
 * Forwards calls to a wrapped task barrier through an interceptor, which here measures how long
 * tasks take. Each TaskBarrierProxy method packs its name, the task if it has one, and a lambda
 * that calls the target into an Invocation. The interceptor recognizes the method by that name
 * string, so the strings must match the ones it compares. The target does its work only when the
 * interceptor calls Proceed.
 */
#include "core/tasks/ProfilingTaskBarrier.h"

#include <type_traits>

#include "core/logging/Logger.h"

namespace Marrowvale {

template <class Call>
auto TaskBarrierProxy::Intercept(std::string_view method, std::string_view task, Call call) const {
    using Result = std::invoke_result_t<Call>;
    if constexpr (std::is_void_v<Result>) {
        interceptor->Intercept({method, task, call});
    } else {
        // An interceptor that doesn't call Proceed leaves this default, so the caller would get
        // false or an empty list.
        Result result{};
        // Proceed returns nothing, so the lambda carries the value out by reference and is valid
        // only during this call.
        interceptor->Intercept({method, task, [&] { result = call(); }});
        return result;
    }
}

void TaskBarrierProxy::SetVerbose(bool verbose) {
    Intercept("SetVerbose", {}, [&] { target->SetVerbose(verbose); });
}
std::vector<std::string> TaskBarrierProxy::GetTasks() const {
    return Intercept("GetTasks", {}, [&] { return target->GetTasks(); });
}
void TaskBarrierProxy::AddTask(std::string_view task) {
    Intercept("AddTask", task, [&] { target->AddTask(task); });
}
void TaskBarrierProxy::RemoveTask(std::string_view task) {
    Intercept("RemoveTask", task, [&] { target->RemoveTask(task); });
}
void TaskBarrierProxy::AddCompletion(Completion completion) {
    // The callback is moved out on the first Proceed, so an interceptor must not run this call
    // twice.
    Intercept("AddCompletion", {}, [&] { target->AddCompletion(std::move(completion)); });
}
void TaskBarrierProxy::AddStatusCallback(StatusCallback callback) {
    Intercept("AddStatusCallback", {}, [&] { target->AddStatusCallback(std::move(callback)); });
}
void TaskBarrierProxy::ClearStatusCallback() {
    Intercept("ClearStatusCallback", {}, [&] { target->ClearStatusCallback(); });
}
void TaskBarrierProxy::ClearCompletionCallbacks() {
    Intercept("ClearCompletionCallbacks", {}, [&] { target->ClearCompletionCallbacks(); });
}
void TaskBarrierProxy::TaskDone(std::string_view task) {
    Intercept("TaskDone", task, [&] { target->TaskDone(task); });
}
void TaskBarrierProxy::DestroyCompletionAfterExecution() {
    Intercept("DestroyCompletionAfterExecution", {}, [&] { target->DestroyCompletionAfterExecution(); });
}
void TaskBarrierProxy::ExecuteCompletionManually() {
    Intercept("ExecuteCompletionManually", {}, [&] { target->ExecuteCompletionManually(); });
}
void TaskBarrierProxy::ExecuteCompletion() {
    Intercept("ExecuteCompletion", {}, [&] { target->ExecuteCompletion(); });
}
bool TaskBarrierProxy::HasTask(std::string_view task) const {
    return Intercept("HasTask", task, [&] { return target->HasTask(task); });
}
bool TaskBarrierProxy::CompletedTask(std::string_view task) const {
    return Intercept("CompletedTask", task, [&] { return target->CompletedTask(task); });
}
bool TaskBarrierProxy::CompletedTasks() const {
    return Intercept("CompletedTasks", {}, [&] { return target->CompletedTasks(); });
}

void TaskBarrierProfilingInterceptorUtil::Intercept(const Invocation& invocation) {
    const auto now = std::chrono::steady_clock::now();
    if (invocation.method == "AddTask") {
        // Adding a known task again restarts its watch: added at 10 s, again at 14 s and done at
        // 15 s, it took 1 s.
        stopWatches.insert_or_assign(std::string(invocation.task), now);
    } else if (invocation.method == "TaskDone" || invocation.method == "RemoveTask") {
        if (const auto started = stopWatches.find(invocation.task); started != stopWatches.end()) {
            const double seconds = std::chrono::duration<double>(now - started->second).count();
            Logger::LogDebug("{Task} took {Seconds:0.000} s", invocation.task, seconds);
            // Without its watch, a second TaskDone for the same task logs nothing.
            stopWatches.erase(started);
        }
    }
    // Runs after the measurement, so completions called by TaskDone don't count towards the task's
    // time.
    invocation.Proceed();
}

std::unique_ptr<ITaskBarrier> ProfilingTaskBarrierUtil::CreateTaskBarrier() {
    return std::make_unique<TaskBarrierProxy>(std::make_unique<TaskBarrier>(),
                                              std::make_unique<TaskBarrierProfilingInterceptorUtil>());
}

}  // namespace Marrowvale
