/*
 * Turns league data in JSON into a list sorted by difficulty, and looks leagues up by type and
 * rewards by rank. UpdateConfig builds the whole list locally and stores it last, so an exception
 * while reading leaves the former leagues and duration in place. Remember fills a second list with
 * leagues that only an older configuration has. It compares with what is loaded at that moment, so
 * it belongs after UpdateConfig.
 */
#include "model/leagues/LeaguesConfig.h"

#include <algorithm>

#include "core/util/SimpleJson.h"
#include "model/UnknownEntry.h"
#include "platform/math/Mathf.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;

namespace {

LeagueInfoHolder ReadLeague(const object& json) {
    Get<boost::json::array>(json, "rewards");  // throws if the list is missing, but allows an empty list
    return {.FullLeagueSize = Get<int32_t>(json, "total"),
            .Difficulty = Get<int32_t>(json, "difficulty"),
            .RewardMultiplier = Get<float>(json, "rewardMultiplier"),
            .Type = Get<std::string>(json, "type"),
            .NameKey = Get<std::string>(json, "nameKey"),
            .RewardInfos = Utils::GetObjects(json, "rewards", Utils::GetRecord<LeagueRewardInfo>)};
}

}  // namespace

// Rounds because floats are inexact: 1.15f gives about 14.999998, which truncation would turn into
// 14. A multiplier below 1 gives a negative percentage.
int32_t LeagueInfoHolder::RewardBonusPercentage() const {
    return Platform::Mathf::RoundToInt((RewardMultiplier - 1.0f) * 100.0f);
}

const LeagueRewardInfo* LeagueInfoHolder::GetPositionsReward(int32_t position) const {
    const auto found = std::ranges::find_if(
        RewardInfos, [&](const auto& range) { return range.Start <= position && position <= range.End; });
    return found == RewardInfos.end() ? nullptr : &*found;
}

void LeaguesConfig::UpdateConfig(const object& data) {
    const object* content = ReadHashAndContent(data);
    if (!content) return;
    const std::string durationText = Get<std::string>(*content, "duration");
    const auto newDuration = Marrowvale::ParseTimeSpan(durationText);
    if (!newDuration) throw Platform::DataError("duration: \"" + durationText + "\" is not a time span");
    std::vector<LeagueInfoHolder> newLeagues;
    for (const auto& member : Get<object>(*content, "types"))
        Utils::Within(member.key(), [&] { newLeagues.push_back(ReadLeague(Utils::Convert<object>(member.value()))); });
    // Leagues of equal difficulty keep their order from the JSON.
    std::ranges::stable_sort(newLeagues, {}, &LeagueInfoHolder::Difficulty);
    duration = *newDuration;
    leagues = std::move(newLeagues);
}

void LeaguesConfig::Remember(const LeaguesConfig& former) {
    // Going through the older remembered list too keeps a league findable over several updates.
    // Find also sees the leagues added by this loop, so no type is remembered twice.
    for (const auto* known : {&former.leagues, &former.remembered}) {
        for (const LeagueInfoHolder& league : *known) {
            if (!Find(league.Type)) remembered.push_back(league);
        }
    }
}

const LeagueInfoHolder* LeaguesConfig::Find(const std::string& type) const {
    // The current leagues come first, so their data wins over a remembered league of the same
    // type.
    for (const auto* known : {&leagues, &remembered}) {
        const auto found = std::ranges::find(*known, type, &LeagueInfoHolder::Type);
        if (found != known->end()) return &*found;
    }
    return nullptr;
}

const LeagueInfoHolder& LeaguesConfig::GetLeagueInfo(const std::string& type) const {
    if (const LeagueInfoHolder* league = Find(type)) return *league;
    throw UnknownEntry("there is no league \"" + type + "\"");
}

}  // namespace Metagame
