/*
 * Builds a player's tournament from JSON, refreshes its brackets one at a time, and derives the
 * player's state from the latest bracket. Each bracket refers to a round inside the tournament
 * object and looks up the player's own entry by public id whenever rank or match count is needed.
 * A refresh starts with MarkDirty and ends with UpdateBracket or ClearDirty; in between, further
 * MarkDirty calls return false.
 */
#include "metagame/caches/events/PlayerTournamentInfo.h"

#include <algorithm>

#include "core/util/Localization.h"
#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Utils::GetWithDefault;

namespace {

// Returns a copy of the league, or nullopt if the tournament has none of this type.
std::optional<TournamentLeagueInfo> FindLeague(const TournamentInfo& tournament, const std::string& type) {
    const auto found = std::ranges::find(tournament.Leagues, type, &TournamentLeagueInfo::Type);
    return found == tournament.Leagues.end() ? std::nullopt : std::optional(*found);
}

}  // namespace

TournamentRoundScoreCardInfo TournamentRoundScoreCardInfo::FromJson(const object& bracket) {
    TournamentRoundScoreCardInfo card;
    for (const auto& match : GetWithDefault(bracket, "scoreByMatch", std::vector<std::vector<int32_t>>())) {
        if (match.size() != 2) throw Platform::DataError("scoreByMatch: a match needs two scores");
        // The size before the insertion serves as the index, so a score's Index equals its
        // position in Scores.
        card.Scores.push_back({static_cast<int32_t>(card.Scores.size()), match[0], match[1]});
        card.TotalScore += match[0];
        card.OpponentTotalScore += match[1];
    }
    // Equal player scores are decided by the higher opponent score, then by the earlier match. For
    // 30:20, 10:25 and 10:15 the totals are 50 and 60, and LowestScore is 1. Without matches it
    // stays 0.
    const auto lowest = std::min_element(card.Scores.begin(), card.Scores.end());
    if (lowest != card.Scores.end()) card.LowestScore = lowest->Index;
    return card;
}

TournamentBracketInfo::TournamentBracketInfo(const object& json, const TournamentRoundInfo& round, const Player& player)
    : Round(round), BracketId(GetWithDefault(json, "bracketId", "")), player(player) {
    UpdateData(json);
}

// The empty entry is static, so the returned reference is valid even if nobody matches. A
// reference to a real entry lasts only until UpdateData replaces Players.
const TournamentPlayerEntry& TournamentBracketInfo::GetPlayer(const std::string& publicId) const {
    static const TournamentPlayerEntry nobody;
    const auto found = std::ranges::find(Players, publicId, &TournamentPlayerEntry::Id);
    return found == Players.end() ? nobody : *found;
}

// Replaces the whole state instead of patching it: a key that is missing from the JSON resets its
// field to the default.
void TournamentBracketInfo::UpdateData(const object& json) {
    Players = GetWithDefault(json, "players", std::vector<TournamentPlayerEntry>());
    ScoreCard = TournamentRoundScoreCardInfo::FromJson(json);
    Promoted = GetWithDefault(json, "promoted", false);
    Claimable = GetWithDefault(json, "claimable", false);
    Claimed = GetWithDefault(json, "claimed", false);
    BurnedMatches = GetWithDefault(json, "burnedMatches", 0);
    QualificationZoneSize = GetWithDefault(json, "qualificationSize", 0);
    // Must follow the assignment of Players, where the new rank is looked up. A bracket built with
    // rank 5 has positions -1 and 5 (previous, current); an update to rank 3 makes them 5 and 3.
    UpdatePlayerPosition();
}

void TournamentBracketInfo::Update(const object& json) {
    UpdateData(json);
    // Raised last, so that handlers see the new scores, flags and positions together.
    Updated();
}

void TournamentBracketInfo::UpdatePlayerPosition() {
    PreviousPlayerPosition = CurrentPlayerPosition;
    CurrentPlayerPosition = PlayerEntry().Rank;
}

void TournamentBracketInfo::ClaimedReward() {
    Claimable = false;
    Claimed = true;
}

