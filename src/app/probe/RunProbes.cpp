/*
 * Runs a back-end in a local folder and lets simulated players log in and play through four
 * chapters, then log in once more to compare their accounts. The players are spread over crowds.
 * In each step, every crowd works on a thread of its own while the main thread keeps the servers
 * going. RunAtOnce joins these threads before it returns, so between steps the main thread can
 * move the servers' time and read answers and failures without a lock.
 */
#include "app/probe/RunProbes.h"

#include <algorithm>
#include <cstdio>
#include <thread>

#include "app/Reports.h"
#include "app/Signals.h"
#include "app/probe/Probe.h"
#include "app/probe/ProbeServers.h"
#include "backend/storage/Script.h"
#include "core/device/DeviceProfile.h"
#include "core/logging/Logger.h"
#include "core/reports/AnalyticsManager.h"
#include "metagame/clients/probe/AccountText.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "platform/data/FolderLock.h"

namespace App {

using Clock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;
using std::chrono::milliseconds;

namespace {

// Frames of a crowd start at least this far apart, which makes at most 200 per second. The main
// thread also pauses this long between two passes of the servers.
constexpr auto ShortestFrame = milliseconds(5);
// Limit for a single call of Crowd::Run, which means for one login or one chapter, not for all
// steps together.
constexpr Seconds WholeRun{300};

// The text serves both for printing and for comparing. A player who is not logged in gets a fixed
// sentence, which differs from the description of an account, so Compare also notices a player who
// was ready before and is not any more.
std::string AccountOf(Probe& probe) {
    Metagame::Phone& phone = probe.GetPhone();
    return phone.IsReady() ? Metagame::DescribeAccount(phone.Caches())
                           : "No account, because the player is not logged in.";
}

// A group of probes that run on the same thread. Friends must be in the same group, because they read each other's data
// without a lock.
class Crowd {
public:
    void Add(Metagame::Phone::Settings settings, std::string name) {
        // This callback and the ones below capture `this`, so a crowd must stay at its address
        // once it has probes. RunProbes therefore gives the vector of crowds its final size before
        // it adds the first probe.
        settings.line.onAnswered = [this](auto duration) { answers.push_back(duration); };
        probes.push_back(std::make_unique<Probe>(settings, std::move(name)));
        // Create the analytics here on the main thread, because they add themselves to a list that all threads share.
        Marrowvale::AnalyticsManager::Instance(probes.back()->GetPhone().Engine());
        // Neighbours become friends: the probe at place 0 has to wait until place 1 is added, then
        // the two meet, and likewise 2 and 3. The ids are looked up only when a probe asks for
        // them, not while the crowd is being filled.
        const size_t place = probes.size() - 1;
        if (place % 2 == 0) return;
        probes[place - 1]->Meet([this, place] { return probes[place]->PublicId(); });
        probes[place]->Meet([this, place] { return probes[place - 1]->PublicId(); });
    }

    void LogIn(Probe::Chapter chapter) {
        // Each step starts with an empty list, so that Report covers the requests of this step
        // alone.
        answers.clear();
        Run([=](Probe& probe) { probe.LogIn(chapter); }, [](Probe& probe) { return probe.GetPhone().IsReady(); });
    }
    void Play() {
        answers.clear();
        Run([](Probe& probe) { probe.Play(); }, [](Probe& probe) { return probe.HasFinished(); });
    }
    // Logs all players in again. Then checks that they still have the same account data as before.
    void Compare() {
        std::map<Probe*, std::string> before;
        Run(
            [&](Probe& probe) {
                // The account has to be described before Start, because the new login may change
                // what the caches hold.
                before[&probe] = AccountOf(probe);
                probe.GetPhone().Start();
            },
            [](Probe& probe) { return probe.GetPhone().IsReady(); });
        for (const auto& probe : probes) {
            const std::string after = AccountOf(*probe);
            if (after == before[probe.get()]) continue;
            ++failures;
            Logger::LogError("After the last login, the account is\n{After}but before, it was\n{Before}", after,
                             before[probe.get()]);
        }
    }

