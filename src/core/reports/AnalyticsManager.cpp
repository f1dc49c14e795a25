#include "core/reports/AnalyticsManager.h"

#include <algorithm>

#include "core/device/PlayerProfile.h"
#include "core/logging/Logger.h"
#include "core/reports/CallStack.h"
#include "core/reports/CrashNote.h"
#include "core/tasks/MainThreadDispatcher.h"
#include "core/util/Ascii.h"
#include "platform/loop/Cancellation.h"

namespace Marrowvale {

void AnalyticsManager::OnManagerCreated() {
    exceptions = OnExceptionReported().Add([this](const ExceptionReport& report) { Report(report); });
}

void AnalyticsManager::Init(std::shared_ptr<IReportService> newService) {
    if (service) throw std::logic_error("AnalyticsManager already has a report service");
    service = std::move(newService);
    SetMainThread(MainThreadDispatcher::Of(GetEngine()));
    service->CheckDependencies([isReady = isReady](const std::string& problem) {
        if (problem.empty()) {
            *isReady = true;
        } else {
            Logger::LogError("Events and error reports cannot be sent: {0}", problem);
        }
    });
}

void AnalyticsManager::LogEvent(const std::string& eventId, AnalyticsParameters parameters, bool oneTime) {
    if (IsTester()) return;
    if (oneTime) {
        Preferences& preferences = Preferences::Of(GetEngine());
        const std::string mark = "event_once_" + eventId;
        if (preferences.GetInt(mark) != 0) return;
        preferences.SetInt(mark, 1);
        preferences.Save();
    }
    Task send = [this, eventId, parameters = std::move(parameters), time = DeviceUtcNow()] {
        service->LogEvent(eventId, parameters, time);
    };
    if (IsReady()) {
        send();
    } else {
        CacheTask(std::move(send));
    }
}

void AnalyticsManager::SetKeyValue(const std::string& key, const std::string& value) {
    CacheTask([this, key, value] { service->SetCustomKey(key, value); }, key);
}

void AnalyticsManager::SetPlayer(const std::string& publicId) {
    CacheTask([this, publicId] { service->SetUserId(publicId); }, "player");
}

bool AnalyticsManager::ReportCrash(const std::filesystem::path& file) {
    const auto note = CrashNote::Read(file);
    if (!note) return false;
    const auto send = [this, note = *note] {
        service->SetCustomKey("Version", note.version);
        Send({.type = "Crash", .text = note.reason, .callStack = note.callStack, .time = note.time});
    };
    CacheTask(send, "crash");
    const auto removeOnceSent = [](AnalyticsManager& self, std::filesystem::path file) -> Platform::Task<> {
        co_await Platform::WaitUntil(self.GetEngine(), [&self] { return self.HasSentAll(); });
        std::error_code stays;
        std::filesystem::remove(file, stays);
    };
    StartRoutine(removeOnceSent(*this, file));
    return true;
}

bool AnalyticsManager::HasSentAll() const { return !isSending && (!service || service->HasSentAll()); }

void AnalyticsManager::FollowPlayer() {
    UpdatePlayerId();
    player = ServiceOf<PlayerProfile>(GetEngine()).PlayerIdChanged.Add([this] { UpdatePlayerId(); });
}

void AnalyticsManager::UpdatePlayerId() {
    const std::string id = ServiceOf<PlayerProfile>(GetEngine()).PlayerId();
    if (!id.empty()) SetPlayer(id);
}

bool AnalyticsManager::IsTester() const {
    return !Testers.empty() && Testers.contains(Utils::ToLowerAscii(ServiceOf<PlayerProfile>(GetEngine()).PlayerId()));
}

// Saves the preferences, because the system might end a program that is in the background.
void AnalyticsManager::OnPause(bool) {
    if (player) Preferences::Of(GetEngine()).Save();
}

// Adds a task to the queue. If the queue is long because the service isn't ready, deletes the waiting events first.
void AnalyticsManager::CacheTask(Task task, std::string fact) {
    constexpr size_t MostWaiting = 200;
    if (!IsReady() && tasks.size() > MostWaiting) ForgetEvents();
    tasks.push_back({std::move(task), std::move(fact)});
    if (!isSending) StartRoutine(RunTasks());
}

// Removes the waiting events and error reports from the queue. Keeps the crash report, the player's id, and the latest
// value of each key that is added to error reports.
void AnalyticsManager::ForgetEvents() {
    std::deque<Waiting> facts;
    for (; !tasks.empty(); tasks.pop_back()) {
        Waiting& latest = tasks.back();
        const bool isKnown = std::ranges::find(facts, latest.fact, &Waiting::fact) != facts.end();
        if (!latest.fact.empty() && !isKnown) facts.push_front(std::move(latest));
    }
    tasks = std::move(facts);
}

// Runs one task per frame, so that a large queue doesn't delay a frame.
Platform::Task<> AnalyticsManager::RunTasks() {
    isSending = true;
    while (!tasks.empty()) {
        while (!IsReady()) co_await GetEngine().UnscaledSeconds(1.0);
        RunTask();
        co_await GetEngine().NextFrame();
    }
    isSending = false;
}

void AnalyticsManager::RunTask() {
    if (tasks.empty()) return;
    const Task task = std::move(tasks.front().task);
    tasks.pop_front();
    GetEngine().Guard(task);
}

void AnalyticsManager::Report(const ExceptionReport& report) {
    if (!service) return;
    // Report each exception only once, because it might occur again in every frame. After 1000 different exceptions,
    // ignore new ones.
    constexpr size_t MostPlaces = 1000;
    if (!report.type.empty() &&
        (told.size() == MostPlaces || !told.insert(report.message + '\n' + report.callStack).second))
        return;
    if (!IsReady()) return CacheTask([this, report] { Send(report); });
    // Run all waiting tasks first, because they might set keys that belong to this report.
    while (!tasks.empty()) RunTask();
    Send(report);
}

void AnalyticsManager::Send(const ExceptionReport& report) {
    const std::string stack = LimitLogStack(report.callStack);
    if (report.type.empty()) {
        service->RecordException("Exception", "name=Exception reason=" + report.text + " stackTrace=" + stack,
                                 report.time);
        return;
    }
    service->SetCustomKey("message", report.message);
    service->SetCustomKey("log-stack", stack);
    service->RecordException(report.type, report.text, report.time);
    service->SetCustomKey("log-stack", "");  // so that later reports don't contain this call stack
}

}  // namespace Marrowvale
