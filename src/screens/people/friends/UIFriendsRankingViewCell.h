#pragma once

#include "model/people/UIRankingEntry.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

class UIViewControllerFactory;

// The list row of a player who is online.
class UIFriendsRankingViewCell final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> profilePicture, regionFlag, statusBadge;
    Platform::Ref<Platform::Text> usernameLabel, trophiesLabel, statusText, playLabel;
    Platform::Ref<Platform::Button> visual, playButton;

    void Setup(const UIViewControllerFactory& screens, const Metagame::UIRankingEntry& player, bool playEnabled,
               std::function<void()> clicked, std::function<void()> playClicked);

    FIELDS(profilePicture, regionFlag, statusBadge, usernameLabel, trophiesLabel, statusText, playLabel, visual,
           playButton)

private:
    std::vector<Platform::Subscription> clicks;
};

}  // namespace Marrowvale
