#pragma once

#include <atomic>
#include <deque>
#include <filesystem>
#include <set>

#include "core/logging/ExceptionReports.h"
#include "core/reports/IReportService.h"
#include "core/tasks/Singleton.h"
#include "platform/loop/Event.h"

namespace Marrowvale {

// Sends events and error reports to the program's report service. Until the service is ready, they are queued.
//
//   AnalyticsManager::Instance(engine)->LogEvent("JoinGuild", {{"guildId", id}});
class AnalyticsManager : public AutoCreateManager<AnalyticsManager> {
public:
    // Sets the service and checks whether it can be used. Call this only once.
    void Init(std::shared_ptr<IReportService> service);
    bool IsReady() const { return *isReady; }

    // Events with oneTime are sent only once per installation. They count as sent when this is called, even if they get
    // lost later.
    void LogEvent(const std::string& eventId, AnalyticsParameters parameters = {}, bool oneTime = false);

    // Adds a key and its value to all later error reports. Waits in the queue like an event.
    void SetKeyValue(const std::string& key, const std::string& value);
    void SetPlayer(const std::string& publicId);
    // Reports the crash of an earlier run from its CrashNote file, and deletes the file once the report has been sent.
    // Returns false if there is no such file.
    bool TellCrash(const std::filesystem::path& file);
    // Adds the id of the device's player to all reports, also after it changes. Don't use this on servers.
    void FollowPlayer();

    // Returns true if no report is waiting or being sent.
    bool HasSentAll() const;

    // The public ids of players whose events aren't sent, in lowercase.
    std::set<std::string> Testers;

    void OnPause(bool) override;

protected:
    void OnManagerCreated() override;

private:
    using Task = std::function<void()>;
    struct Waiting {
        Task task;
        std::string fact;  // the key that the task sets; empty for events
    };

    void CacheTask(Task task, std::string fact = "");
    void ForgetEvents();
    Platform::Task<> RunTasks();
    void RunTask();
    void UpdatePlayerId();
    bool IsTester() const;
    void Report(const ExceptionReport& report);
    void Send(const ExceptionReport& report);

    std::shared_ptr<IReportService> service;
    const std::shared_ptr<std::atomic<bool>> isReady = std::make_shared<std::atomic<bool>>(false);
    std::deque<Waiting> tasks;
    bool isSending = false;
    std::set<std::string> told;  // reported exceptions: message and call stack
    Platform::Subscription exceptions, player;
};

}  // namespace Marrowvale
