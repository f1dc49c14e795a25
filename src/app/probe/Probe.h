#pragma once

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/probe/Phone.h"
#include "platform/loop/CoroutineUtil.h"

namespace App {

// A simulated player who does what players do between their matches. If the connection is lost, continues afterwards
// with whatever isn't done yet.
class Probe {
public:
    // The moments of a week at which the simulated player is active.
    enum class Chapter {
        Beginning,      // sets up the account, adds a friend and founds a guild
        Qualification,  // unlocks tournaments, signs up and plays a match
        Final,          // plays the tournament's final after qualifying for it
        Prize,          // claims the tournament's prize
    };
    static std::chrono::hours TimeOf(Chapter chapter);

    Probe(const Metagame::Phone::Settings& settings, std::string name);
    Probe(const Probe&) = delete;

    // Sets the player to add as a friend. The function returns an empty string until that player has logged in.
    void Meet(std::function<std::string()> publicId) { findFriend = std::move(publicId); }

    // Restarts the game and logs in. The simulated player then does nothing until Play is called.
    void ComeIn(Chapter chapter);
    void Play();
    bool HasFinished() const { return hasFinished; }
    // Returns the name of the current step.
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
    Task HearAnswers();
    // Starts an operation, and waits until one of its callbacks is called or 15 seconds have passed.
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
    // Returns the analytics. The game's screens normally report what players do, but here the probe has to do it.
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
