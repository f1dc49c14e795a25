#include <gmock/gmock.h>

#include <regex>
#include <thread>

#include "app/probe/Probe.h"
#include "app/probe/ProbeServers.h"
#include "metagame/clients/probe/AccountText.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "tests/app/BreakingLine.h"
#include "tests/core/TemporaryFolder.h"

namespace App {
namespace {

// Lists what a probe (a simulated player) owns. Leaves out the names of the player and the club, because they are
// different for each probe.
std::string Possessions(Probe& probe) {
    const std::string text = Metagame::DescribeAccount(probe.GetPhone().Caches());
    return std::regex_replace(text, std::regex("^[^,]*|guild \"[^\"]+\""), "");
}

// All probes (simulated players) do the same, but their connections break at different moments. In the end, they must
// all own the same as a probe whose connection never broke.
TEST(ProbeTest, AccountSurvivesALostConnectionAtAnyRequest) {
    constexpr int MostRequests = 56;
    const TemporaryFolder folder;
    ProbeServers servers(folder / "backend");
    servers.MoveTo(Probe::TimeOf(Probe::Chapter::Beginning));
    const auto configs = Platform::LoadDataAsset<Metagame::DownloadableConfigsAsset>(
        Platform::AssetsFolder() / "metagame/DownloadableConfigs.json");
    boost::asio::io_context io;
    std::vector<std::unique_ptr<BreakingLine>> lines;
    std::vector<std::unique_ptr<Probe>> probes;
    const auto add = [&](int request, BreakingLine::Loss loss) {
        lines.push_back(std::make_unique<BreakingLine>(io, servers.ConnectorPort(), request, loss));
        const std::string name = "Probe " + std::to_string(probes.size());
        probes.push_back(std::make_unique<Probe>(
            Metagame::Phone::Settings{.port = lines.back()->Port(), .configs = configs, .folder = folder / name},
            name));
    };
    // Lost answers are harder to handle than lost requests, because the back-end has already acted. So the test loses
    // every answer once, but only every fourth request.
    for (int request = 4; request < MostRequests; request += 4) add(request, BreakingLine::Loss::Request);
    add(0, BreakingLine::Loss::Request);  // a connection that never breaks
    for (int request = 1; request <= MostRequests; ++request) add(request, BreakingLine::Loss::Answer);
    for (size_t i = 0; i < probes.size(); ++i) {
        probes[i]->Meet([&other = *probes[i ^ 1]] { return other.PublicId(); });
        probes[i]->LogIn(Probe::Chapter::Beginning);
        probes[i]->Play();
    }

    // The back-end's threads run in real time, so the time limit is in real time, too.
    constexpr double Frame = 0.025;
    constexpr std::chrono::seconds Limit(100);
    const auto passUntil = [&](const std::function<bool(Probe&)>& hasEnded) {
        const auto end = std::chrono::steady_clock::now() + Limit;
        while (std::chrono::steady_clock::now() < end) {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            io.poll();
            servers.Pass();
            servers.Settle();
            for (const auto& probe : probes) probe->Pass(Frame);
            if (std::ranges::all_of(probes, [&](const auto& probe) { return hasEnded(*probe); })) return;
        }
        for (const auto& probe : probes) {
            if (!hasEnded(*probe)) ADD_FAILURE() << probe->PublicId() << " is stuck at " << probe->Doing();
        }
    };
    passUntil([](Probe& probe) { return probe.HasFinished(); });
    EXPECT_TRUE(lines.front()->HasBroken());
    EXPECT_FALSE(lines.back()->HasBroken()) << "the last connection broke, so MostRequests is too low";

    for (const auto& probe : probes) probe->GetPhone().Start();
    passUntil([](Probe& probe) { return probe.GetPhone().IsReady(); });
    const std::string expected = Possessions(*probes.back());
    for (size_t i = 0; i < probes.size(); ++i) {
        ASSERT_TRUE(probes[i]->GetPhone().IsReady());
        EXPECT_EQ(Possessions(*probes[i]), expected) << "probe number " << i;
    }
}

}  // namespace
}  // namespace App
