#pragma once

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/probe/Phone.h"
#include "platform/loop/CoroutineUtil.h"

namespace App {

// Somebody who does what players do between their matches. Whatever happens to his connection, he goes on with what
// he still lacks.
class Probe {
public:
    // The times of a week, from its Monday on, at which he has something to do.
    enum class Chapter {
        Beginning,      // makes himself at home, makes a friend and founds a guild
        Qualification,  // plays until he can sign up to the tournament, and there
        Final,          // plays it, if he has come so far
        Prize,          // claims what he has won
    };
    static std::chrono::hours TimeOf(Chapter chapter);

    Probe(const Metagame::Phone::Settings& settings, std::string name);
    Probe(const Probe&) = delete;

    // Whom he befriends; once the other one is there.
    void Meet(std::function<std::string()> publicId) { findFriend = std::move(publicId); }

    // Begins with a fresh start of the game, and waits there until he may play.
    void ComeIn(Chapter chapter);
    void Play();
    bool HasFinished() const { return hasFinished; }
    // What he is about to do.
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
    // Waits for one of an operation's callbacks, if one comes.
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
    // He tells of himself what the game's screens tell of people.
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
