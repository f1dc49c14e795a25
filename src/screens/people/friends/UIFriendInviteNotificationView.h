#pragma once

#include <functional>

#include "metagame/caches/matches/BattlesRequestCache.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// The banner that announces a challenge, above any screen. It slides in, stays for a while and slides out.
class UIFriendInviteNotificationView final : public UI::CanvasView {
public:
    static constexpr double SlideSeconds = 0.8, StaySeconds = 10.0, QuickStaySeconds = 1.0;

    Platform::Ref<Platform::RectTransform> panel;
    Platform::Ref<Platform::Text> text;
    Platform::Ref<Platform::Picture> friendPicture, flag;
    Platform::Ref<Platform::Button> button;

    void Setup(const Metagame::BattleTeamMemberInfo& challenger);
    void SetupGroup(size_t count);
    // Shows the banner for this number of seconds. The first tap calls onClick and makes the banner slide out. onGone
    // is called once the banner has disappeared.
    void Play(double staySeconds, std::function<void()> onClick, std::function<void()> onGone);

    void OnCreated() override;
    void OnFrame() override;

    FIELDS_AFTER(CanvasView, panel, text, friendPicture, flag, button)

private:
    void Place(double share);

    double elapsed = 0.0, stay = 0.0;
    std::function<void()> onGone;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
