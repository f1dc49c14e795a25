#include "screens/people/friends/UIFriendsMatchStateCellView.h"

#include "core/tasks/Singleton.h"
#include "scene/art/PeopleArt.h"
#include "stage/ui/text/RichText.h"

namespace Marrowvale {

void UIFriendsMatchStateCellView::Setup(const Metagame::BattleTeamMemberInfo& other, const std::string& text) {
    const PeopleArt& art = ServiceOf<PeopleArt>(GetEngine());
    if (name) name->SetText(Platform::RichText::Escape(other.Name));
    waiting->SetText(text);
    image->SetSprite(art.Avatar(other.ImageUrl));
    flag->SetSprite(art.Flag(other.RegionFlag));
}

void UIFriendsMatchStateCellView::SetupClicks(std::function<void()> onAccept, std::function<void()> onCancel) {
    clicks.clear();
    if (accept) clicks.push_back(accept->onClick.Add(std::move(onAccept)));
    clicks.push_back(cancel->onClick.Add(std::move(onCancel)));
}

}  // namespace Marrowvale
