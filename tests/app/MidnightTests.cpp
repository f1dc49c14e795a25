#include <regex>
#include <set>

#include "backend/storage/Script.h"
#include "core/time/AppDateTime.h"
#include "metagame/caches/CacheCollection.h"
#include "tests/app/EveryScreen.h"
#include "tests/app/ServedGameTest.h"

namespace App {
namespace {

using namespace Marrowvale;

// Lets the servers' clock start at one minute before midnight, on a Sunday that is also the last day of a month.
struct LastDay {
    std::atomic<TimeSpan> lead = *ParseDateTime("2027-01-31T23:59:00Z") - DeviceUtcNow();
};

class MidnightTest : protected LastDay, public ServedGameTest {
protected:
    MidnightTest() : ServedGameTest({.clock = [this] { return DeviceUtcNow() + lead.load(); }}) {}

    // Moves the clocks of the servers and the game forward by the given duration.
    void Wait(TimeSpan time) {
        lead = lead.load() + time;
        auto& clock = const_cast<Utils::IClockUtil&>(game->Initializer()->Caches()->Clock);
        dynamic_cast<Utils::SafeClockUtil&>(clock) = Utils::SafeClockUtil(ToMillis(DeviceUtcNow() + lead.load()));
        AppDateTime::Instance(engine)->SyncClock();
    }
    // Returns all texts on the screens. Remaining times such as "2h" are replaced with "-", because they change
    // constantly.
    std::string Read() {
        static const std::regex time(R"(\d+[dhms]\b)");
        return std::regex_replace(See(), time, "-");
    }
};

// Keeps each page and screen open while a new week begins at midnight. Afterwards, the page or screen must look as if
// it had just been opened.
TEST_F(MidnightTest, OpenScreensAreUpdatedAtMidnight) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    secondsOfFrame = 0.05;
    const auto stayAt = [&](const std::string& name, const std::function<void()>& open) {
        SCOPED_TRACE(name);
        open();
        Pass(1);
        Wait(std::chrono::minutes(2));
        Pass(5);
        const bool isThere = name.starts_with("page") || Hub().IsPresenting();
        const std::string stayed = Read();
        while (auto* presented = Hub().PresentedViewController()) presented->Close();
        open();
        Pass(2);
        if (isThere) {
            EXPECT_EQ(stayed, Read());
        } else {
            EXPECT_TRUE(name.starts_with("Bullseye") || name.starts_with("Tournament"))
                << name << " closed at midnight, although it isn't about an event";
        }
        while (auto* presented = Hub().PresentedViewController()) presented->Close();
        Wait(std::chrono::days(7) - std::chrono::minutes(2));
        secondsOfFrame = 0.5;
        Pass(65);  // longer than a minute, because the game checks once a minute whether a new day has begun
        secondsOfFrame = 0.05;
    };
    for (const HubTab tab : {HubTab::Events, HubTab::Shop, HubTab::Home})
        stayAt("page " + std::to_string(static_cast<int>(tab)), [&] { Hub().GoTo(tab); });
    const std::set<std::string> ofDays{
        "BullseyeLockNotice", "BullseyeNotice",       "CumulativeRechargeScroll", "LoginPass",
        "SkinSelection",      "TournamentLockNotice", "TournamentEventPopup",     "TournamentSignUp"};
    size_t seen = 0;
    ForEveryScreen(*this, [&](const std::string& name, const auto& create) {
        if (!ofDays.contains(name)) return;
        ++seen;
        stayAt(name, [&] { Hub().PresentViewController(create()); });
    });
    EXPECT_EQ(seen, ofDays.size());
}

// A player who taps PLAY after the end of the league must first see last week's result.
TEST_F(MidnightTest, LeagueResultIsShownBeforeTheNextMatch) {
    isAwaited = [](UIMainHubTrigger news) { return news == UIMainHubTrigger::LeagueChange; };
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Pass(2);
    Backend::RunScript(engine.application.dataPath / "servers", "UPDATE seats SET earnings = 8");
    Wait(std::chrono::minutes(2));
    Pass(2);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("LeagueTransitionView", 10));
    Pass(1);
    while (auto* presented = Hub().PresentedViewController()) presented->Close();
    Pass(1);
    Tap("PLAY");
    EXPECT_TRUE(PassUntilSeen("MatchmakingView", 10));
}

}  // namespace
}  // namespace App
