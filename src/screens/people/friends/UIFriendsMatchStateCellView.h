#pragma once

#include "metagame/caches/matches/BattlesRequestCache.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// A challenge in the list of friends. It's either another player's, which can be accepted, or the player's own, which
// waits for an answer.
class UIFriendsMatchStateCellView final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> name, waiting;  // only another player's challenge has a separate name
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
