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

// The program's one way to whoever collects its events and error reports. Until that service is ready, they wait here.
//
//   AnalyticsManager::Instance(engine)->LogEvent("JoinGuild", {{"guildId", id}});
class AnalyticsManager : public AutoCreateManager<AnalyticsManager> {
public:
    // Asks the service whether it can be used, once.
    void Init(std::shared_ptr<IReportService> service);
    bool IsReady() const { return *isReady; }

    // What is to be sent once in the life of an installation counts as sent from here on, whatever becomes of
    // it.
    void LogEvent(const std::string& eventId, AnalyticsParameters parameters = {}, bool oneTime = false);

    // A fact that error reports shall have with them. It waits, as events do.
    void SetKeyValue(const std::string& key, const std::string& value);
    void SetPlayer(const std::string& publicId);
    // Of an earlier run, by its CrashNote. The file stays until that has been sent. False when there is none.
    bool TellCrash(const std::filesystem::path& file);
    // For a player's device: reports name the player that it knows, whoever that becomes.
    void FollowPlayer();

    // Whether nothing waits to be sent any more.
    bool HasSentAll() const;

    // Public ids in lower case, of whom no events are wanted.
    std::set<std::string> Testers;

    void OnPause(bool) override;

protected:
    void OnManagerCreated() override;

private:
    using Task = std::function<void()>;
    struct Waiting {
        Task task;
        std::string fact;  // that it tells, by its name; empty for what has happened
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
    std::set<std::string> told;  // exceptions, by where they were thrown and caught
    Platform::Subscription exceptions, player;
};

}  // namespace Marrowvale
