#include "screens/people/friends/UIFriendInviteNotificationView.h"

#include <algorithm>

#include "core/tasks/Singleton.h"
#include "scene/art/PeopleArt.h"
#include "screens/cards/widgets/CardTexts.h"
#include "stage/ui/text/RichText.h"

namespace Marrowvale {

void UIFriendInviteNotificationView::OnCreated() {
    CanvasView::OnCreated();
    Place(0.0);
}

void UIFriendInviteNotificationView::Setup(const Metagame::BattleTeamMemberInfo& challenger) {
    const PeopleArt& art = ServiceOf<PeopleArt>(GetEngine());
    text->SetText(
        SayOnCard(GetEngine(), "notify_single_battle_request", {Platform::RichText::Escape(challenger.Name)}));
    friendPicture->SetSprite(art.Avatar(challenger.ImageUrl));
    flag->SetSprite(art.Flag(challenger.RegionFlag));
}

void UIFriendInviteNotificationView::SetupGroup(size_t count) {
    text->SetText(SayOnCard(GetEngine(), "notify_multiple_battle_request", {std::to_string(count)}));
    for (const auto& picture : {friendPicture, flag}) picture->Object().SetActive(false);
}

void UIFriendInviteNotificationView::Play(double staySeconds, std::function<void()> onClick,
                                          std::function<void()> gone) {
    stay = staySeconds;
    onGone = std::move(gone);
    clicks = button->onClick.Add([this, onClick = std::move(onClick)]() mutable {
        elapsed = std::max(elapsed, SlideSeconds + stay);
        if (const auto act = std::exchange(onClick, nullptr)) act();
    });
}

// Moves the banner between its hidden position above the screen (share is 0) and its visible position at the upper edge
// (share is 1).
void UIFriendInviteNotificationView::Place(double share) {
    const double eased = 1.0 - (1.0 - share) * (1.0 - share);
    constexpr float Margin = 160.0f;  // room for a notch
    const float hidden = panel->Size().y + Margin;
    const float rest = -(1.0f - panel->Pivot().y) * panel->Size().y - 24.0f;
    panel->SetAnchoredPosition({panel->AnchoredPosition().x, rest + hidden * static_cast<float>(1.0 - eased)});
}

void UIFriendInviteNotificationView::OnFrame() {
    if (!onGone) return;
    elapsed += GetEngine().time.unscaledDeltaTime;
    const double left = 2.0 * SlideSeconds + stay - elapsed;
    Place(std::clamp(std::min(elapsed, left) / SlideSeconds, 0.0, 1.0));
    if (left > 0.0) return;
    const auto gone = std::exchange(onGone, nullptr);
    Destroy();
    gone();
}

}  // namespace Marrowvale
