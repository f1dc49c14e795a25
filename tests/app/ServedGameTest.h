#pragma once

#include "app/home/HomeServers.h"
#include "core/config/BuildSettings.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "platform/data/Files.h"
#include "tests/app/DayOfWeek.h"
#include "tests/app/GameTest.h"
#include "tests/core/OwnPort.h"

namespace App {

// Runs the game in one or two windows, which share a back-end and a match server. The servers keep running when a
// window is closed or restarted. As on a server for friends, the game offers links to its download page and to replays.
class ServedGameTest : public GameTest {
protected:
    explicit ServedGameTest(HomeServers::Settings settings) : servers(Complete(std::move(settings))) {
        Marrowvale::BuildSettings shared = ownSettings;
        shared.webHost = "https://friends.example.org";
        shared.appUrl = shared.webHost + "/store";
        // Let the game ask a closed port for the time. A program on the usual port might accept the request without
        // ever answering it, and each window would wait for half a minute.
        shared.httpDateUrl = closedPort.Url();
        Marrowvale::BuildSettings::SetCurrent(shared);
        meanwhile = [this](double seconds) {
            servers.Pass(seconds);
            if (!other) return;
            other->PassFrameOf(seconds);
            other->Settle();
        };
    }
    ~ServedGameTest() override { Marrowvale::BuildSettings::SetCurrent(ownSettings); }

    // Returns settings with which the servers' clock starts at noon. Use them if a new day would disturb the test, for
    // example because of its new prices and gifts.
    static HomeServers::Settings AtNoon() {
        return {.clock = [lead = LeadToNoon(NextMonday)] { return Marrowvale::DeviceUtcNow() + lead; }};
    }

    void Enter(GameWindow& window, bool knowsHowToPlay = true) {
        SceneOptions options;
        options.seed = 5;
        options.servers = &servers;
        options.knowsHowToPlay = knowsHowToPlay;
        window.Open(options);
    }
    // Opens the second window, for another player on another device.
    void OpenOther() {
        other = std::make_unique<GameWindow>();
        Enter(*other);
    }
    // Opens the second window. If it was open before, it starts again on the same device, as if the game had been
    // killed. The first window stands still while the test waits for the second one.
    void BeginOtherAnew(bool knowsHowToPlay = true) {
        other = std::make_unique<GameWindow>(other ? other->device : std::make_shared<TemporaryFolder>());
        other->meanwhile = onlyServers;
        Enter(*other, knowsHowToPlay);
    }
    bool PassUntilBothAreInTheHub() {
        const bool areThere = PassUntil([this] { return IsInHub() && other->IsInHub(); }, 120);
        if (!areThere) ADD_FAILURE() << "the hub isn't open in\n" << See() << "or\n" << other->See();
        return areThere;
    }
    bool PassUntilBothSee(const std::string& text, double seconds) {
        const bool isSeen = PassUntil([&] { return Sees(text) && other->Sees(text); }, seconds);
        if (!isSeen) ADD_FAILURE() << "no " << text << " in\n" << See() << "or\n" << other->See();
        return isSeen;
    }
    // Waits until both players see the result of their match, and then for another second so that both can touch its
    // buttons.
    bool PassUntilBothHaveTheirResult(double seconds) {
        if (!PassUntilBothSee("continueButton", seconds)) return false;
        Pass(1);
        return true;
    }
    // Plays the match that the two players have agreed on, and waits until both see the result.
    bool PassUntilBothHavePlayed() {
        return PassUntilBothSee("Starts in", 60) && PassUntilMatchHasEnded() && PassUntilBothHaveTheirResult(10);
    }
    // Copies a replay under another name. `change` can edit the copy's match data.
    void CopyReplay(const std::string& name, const std::string& copy,
                    const std::function<void(Gameplay::BasicMatchInfo&)>& change) const {
        using namespace Gameplay::ReplaySerializerUtil;
        const auto folder = engine.application.dataPath / "servers/replays";
        const std::string bytes = Platform::ReadFile(folder / (name + ".dkr"));
        auto match = Parse({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()}, {});
        change(match->matchData);
        const std::vector<uint8_t> changed = Serialize(*match);
        Platform::WriteFile(folder / (copy + ".dkr"), {reinterpret_cast<const char*>(changed.data()), changed.size()},
                            Platform::Readers::Everybody);
    }

    const Marrowvale::BuildSettings ownSettings = Marrowvale::BuildSettings::Current();
    const OwnPort connectorPort, httpPort, socialPort;  // kept while a test restarts the back-end
    const OwnPort closedPort;
    HomeServers servers;
    std::unique_ptr<GameWindow> other;
    // Keeps only the servers running. Assign this to a window's `meanwhile` to make the other window stand still.
    const std::function<void(double seconds)> onlyServers = [this](double seconds) { servers.Pass(seconds); };

private:
    HomeServers::Settings Complete(HomeServers::Settings settings) const {
        settings.matchSeed = 5;
        settings.privateFolder = engine.application.dataPath / "servers";
        settings.ports = {connectorPort.number, httpPort.number, socialPort.number};
        return settings;
    }
};

}  // namespace App
