#include "screens/guild/members/UIGuildInfoMemberViewCell.h"

#include "core/util/NumberText.h"
#include "scene/art/PeopleArt.h"
#include "screens/guild/SanitizeUserText.h"
#include "screens/services/TimeAgo.h"
#include "ui/data/UIConstants.h"

namespace Marrowvale {

using Metagame::GuildMemberType;
using Metagame::PlayerOnlineStatus;

void UIGuildInfoMemberViewCell::Setup(const UIViewControllerFactory& screens,
                                      const Metagame::GuildInfoMemberData& member, bool newIsPlayer) {
    isPlayer = newIsPlayer;
    const PeopleArt& art = ServiceOf<PeopleArt>(GetEngine());
    profilePicture->SetSprite(art.Avatar(member.Avatar));
    regionFlag->SetSprite(art.Flag(member.RegionFlag));
    username->SetText(SanitizeUserText(GetEngine(), member.Name));
    trophies->SetText(Utils::FormatNumber(static_cast<double>(member.Trophies), {0, 0, true}));
    const bool isLeader = member.MemberType == GuildMemberType::Leader;
    memberTypeTag->SetActive(member.MemberType <= GuildMemberType::SubLeader);
    memberType->SetText(screens.Say(isLeader ? "guild_memeber_type_leader" : "guild_memeber_type_sub_leader"));
    UI::Framework::Of(GetEngine()).Views().Repaint(*memberTypeTag, isLeader ? "Tag.leader" : "Tag.deputy");
    UpdateOnlineStatus(screens, member);
}

void UIGuildInfoMemberViewCell::UpdateOnlineStatus(const UIViewControllerFactory& screens,
                                                   const Metagame::GuildInfoMemberData& member) {
    const auto show = [this](Platform::Color color, const std::string& text) {
        badgeImage->SetColor(color);
        statusText->SetText(text);
    };
    switch (member.Status) {
        case PlayerOnlineStatus::Online: return show(UIConstants::OnlineStatusColor, screens.Say("online_status"));
        case PlayerOnlineStatus::Playing: return show(UIConstants::BusyStatusColor, screens.Say("playing_status"));
        case PlayerOnlineStatus::Finding:
            return show(UIConstants::BusyStatusColor, screens.Say("searching_match_status"));
        default: break;
    }
    if (member.LastActiveTime <= 0) return show(UIConstants::OfflineStatusColor, screens.Say("offline_status"));
    show(UIConstants::OfflineStatusColor, TimeAgo(screens, FromEpoch(member.LastActiveTime)));
}

void UIGuildInfoMemberViewCell::SetActions(Actions newActions, bool isOpen, bool mayAct) {
    const auto offer = [](Platform::Button& button, std::function<void()> action) {
        button.Object().SetActive(static_cast<bool>(action));
        return action ? button.onClick.Add(std::move(action)) : Platform::Subscription();
    };
    clicks[0] = newActions.open ? visual->onClick.Add(std::move(newActions.open)) : Platform::Subscription();
    clicks[1] = offer(*profileButton, std::move(newActions.showProfile));
    clicks[2] = offer(*promoteButton, std::move(newActions.promote));
    clicks[3] = offer(*demoteButton, std::move(newActions.demote));
    clicks[4] = offer(*kickButton, std::move(newActions.kick));
    for (const auto& button : {promoteButton, demoteButton, kickButton}) button->SetInteractable(mayAct);
    actions->SetActive(isOpen);
    const char* style = isPlayer ? "Member.own" : isOpen ? "Member.open" : "Member";
    UI::Framework::Of(GetEngine()).Views().Repaint(visual->Object(), style);
}

}  // namespace Marrowvale
