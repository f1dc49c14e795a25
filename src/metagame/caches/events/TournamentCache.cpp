#include "metagame/caches/events/TournamentCache.h"

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;

bool ITournamentCacheReadonly::HasAvailableTournamentRegistration() const {
    return !HasSignedTournament() && HasAvailableTournament() &&
           NextTournament()->State() == TournamentState::OpenForRegistration;
}

void TournamentCache::UpdateCache(const boost::json::value& data) {
    Load(data);
    NotifyObservers();
}

void TournamentCache::Load(const boost::json::value& data) {
    const object& json = Utils::Convert<object>(data);
    const object* next = Utils::FindObject(json, "nextTournament");
    const object* own = Utils::FindObject(json, "signedTournament");
    auto newNext = next ? std::make_shared<TournamentInfo>(*next, clock) : nullptr;
    signedTournament = own ? std::make_shared<PlayerTournamentInfo>(player, *own, clock) : nullptr;
    nextTournament = std::move(newNext);
}

bool TournamentCache::ShouldShowTournamentHighlight() const {
    return signedTournament ? signedTournament->HasMatchesAvailable()
                            : IsNextTournamentIn(TournamentState::OpenForRegistration);
}

bool TournamentCache::ShouldShowTournamentTeaser() const {
    return IsNextTournamentIn(TournamentState::Teaser) && !SeenTournamentTeaser();
}

bool TournamentCache::ShouldShowTournamentRegistration() const {
    return IsNextTournamentIn(TournamentState::OpenForRegistration) && !SeenTournamentRegistration();
}

// Whether to congratulate the player on qualifying for a round that isn't over yet. Players whose previous bracket is
// empty aren't congratulated, because they signed up directly for this round.
bool TournamentCache::ShouldShowTournamentQualificationTransition() const {
    const TournamentBracketInfo* last = signedTournament ? signedTournament->LastBracket() : nullptr;
    if (!last || last->Round.Finished() || SeenTournamentQualification()) return false;
    if (last->Round.RoundType() == TournamentRoundType::Final) return true;
    const TournamentBracketInfo* former = signedTournament->PromotedBracket();
    return former && !former->Players.empty();
}

bool TournamentCache::ShouldShowTournamentDisqualificationTransition() const {
    return signedTournament && signedTournament->State() == PlayerTournamentState::Disqualified &&
           !SeenTournamentDisqualification();
}

bool TournamentCache::ShouldShowTournamentRewardsTransition() const {
    return signedTournament && signedTournament->State() == PlayerTournamentState::Claim;
}

bool TournamentCache::HasPendingTransition() const {
    return ShouldShowTournamentDisqualificationTransition() || ShouldShowTournamentQualificationTransition() ||
           ShouldShowTournamentRewardsTransition();
}

std::string TournamentCache::ReachedRoundId() const {
    const TournamentBracketInfo* last = signedTournament ? signedTournament->LastBracket() : nullptr;
    if (!last || last->Round.RoundType() == TournamentRoundType::Final) return JoinedTournamentId();
    return JoinedTournamentId() + "_" + std::to_string(signedTournament->Brackets.size());
}

bool TournamentCache::HasSeen(const char* eventName, const std::string& tournamentId) const {
    return !tournamentId.empty() && lifetimeEvents.HasSeen(eventName + ("_" + tournamentId));
}

void TournamentCache::Mark(const char* eventName, const std::string& tournamentId, bool seen) {
    if (!tournamentId.empty()) lifetimeEvents.MarkSeen(eventName + ("_" + tournamentId), seen);
}

void TournamentCache::SeenTournament(const TournamentInfo& tournament) {
    if (!nextTournament || nextTournament->Id != tournament.Id) return;
    if (ShouldShowTournamentRegistration()) {
        SetSeenTournamentRegistration(true);
        SeenTransition();
    }
    if (ShouldShowTournamentTeaser()) {
        SetSeenTournamentTeaser(true);
        SeenTransition();
    }
}

void TournamentCache::SeenTournamentQualificationTransition(const PlayerTournamentInfo& tournament) {
    if (JoinedTournamentId() != tournament.Id() || !ShouldShowTournamentQualificationTransition()) return;
    SetSeenTournamentQualification(true);
    SeenTransition();
}

void TournamentCache::SeenTournamentDisqualificationTransition(const PlayerTournamentInfo& tournament) {
    if (JoinedTournamentId() != tournament.Id() || !ShouldShowTournamentDisqualificationTransition()) return;
    SetSeenTournamentDisqualification(true);
    SeenTransition();
}

}  // namespace Metagame
