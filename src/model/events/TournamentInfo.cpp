#include "model/events/TournamentInfo.h"

#include <algorithm>
#include <cmath>

#include "core/util/Localization.h"
#include "core/util/SimpleJson.h"
#include "model/text/MetagameUtil.h"
#include "platform/math/Mathf.h"

namespace Metagame {

using boost::json::object;
using Marrowvale::Localization;
using Utils::GetWithDefault;

namespace {

int64_t ReadTime(const object& json, const char* key) {
    return Utils::Within(key, [&] { return MetagameUtil::SecondsSinceStringDate(GetWithDefault(json, key, "")); });
}

const TournamentRoundInfo* FindRound(const std::vector<TournamentRoundInfo>& rounds, auto isWanted) {
    const auto found = std::ranges::find_if(rounds, isWanted);
    return found == rounds.end() ? nullptr : &*found;
}

}  // namespace

TournamentRoundInfo::TournamentRoundInfo(const object& json, const Utils::IClockUtil& clock)
    : StartTime(ReadTime(json, "startDate")),
      EndTime(ReadTime(json, "endDate")),
      LimitTime(ReadTime(json, "limitDate")),
      clock(&clock) {
    const object& spec = Utils::Get<object>(json, "spec");
    MinMatches = GetWithDefault(spec, "minMatches", 0);
    MaxMatches = GetWithDefault(spec, "maxMatches", 0);
    QualifiedPercentage = GetWithDefault(spec, "qualifiedPercentage", 0.0f);
}

int32_t TournamentRoundInfo::GetTotalQualified(int32_t bracketSize) const {
    return Platform::Mathf::CeilToInt(QualifiedPercentage * static_cast<float>(bracketSize));
}

TournamentLeagueInfo TournamentLeagueInfo::FromJson(const object& json) {
    const object burnCost = GetWithDefault(json, "burnCost", object());
    return {RankRewards(GetWithDefault(json, "reward", std::vector<TournamentRewardRangeInfo>())),
            GetWithDefault(json, "name", ""),
            GetWithDefault(json, "type", ""),
            GetWithDefault(json, "entryCost", 0),
            GetWithDefault(json, "entryBlocked", false),
            GetWithDefault(json, "matchRegistrationFee", 0),
            GetWithDefault(json, "matchReward", 0),
            GetWithDefault(burnCost, "base", 0),
            GetWithDefault(burnCost, "multiplier", 0.0f)};
}

std::string TournamentLeagueInfo::Name(const Localization& texts) const { return texts.GetName(NameKey); }

std::string TournamentLeagueInfo::Costs(const Localization& texts) const {
    const auto text = [](int32_t coins) { return MetagameUtil::FormatBigNumber(coins); };
    return texts.GetLocalizedString("tournaments_notice_costs",
                                    {text(EntryCost), text(MatchRegistrationFee), text(MatchReward)});
}

int32_t TournamentLeagueInfo::CalculateMatchCost(int32_t exceedingMatches) const {
    const float factor = std::pow(BurnCostMultiplier, static_cast<float>(exceedingMatches));
    return Platform::Mathf::FloorToInt(factor * static_cast<float>(BurnBaseCost));
}

TournamentInfo::TournamentInfo(const object& json, const Utils::IClockUtil& clock)
    : Id(GetWithDefault(json, "id", "")),
      TourId(GetWithDefault(json, "tourId", "")),
      TeaserTime(ReadTime(json, "teaserDate")),
      RemovalTime(ReadTime(json, "removalDate")),
      Rounds(Utils::GetObjects(json, "rounds", [&](const object& round) { return TournamentRoundInfo(round, clock); })),
      Leagues(Utils::GetObjects(json, "leagues", TournamentLeagueInfo::FromJson)),
      clock(&clock) {
    if (const object* metadata = Utils::FindObject(json, "metadata")) {
        NameKey = GetWithDefault(*metadata, "nameKey", "");
        CustomizationAsset = GetWithDefault(*metadata, "customization", AssetInfo());
    }
    std::ranges::stable_sort(Rounds, {}, &TournamentRoundInfo::StartTime);
}

std::string TournamentInfo::Name(const Localization& texts) const { return texts.GetName(NameKey); }

std::vector<TournamentLeagueInfo> TournamentInfo::EnabledLeagues() const {
    std::vector<TournamentLeagueInfo> enabled = Leagues;
    std::erase_if(enabled, [](const auto& league) { return league.EntryBlocked; });
    return enabled;
}

std::vector<TournamentRoundInfo> TournamentInfo::QualificationRounds() const {
    std::vector<TournamentRoundInfo> rounds = Rounds;
    std::erase_if(rounds, [](const auto& round) { return round.RoundType() != TournamentRoundType::Qualification; });
    return rounds;
}

TournamentInfo::Round TournamentInfo::FinalRound() const {
    const auto found = std::find_if(Rounds.rbegin(), Rounds.rend(),
                                    [](const auto& round) { return round.RoundType() == TournamentRoundType::Final; });
    return found == Rounds.rend() ? nullptr : &*found;
}

TournamentInfo::Round TournamentInfo::ActiveRound() const {
    return FindRound(Rounds, [](const auto& round) { return round.Active(); });
}

TournamentInfo::Round TournamentInfo::NextRound() const {
    return FindRound(Rounds, [&](const auto& round) { return round.StartTime >= clock->Now(); });
}

TournamentInfo::Round TournamentInfo::DisplayRound() const {
    if (const Round active = ActiveRound()) return active;
    const Round next = NextRound();
    return next ? next : LastRound();
}

std::optional<int64_t> TournamentInfo::TimeToOpenRegistration() const {
    const Round next = NextQualificationRound();
    return next ? std::optional(next->TimeToStart()) : std::nullopt;
}

std::optional<int64_t> TournamentInfo::TimeToCloseRegistration() const {
    const Round current = CurrentQualificationRound();
    return current ? std::optional(current->RemainingActiveTime()) : std::nullopt;
}

TournamentState TournamentInfo::State() const {
    const Round final = FinalRound();
    if (!final || final->Finished()) return TournamentState::Finished;
    const Round shown = DisplayRound();
    if (shown->RoundType() == TournamentRoundType::Final) return TournamentState::ClosedForRegistration;
    return shown->Active() ? TournamentState::OpenForRegistration : TournamentState::Teaser;
}

std::optional<TournamentLeagueInfo> TournamentInfo::GetSuggestedLeague(const std::string& leagueType) const {
    const std::vector<TournamentLeagueInfo> enabled = EnabledLeagues();
    if (enabled.empty()) return {};
    const auto found = std::ranges::find(enabled, leagueType, &TournamentLeagueInfo::Type);
    return found == enabled.end() ? enabled.back() : *found;
}

namespace TournamentRoundExtensionUtil {

namespace {

std::string TextOf(TournamentRoundType type, const char* qualificationKey, const char* finalKey,
                   const std::vector<std::string>& arguments, const Localization& texts) {
    if (type == TournamentRoundType::Qualification) return texts.GetLocalizedString(qualificationKey, arguments);
    if (type == TournamentRoundType::Final) return texts.GetLocalizedString(finalKey, arguments);
    return {};
}

}  // namespace

std::string GetName(TournamentRoundType type, const Localization& texts) {
    return TextOf(type, "tournament_qualification_round", "tournament_final_round", {}, texts);
}

std::string GetRoundName(TournamentRoundType type, const Localization& texts) {
    return TextOf(type, "tournaments_qualifying_round", "tournaments_tournament_round", {}, texts);
}

std::string GetBracketName(TournamentRoundType type, const std::string& leagueName, const Localization& texts) {
    return TextOf(type, "tournament_bracket_qualification_round", "tournament_bracket_final_round",
                  {texts.ToUpperLocalized(leagueName)}, texts);
}

std::string GetTitleName(TournamentRoundType type, const std::string& leagueName, const Localization& texts) {
    return TextOf(type, "tournaments_confirm_sign_title", "tournaments_confirm_sign_title",
                  {texts.ToUpperLocalized(leagueName)}, texts);
}

}  // namespace TournamentRoundExtensionUtil

}  // namespace Metagame