    const std::vector<milliseconds>& Answers() const { return answers; }
    int Failures() const { return failures; }
    Probe& First() { return *probes.front(); }

private:
    // Begins a step for all probes, then gives them frames until all have ended it, the time is up
    // or a signal asks the program to end. Probes that are done still get frames while others are
    // busy, so a friend can go on relying on them. A signal doesn't count as a failure here.
    void Run(const std::function<void(Probe&)>& begin, const std::function<bool(Probe&)>& hasEnded) {
        for (const auto& probe : probes) begin(*probe);
        const auto start = Clock::now();
        for (auto last = start; !Signals::HasToEnd();) {
            const auto now = Clock::now();
            // In the first frame, almost no time has passed, because `last` starts as the start of
            // the step.
            for (const auto& probe : probes) probe->Pass(Seconds(now - last).count());
            last = now;
            // Finds the first probe that is still busy. If the time runs out, only this one is
            // named in the log, and the crowd counts one failure for the step.
            const auto waiting = std::ranges::find_if(probes, [&](const auto& probe) { return !hasEnded(*probe); });
            if (waiting == probes.end()) return;
            if (now - start > WholeRun) {
                ++failures;
                return Logger::LogError("{Probe} did not finish {Step}", (*waiting)->PublicId(), (*waiting)->Doing());
            }
            // The pause counts from the start of the frame: after 2 ms of work it lasts 3 ms, and
            // after 8 ms the next frame follows at once.
            std::this_thread::sleep_until(now + ShortestFrame);
        }
    }

