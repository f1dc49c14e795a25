#include "screens/events/tournaments/TournamentTime.h"

#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "model/text/MetagameUtil.h"

namespace Marrowvale {

namespace {

std::string Say(const char* key, int64_t seconds, const Localization& texts) {
    return texts.GetLocalizedString(
        key, {Metagame::MetagameUtil::PrettyStringFromSeconds(std::chrono::seconds(seconds), texts)});
}

}  // namespace

std::string TournamentTime(const Metagame::TournamentInfo& tournament, const Localization& texts) {
    const auto* round = tournament.DisplayRound();
    if (!round || round->Finished()) return texts.GetLocalizedString("tournaments_over");
    if (round->RoundType() == Metagame::TournamentRoundType::Final) {
        return round->Active() ? Say("tournaments_time_left", round->RemainingActiveTime(), texts)
                               : Say("tournaments_time_to_final", round->TimeToStart(), texts);
    }
    return round->Active() ? Say("tournaments_registration_time_left", round->RemainingActiveTime(), texts)
                           : Say("tournaments_registration_opens_in", round->TimeToStart(), texts);
}

std::string TournamentTime(const Metagame::PlayerTournamentInfo& tournament, const Localization& texts) {
    const Metagame::TournamentBracketInfo* bracket = tournament.LastBracket();
    if (!bracket) return {};
    const Metagame::TournamentRoundInfo& round = bracket->Round;
    if (!round.Started()) return Say("tournaments_time_to_start", round.TimeToStart(), texts);
    if (round.Active()) return Say("tournaments_time_left", round.RemainingActiveTime(), texts);
    if (tournament.State() != Metagame::PlayerTournamentState::WaitingResults)
        return texts.GetLocalizedString("tournaments_over");
    const bool isFinal = round.RoundType() == Metagame::TournamentRoundType::Final;
    return texts.GetLocalizedString(isFinal ? "tournaments_check_back_soon" : "tournaments_next_round_soon");
}

}  // namespace Marrowvale