PlayerTournamentInfo::PlayerTournamentInfo(const Player& player, const object& json, const Utils::IClockUtil& clock)
    : Tournament(GetWithDefault(json, "tournament", object()), clock),
      League(FindLeague(Tournament, GetWithDefault(json, "league", ""))) {
    // The back-end sends one bracket for each round that the player has reached, starting with the first round.
    for (const auto& bracket : GetWithDefault(json, "brackets", boost::json::array())) {
        // Checked before Rounds is indexed below: with 3 rounds, a fourth bracket throws. The
        // number of brackets built so far is also the index of the next bracket's round.
        if (Brackets.size() == Tournament.Rounds.size())
            throw Platform::DataError("brackets: more brackets than rounds");
        Brackets.emplace_back(Utils::Convert<object>(bracket), Tournament.Rounds[Brackets.size()], player);
    }
}

TournamentBracketInfo* PlayerTournamentInfo::LastBracket() { return Brackets.empty() ? nullptr : &Brackets.back(); }

// Searches from the newest bracket backwards. The pointer refers to the element in the list, not
// to a copy.
const TournamentBracketInfo* PlayerTournamentInfo::FindLast(auto isWanted) const {
    const auto found = std::find_if(Brackets.rbegin(), Brackets.rend(), isWanted);
    return found == Brackets.rend() ? nullptr : &*found;
}

const TournamentBracketInfo* PlayerTournamentInfo::PromotedBracket() const {
    return FindLast([](const auto& bracket) { return bracket.Promoted; });
}

const TournamentBracketInfo* PlayerTournamentInfo::GetBracket(TournamentRoundType type) const {
    return FindLast([&](const auto& bracket) { return bracket.Round.RoundType() == type; });
}

bool PlayerTournamentInfo::HasMatchesAvailable() const {
    const TournamentBracketInfo* last = LastBracket();
    return last && last->Round.Active() && !last->PlayedAllMatches();
}

int32_t PlayerTournamentInfo::CalculateNextMatchCost(const TournamentBracketInfo& bracket) const {
    return League ? League->CalculateMatchCost(bracket.BurnedMatches) : 0;
}

// The order of the checks matters. Pending results hide everything else, and a claimable final
// reports Claim whether or not its round counts as finished.
PlayerTournamentState PlayerTournamentInfo::State() const {
    using enum PlayerTournamentState;
    const TournamentBracketInfo* last = LastBracket();
    if (!last) return Unknown;
    const TournamentRoundInfo& round = last->Round;
    const bool isFinal = round.RoundType() == TournamentRoundType::Final;
    if (round.WaitingResults()) return WaitingResults;
    if (isFinal && last->Claimable) return Claim;
    if (!round.Finished()) {
        if (!round.Started()) return WaitingToStart;
        return isFinal ? Final : Qualify;
    }
    if (isFinal) return last->Claimed ? Finished : WaitingResults;
    // The player has finished this round, but has no bracket for the next one. If this round's results are final, the
    // player didn't qualify.
    return last->Promoted ? Disqualified : WaitingResults;
}

// The exchange returns the old flag: the first call gives true, and later ones give false until
// the flag is cleared.
bool PlayerTournamentInfo::MarkDirty() { return !std::exchange(IsDirty, true); }

bool PlayerTournamentInfo::UpdateBracket(const object& reply) {
    // Cleared before the reply is examined, so an unknown bracket id doesn't block later
    // refreshes, and a handler of Updated can already start one.
    IsDirty = false;
    const object json = GetWithDefault(reply, "bracket", object());
    const auto bracket =
        std::ranges::find(Brackets, GetWithDefault(json, "bracketId", ""), &TournamentBracketInfo::BracketId);
    if (bracket == Brackets.end()) return false;
    bracket->Update(json);
    return true;
}

std::string PlayerTournamentInfo::GetTitle(TournamentRoundType type, const Marrowvale::Localization& texts) const {
    return TournamentRoundExtensionUtil::GetBracketName(type, League ? League->Name(texts) : "", texts);
}

std::string PlayerTournamentInfo::GetTitleName(TournamentRoundType type, const Marrowvale::Localization& texts) const {
    return TournamentRoundExtensionUtil::GetTitleName(type, League ? League->Name(texts) : "", texts);
}

}  // namespace Metagame