    std::vector<std::unique_ptr<Probe>> probes;
    std::vector<milliseconds> answers;  // how long the back-end took to answer each request
    int failures = 0;
};

// Gives each crowd a thread and passes the servers on the calling thread until all crowds are
// done. The servers must not stop earlier, because the crowds wait for their answers. `running` is
// declared before `threads`, so it still exists when the threads are joined at the end.
void RunAtOnce(std::vector<Crowd>& crowds, ProbeServers& servers, const std::function<void(Crowd&)>& work) {
    std::atomic<size_t> running = crowds.size();
    std::vector<std::jthread> threads;
    for (Crowd& crowd : crowds) {
        threads.emplace_back([&] {
            work(crowd);
            --running;
        });
    }
    while (running > 0) {
        servers.Pass();
        std::this_thread::sleep_for(ShortestFrame);
    }
}

// Returns an SQL script that adds `count` inactive players to the database.
std::string Others(int count) {
    // The factor spreads the trophies between 0 and 4999 without random numbers, so each run gets
    // the same players: the first has 2919 trophies, the second 838 and the third 3757.
    return "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < " + std::to_string(count) +
           ") INSERT INTO players (publicId, privateId, name, trophies) "
           "SELECT 'other' || i, 'other' || i, 'Other ' || i, i * 7919 % 5000 FROM n";
}

void Report(const char* what, const std::vector<Crowd>& crowds, Seconds duration) {
    std::vector<milliseconds> answers;
    for (const Crowd& crowd : crowds) answers.insert(answers.end(), crowd.Answers().begin(), crowd.Answers().end());
    // An empty list has no percentiles, and `size() - 1` below would wrap around.
    if (answers.empty()) return;
    std::ranges::sort(answers);
    // Takes the answer at a share of the sorted list, rounded down. With 200 answers, the median
    // is at index 99 and the 99th percentile at index 197, which is the third slowest.
    const auto slowest = [&](double share) {
        return answers[static_cast<size_t>(share * (answers.size() - 1))].count();
    };
    std::printf("%-14s %7zu requests in %5.1f s, %5.0f per second; median %ld ms, 99th percentile %ld ms\n", what,
                answers.size(), duration.count(), answers.size() / duration.count(), slowest(0.5), slowest(0.99));
    // Shows the line at once, even if the output goes to a pipe or a file, where it would be
    // buffered.
    std::fflush(stdout);
}

}  // namespace

int RunProbes(int count) {
    Signals::Watch();
    Marrowvale::DeviceProfile::Load({});  // required for a login
    const std::filesystem::path folder = Platform::LocalFolder() / "probes";
    // The lock must come before the deletion below. Otherwise a second run would delete the data
    // of one that is still going on.
    const auto lock = Platform::FolderLock::Try(folder);
    if (!lock) throw Platform::DataError(folder.string() + ": another probe is using this folder");
    for (const auto& former : std::filesystem::directory_iterator(folder)) std::filesystem::remove_all(former);
    constexpr int OthersPerProbe = 100;
    ProbeServers servers(folder / "backend");
    Backend::RunScript(folder / "backend", Others(OthersPerProbe * count));
    const Metagame::Phone::Settings phone{.port = servers.ConnectorPort(),
                                          .configs = Platform::LoadDataAsset<Metagame::DownloadableConfigsAsset>(
                                              Platform::AssetsFolder() / "metagame/DownloadableConfigs.json")};
    // Rounds up, because each player needs a friend: a count of 5 makes 3 pairs, so 6 players.
    const int pairs = (count + 1) / 2;
    // Leaves one hardware thread to the main thread, which runs the servers. With 8 hardware
    // threads, 20 pairs share 7 crowds, while 5 pairs get 5. The number of hardware threads can be
    // reported as 0, and the lower bound of 2 then still leaves one crowd.
    std::vector<Crowd> crowds(std::min<size_t>(pairs, std::max(std::thread::hardware_concurrency(), 2u) - 1));
    servers.MoveTo(Probe::TimeOf(Probe::Chapter::Beginning));
    for (int i = 0; i < 2 * pairs; ++i) {
        const std::string name = "Probe " + std::to_string(i + 1);
        Metagame::Phone::Settings settings = phone;
        settings.folder = folder / name;
        // Dividing by 2 sends both friends to the same crowd, one directly after the other, as Add
        // expects. With 2 crowds, players 4 and 5 form pair 2 and go to crowd 0.
        crowds[static_cast<size_t>(i / 2) % crowds.size()].Add(settings, name);
    }
    Platform::Engine& first = crowds.front().First().GetPhone().Engine();
    StartReports(first, "Probe");
    Marrowvale::AnalyticsManager::Instance(first)->FollowPlayer();

    constexpr std::pair<const char*, Probe::Chapter> Chapters[] = {{"Beginning", Probe::Chapter::Beginning},
                                                                   {"Qualification", Probe::Chapter::Qualification},
                                                                   {"Final", Probe::Chapter::Final},
                                                                   {"Prize", Probe::Chapter::Prize}};
    for (const auto& [title, chapter] : Chapters) {
        servers.MoveTo(Probe::TimeOf(chapter));
        auto start = Clock::now();
        RunAtOnce(crowds, servers, [chapter = chapter](Crowd& crowd) { crowd.LogIn(chapter); });
        Report("Logging in", crowds, Clock::now() - start);
        start = Clock::now();
        RunAtOnce(crowds, servers, [](Crowd& crowd) { crowd.Play(); });
        Report(title, crowds, Clock::now() - start);
        // Run returns early after a signal without counting a failure, so the exit code has to be
        // set here.
        if (Signals::HasToEnd()) return 1;
    }
    RunAtOnce(crowds, servers, [](Crowd& crowd) { crowd.Compare(); });
    if (Signals::HasToEnd()) return 1;

    int failures = 0;
    for (const Crowd& crowd : crowds) failures += crowd.Failures();
    std::printf("\n%s\n", AccountOf(crowds.front().First()).c_str());
    std::printf("%d of %d players failed. The events of the first player are in %s\n", failures, 2 * pairs,
                (Platform::LocalFolder() / "reports/Probe.log").c_str());
    return failures == 0 ? 0 : 1;
}

}  // namespace App
