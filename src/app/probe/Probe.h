#pragma once

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/probe/Phone.h"
#include "platform/loop/CoroutineUtil.h"

namespace App {

// A simulated player for tests of the back-end, who does everything that players do between their matches. After a lost
// connection, the simulated player continues with the first step that isn't done yet.
class Probe {
public:
    // The simulated week consists of these chapters. Each chapter is played at a different time of the week.
    enum class Chapter {
        Beginning,      // sets up the account, adds a friend and founds a guild
        Qualification,  // unlocks tournaments, signs up and plays a match
        Final,          // plays the tournament's final after qualifying for it
        Prize,          // claims the tournament's prize
    };
    static std::chrono::hours TimeOf(Chapter chapter);

    Probe(const Metagame::Phone::Settings& settings, std::string name);
    Probe(const Probe&) = delete;

    // Sets whom this player adds as a friend. `publicId` returns the friend's id, or an empty string until the friend
    // has logged in.
    void Meet(std::function<std::string()> publicId) { findFriend = std::move(publicId); }

    // Starts the game again and logs in. After that, the simulated player does nothing until Play is called.
    void LogIn(Chapter chapter);
    void Play();
    bool HasFinished() const { return hasFinished; }
    // Returns the name of the step that the simulated player is working on.
    const char* Doing() const { return doing; }

    void Pass(double seconds) { phone.Pass(seconds); }
    Metagame::Phone& GetPhone() { return phone; }
    std::string PublicId() { return phone.IsReady() ? phone.Caches().PlayerCache.PublicId() : ""; }

private:
    using Task = Platform::Task<>;
    struct Step {
        const char* name;
        bool (Probe::*isDone)();
        Task (Probe::*act)();
    };
    static std::vector<Step> StepsOf(Chapter chapter);

    Task Tell();
    Task WaitForResponses();
    // Starts an operation. Waits until one of the operation's callbacks has been called, but at most 15 seconds.
    template <class Operation>
    Task Try(Operation operation);

    bool HasName();
    Task ChooseName();
    bool HasReadMail() { return hasReadMail; }
    Task ReadMail();
    bool HasBoughtGems();
    Task BuyGems();
    bool HasStrings();
    Task BuyStrings();
    bool PlaysWithStrings();
    Task EquipStrings();
    bool HasBetterRacket();
    Task UpgradeRacket();
    bool HasClimbed();
    Task PlayMatches();
    bool HasSignedUp();
    Task SignUp();
    bool HasPlayedRound();
    Task PlayRound();
    bool HasSeenRankings() { return hasSeenRankings; }
    Task SeeRankings();
    bool HasFriend();
    Task MakeFriend();
    bool HasGuild();
    Task FoundGuild();
    bool HasPrize();
    Task ClaimPrize();

    Metagame::CacheCollection& Caches() { return phone.Caches(); }
    // Returns the analytics service. The probe must report the player's actions itself, because it has no screens that
    // would report them.
    Analytics::IAppAnalytics& Events() { return *phone.Session().Services()->analytics; }

    const std::string name;
    Metagame::Phone phone;
    Platform::CoroutineUtil routines;
    Platform::RoutineHandle story;
    std::vector<Platform::Subscription> subscriptions;
    std::function<std::string()> findFriend = [] { return std::string(); };
    Chapter chapter = Chapter::Beginning;
    bool isPlaying = false, hasFinished = false;
    bool hasReadMail = false, hasSeenRankings = false;
    const char* doing = "";
};

}  // namespace App
