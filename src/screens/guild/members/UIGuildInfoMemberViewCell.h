#pragma once

#include "metagame/clients/guild/GuildRecords.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// A row with a member of a guild. A tap shows the member's profile. If the player is a leader, a tap instead unfolds
// buttons, for example to promote or kick the member.
class UIGuildInfoMemberViewCell final : public Platform::UiBehaviour {
public:
    // The callbacks for taps on the row and its buttons. Actions that aren't available are null.
    struct Actions {
        std::function<void()> open, showProfile, promote, demote, kick;
    };

    Platform::Ref<Platform::Button> visual;
    Platform::Ref<Platform::Picture> profilePicture, regionFlag, badgeImage;
    Platform::Ref<Platform::Text> username, statusText, trophies, memberType;
    Platform::Ref<Platform::SceneObject> memberTypeTag, actions;
    Platform::Ref<Platform::Button> profileButton, promoteButton, demoteButton, kickButton;

    void Setup(const UIViewControllerFactory& screens, const Metagame::GuildInfoMemberData& member, bool isPlayer);
    // If `mayAct` is false, the buttons to promote, demote and kick the member are disabled.
    void SetActions(Actions actions, bool isOpen, bool mayAct);

    FIELDS(visual, profilePicture, regionFlag, badgeImage, username, statusText, trophies, memberType, memberTypeTag,
           actions, profileButton, promoteButton, demoteButton, kickButton)

private:
    void UpdateOnlineStatus(const UIViewControllerFactory& screens, const Metagame::GuildInfoMemberData& member);

    bool isPlayer = false;
    Platform::Subscription clicks[5];
};

}  // namespace Marrowvale
