#pragma once

#include <memory>

#include "metagame/caches/CacheServices.h"
#include "metagame/caches/MetagameCache.h"
#include "metagame/caches/account/LifetimeEvents.h"
#include "metagame/caches/events/PlayerTournamentInfo.h"

namespace Metagame {

// The tournament that the player has signed up for, and the next one that they can sign up for. Each of the two can be
// null. Updates replace both objects, so screens must keep a shared pointer to the one they show.
class ITournamentCacheReadonly : public ICacheDelegate<ITournamentCacheReadonly> {
public:
    virtual std::shared_ptr<PlayerTournamentInfo> SignedTournament() const = 0;
    virtual std::shared_ptr<const TournamentInfo> NextTournament() const = 0;
    bool HasSignedTournament() const { return SignedTournament() != nullptr; }
    bool HasAvailableTournament() const { return NextTournament() != nullptr; }
    bool HasAvailableTournamentRegistration() const;
    virtual bool HasPendingTransition() const = 0;
    // Remembers that the player has seen the notice about tournaments today.
    virtual void MarkSeen() = 0;
};

class TournamentCache : public MetagameCache<ITournamentCacheReadonly> {
public:
    // `player` must outlive the cache.
    TournamentCache(const Player& player, const CacheServices& services)
        : clock(services.Clock), player(player), lifetimeEvents(services.Preferences, player) {}

    void UpdateCache(const boost::json::value& data) override;
    void Load(const boost::json::value& data);  // like UpdateCache, but doesn't notify the observers

    std::shared_ptr<PlayerTournamentInfo> SignedTournament() const override { return signedTournament; }
    std::shared_ptr<const TournamentInfo> NextTournament() const override { return nextTournament; }
    bool IsAvailable() const { return signedTournament || nextTournament; }
    bool HasAvailableTournamentMatches() const { return signedTournament && signedTournament->HasMatchesAvailable(); }

    // Whether the tournament in this cache is over, so that the events screen no longer shows it. Becomes false when
    // the cache gets another tournament.
    bool IsTournamentOver() const { return !overTournamentId.empty() && overTournamentId == ShownTournamentId(); }
    void SetTournamentOver() { overTournamentId = ShownTournamentId(); }

    // The functions from here to HasPendingTransition return whether the main menu should show the player news about a
    // tournament.
    bool ShouldShowTournamentHighlight() const;
    bool ShouldShowTournamentTeaser() const;
    bool ShouldShowTournamentRegistration() const;
    bool ShouldShowTournamentQualificationTransition() const;
    bool ShouldShowTournamentDisqualificationTransition() const;
    bool ShouldShowTournamentRewardsTransition() const;
    bool HasPendingTransition() const override;

    bool SeenTournamentTeaser() const { return HasSeen("teaser", NextId()); }
    void SetSeenTournamentTeaser(bool seen) { Mark("teaser", NextId(), seen); }
    bool SeenTournamentRegistration() const { return HasSeen("signUp", NextId()); }
    void SetSeenTournamentRegistration(bool seen) { Mark("signUp", NextId(), seen); }
    bool SeenTournamentQualification() const { return HasSeen("qualification", ReachedRoundId()); }
    void SetSeenTournamentQualification(bool seen) { Mark("qualification", ReachedRoundId(), seen); }
    bool SeenTournamentDisqualification() const { return HasSeen("disqualification", JoinedTournamentId()); }
    void SetSeenTournamentDisqualification(bool seen) { Mark("disqualification", JoinedTournamentId(), seen); }

    // The next three functions mark a tournament's news as seen, and then raise SeenTransition.
    void SeenTournament(const TournamentInfo& tournament);
    void SeenTournamentQualificationTransition(const PlayerTournamentInfo& tournament);
    void SeenTournamentDisqualificationTransition(const PlayerTournamentInfo& tournament);
    Platform::Event<> SeenTransition;

    void MarkSeen() override { lifetimeEvents.MarkToday(TournamentNoticeKey, clock); }
    bool IsTodayHasShowNotice() const { return lifetimeEvents.IsTodayHasSeen(TournamentNoticeKey, clock); }

private:
    static constexpr const char* TournamentNoticeKey = "tournament_notice";

    std::string NextId() const { return nextTournament ? nextTournament->Id : ""; }
    std::string JoinedTournamentId() const { return signedTournament ? signedTournament->Id() : ""; }
    // Returns the id under which news about the player's latest round is marked as seen. Each qualification round has
    // its own id, and the final uses the tournament's id.
    std::string ReachedRoundId() const;
    std::string ShownTournamentId() const { return signedTournament ? JoinedTournamentId() : NextId(); }
    bool HasSeen(const char* eventName, const std::string& tournamentId) const;
    void Mark(const char* eventName, const std::string& tournamentId, bool seen);
    bool IsNextTournamentIn(TournamentState state) const {
        return !signedTournament && nextTournament && nextTournament->State() == state;
    }

    const Utils::IClockUtil& clock;
    const Player& player;
    LifetimeEvents lifetimeEvents;
    std::shared_ptr<const TournamentInfo> nextTournament;
    std::shared_ptr<PlayerTournamentInfo> signedTournament;
    std::string overTournamentId;
};

}  // namespace Metagame
