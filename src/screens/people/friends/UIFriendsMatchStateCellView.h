#pragma once

#include "metagame/caches/matches/BattlesRequestCache.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// Shows an open challenge above the list of friends. If another player has sent the challenge, the user can accept it.
// If the user has sent it, the view says that the other player hasn't answered yet.
class UIFriendsMatchStateCellView final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> name, waiting;  // "name" is missing in the user's own challenge
    Platform::Ref<Platform::Picture> image, flag;
    Platform::Ref<Platform::Picture> ownImage, ownFlag;
    Platform::Ref<Platform::Button> accept, cancel;

    void Setup(const Metagame::BattleTeamMemberInfo& other, const std::string& text);
    void SetupClicks(std::function<void()> onAccept, std::function<void()> onCancel);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.name, Platform::MayBeMissing);
        visit("waiting", self.waiting);
        visit("image", self.image);
        visit("flag", self.flag);
        visit("ownImage", self.ownImage, Platform::MayBeMissing);
        visit("ownFlag", self.ownFlag, Platform::MayBeMissing);
        visit("accept", self.accept, Platform::MayBeMissing);
        visit("cancel", self.cancel);
    }

private:
    std::vector<Platform::Subscription> clicks;
};

}  // namespace Marrowvale
