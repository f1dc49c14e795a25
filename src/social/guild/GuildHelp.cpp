#include "social/guild/GuildHelp.h"

#include <algorithm>

namespace Marrowvale::Guild {

void GuildHelpListController::CleanUp() {
    GetHelps.clear();
    GetHelpCnt.Set(0);
}

std::vector<int64_t> GuildHelpListController::GetHelpMembersTimestamp() const {
    std::vector<int64_t> times;
    for (const GetHelpMembers& member : GetHelps) times.push_back(member.request_timestamp);
    return times;
}

std::vector<std::string> GuildHelpListController::GetReqHelpList() const {
    std::vector<std::string> requests;
    for (const GetHelpMembers& member : GetHelps) {
        requests.push_back(GetHelpInfoRequest{member.request_timestamp, member.sender_uid}.ToString());
    }
    return requests;
}

void GuildHelpListController::RemoveGetHelpMembers(const GuildEnergyData& member) {
    const auto found = std::ranges::find(GetHelps, member.MessageId, &GetHelpMembers::message_id);
    if (found != GetHelps.end()) GetHelps.erase(found);
    GetHelpCnt.Set(static_cast<int32_t>(GetHelps.size()));
}

}  // namespace Marrowvale::Guild
