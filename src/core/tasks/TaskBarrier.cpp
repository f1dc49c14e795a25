/*
 * Tracks named tasks and runs the completions once all are finished. TaskDone marks a task,
 * reports the state and then, in automatic mode, goes on to CheckAllTasksCompleted; in manual mode
 * only ExecuteCompletion gets there. Find compares names exactly, and both the constructor and
 * AddTask use it to keep each name unique in the list.
 */
#include "core/tasks/TaskBarrier.h"

#include <algorithm>

#include "core/util/Ascii.h"

namespace Marrowvale {

TaskBarrier::TaskBarrier(const std::vector<std::string>& names, std::vector<Completion> completions)
    : completions(std::move(completions)) {
    for (const std::string& name : names) {
        if (!Find(name)) tasks.push_back({name, false});
    }
}

const TaskBarrier::Task* TaskBarrier::Find(std::string_view name) const {
    const auto found = std::ranges::find(tasks, name, &Task::name);
    return found == tasks.end() ? nullptr : &*found;
}

std::vector<std::string> TaskBarrier::GetTasks() const {
    std::vector<std::string> names;
    for (const Task& task : tasks) names.push_back(task.name);
    return names;
}

void TaskBarrier::AddTask(std::string_view name) {
    if (Task* known = Find(name)) {
        known->finished = false;
    } else {
        tasks.push_back({std::string(name), false});
    }
    LogTasks(name);
}

void TaskBarrier::RemoveTask(std::string_view name) {
    std::erase_if(tasks, [&](const Task& task) { return task.name == name; });
}

void TaskBarrier::TaskDone(std::string_view name) {
    Task* task = Find(name);
    if (!task) return;
    task->finished = true;
    LogTasks(name);
    if (executeAutomatically) CheckAllTasksCompleted();
}

void TaskBarrier::ExecuteCompletion() {
    if (!executeAutomatically) CheckAllTasksCompleted();
}

bool TaskBarrier::CompletedTask(std::string_view name) const {
    const Task* task = Find(name);
    return task && task->finished;
}

// An empty list counts as completed, so ExecuteCompletion in manual mode then runs the completions
// at once.
bool TaskBarrier::CompletedTasks() const { return std::ranges::all_of(tasks, &Task::finished); }

void TaskBarrier::CheckAllTasksCompleted() {
    if (!CompletedTasks()) return;
    if (!destroyCompletion) {
        // Iterate over a copy, because a completion might change the list or destroy the barrier.
        for (const Completion& completion : std::vector(completions)) completion();
        return;
    }
    // Emptying the list first means that a completion added by a running one isn't called in this
    // round, but stays for the next.
    std::vector<Completion> running = std::exchange(completions, {});
    try {
        for (const Completion& completion : running) completion();
    } catch (...) {
        // If the second of three throws, all three go back, ahead of any added meanwhile, so the
        // first runs again next time.
        completions.insert(completions.begin(), running.begin(), running.end());
        throw;
    }
}

void TaskBarrier::LogTasks(std::string_view name) const {
    if (!verbose || !statusCallback) return;
    std::string line = "|";
    for (const Task& task : tasks) {
        line += " " + (task.name == name ? Utils::ToUpperAscii(name) : task.name) +
                (task.finished ? ":True |" : ":False |");
    }
    statusCallback(line);
}

}  // namespace Marrowvale
