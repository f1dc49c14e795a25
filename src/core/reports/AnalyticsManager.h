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

    // Sends an event. With oneTime, the event is sent only once per installation, and isn't repeated even if it gets
    // lost.
    void LogEvent(const std::string& eventId, AnalyticsParameters parameters = {}, bool oneTime = false);

    // Adds a key and its value to all later error reports.
    void SetKeyValue(const std::string& key, const std::string& value);
    void SetPlayer(const std::string& publicId);
    // Reports the crash of an earlier run, if that run has left a CrashNote in this file. Deletes the file after the
    // report has been sent. Returns false if there is no such file.
    bool ReportCrash(const std::filesystem::path& file);
    // Adds the id of this device's player to all reports, and updates it when it changes. Don't use this on servers.
    void FollowPlayer();

    // Returns true if no event or report is waiting or being sent.
    bool HasSentAll() const;

    // The public ids of testers, in lowercase. Their events aren't sent.
    std::set<std::string> Testers;

    void OnPause(bool) override;

protected:
    void OnManagerCreated() override;

private:
    using Task = std::function<void()>;
    struct Waiting {
        Task task;
        std::string fact;  // the key that the task sets, or empty for events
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
    std::set<std::string> told;  // the messages and call stacks of exceptions that were already reported
    Platform::Subscription exceptions, player;
};

}  // namespace Marrowvale
