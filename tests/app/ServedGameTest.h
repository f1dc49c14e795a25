#pragma once

#include "app/home/HomeServers.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "platform/data/Files.h"
#include "tests/app/GameTest.h"

namespace App {

// Up to two windows that play on servers which go on whatever happens to a window.
class ServedGameTest : public GameTest {
protected:
    explicit ServedGameTest(HomeServers::Settings settings) : servers(Complete(std::move(settings))) {
        meanwhile = [this](double seconds) {
            servers.Pass(seconds);
            if (other) other->PassFrameOf(seconds);
        };
    }
    void Enter(GameWindow& window, bool knowsHowToPlay = true) {
        SceneOptions options;
        options.seed = 5;
        options.servers = &servers;
        options.knowsHowToPlay = knowsHowToPlay;
        window.Open(options);
    }
    // Of somebody with a device of his own.
    void OpenOther() {
        other = std::make_unique<GameWindow>();
        Enter(*other);
    }
    // Of somebody whose game was killed, if it was open before. This window stands still while he plays.
    void BeginOtherAnew(bool knowsHowToPlay = true) {
        other = std::make_unique<GameWindow>(other ? other->device : std::make_shared<TemporaryFolder>());
        other->meanwhile = onlyServers;
        Enter(*other, knowsHowToPlay);
    }
    bool PassUntilBothAreInTheHub() {
        const bool areThere = PassUntil([this] { return IsInHub() && other->IsInHub(); }, 120);
        if (!areThere) ADD_FAILURE() << "no hub in\n" << See() << "or\n" << other->See();
        return areThere;
    }
    bool PassUntilBothSee(const std::string& text, double seconds) {
        const bool isSeen = PassUntil([&] { return Sees(text) && other->Sees(text); }, seconds);
        if (!isSeen) ADD_FAILURE() << "no " << text << " in\n" << See() << "or\n" << other->See();
        return isSeen;
    }
    // Until its buttons, which come a little later to one of them, take touches.
    bool PassUntilBothHaveTheirResult(double seconds) {
        if (!PassUntilBothSee("continueButton", seconds)) return false;
        Pass(1);
        return true;
    }
    // The match that the two have agreed on, up to its result.
    bool PassUntilBothHavePlayed() {
        return PassUntilBothSee("Starts in", 60) && PassUntilMatchHasEnded() && PassUntilBothHaveTheirResult(10);
    }
    // With another name, and changed by the function.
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

    HomeServers servers;
    std::unique_ptr<GameWindow> other;
    // For one of the windows while nothing is seen in the other.
    const std::function<void(double seconds)> onlyServers = [this](double seconds) { servers.Pass(seconds); };

private:
    HomeServers::Settings Complete(HomeServers::Settings settings) const {
        settings.matchSeed = 5;
        settings.privateFolder = engine.application.dataPath / "servers";
        return settings;
    }
};

}  // namespace App
