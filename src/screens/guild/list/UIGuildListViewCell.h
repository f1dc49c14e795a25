#pragma once

#include "metagame/clients/guild/GuildRecords.h"
#include "platform/data/Fields.h"
#include "screens/guild/GuildLogo.h"
#include "screens/guild/SanitizeUserText.h"
#include "screens/shop/ShopTexts.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

// A row in a list of guilds.
class UIGuildListViewCell final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> guildImageBg, guildImage;
    Platform::Ref<Platform::Text> guildName, guildInfo, guildMin, guildStatus;
    Platform::Ref<Platform::SceneObject> statusTag;
    Platform::Ref<Platform::Button> showButton, joinButton;  // both open the guild's popup

    void SetupCell(const Metagame::GuildData& guild, bool mayJoin, std::function<void()> open) {
        using Status = Metagame::GuildJoinStatus;
        ShowGuildLogo(*guildImageBg, *guildImage, guild.Avatar);
        guildName->SetText(SanitizeUserText(GetEngine(), guild.Name));
        guildInfo->SetText(std::to_string(guild.UserCount) + "/" + std::to_string(guild.MaxCount));
        guildMin->SetText(GroupedNumber(guild.Metadata.Min) + "+");
        const bool isIn = guild.JoinStatus == Status::ACCEPT, hasAsked = guild.JoinStatus == Status::REQUEST;
        statusTag->SetActive(isIn || hasAsked);
        guildStatus->SetText(UI::Framework::Of(GetEngine()).localize(isIn ? "guild_joined" : "guild_requested"));
        joinButton->Object().SetActive(mayJoin && !isIn && !hasAsked && guild.JoinStatus != Status::BAN);
        clicks[0] = showButton->onClick.Add(open);
        clicks[1] = joinButton->onClick.Add(open);
    }

    FIELDS(guildImageBg, guildImage, guildName, guildInfo, guildMin, guildStatus, statusTag, showButton, joinButton)

private:
    Platform::Subscription clicks[2];
};

}  // namespace Marrowvale
