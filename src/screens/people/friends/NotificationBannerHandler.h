#pragma once

#include <deque>

#include "metagame/clients/matches/BattleRequestsClient.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

class UIFriendInviteNotificationView;

// Announces challenges while no screen shows them: one banner at a time, above whatever the player looks at.
class NotificationBannerHandler final : public Metagame::IBattleRequestObserver, public Platform::Tracked {
public:
    enum class Enqueueing { Show, HoldBack, Drop };

    // What a tap on a banner does, besides letting it go.
    NotificationBannerHandler(UIViewControllerFactory& screens, std::function<void()> click);

    // From now on it hears of challenges, and of those that came before there is one banner.
    void Start();
    // Also after another screen has listened.
    void Listen();
    // At the latest before it goes.
    void Stop();
    // Nobody sees a banner of a window that is put away: whoever comes back finds those who still wait for him.
    void OnApplicationPause(bool paused) {
        if (paused) return;  // it still calls him
        Stop();
        Start();
    }
    // The same for a window that another one may have covered, unless one is there or another screen shows them.
    void OnApplicationFocus(bool focused) {
        if (focused && accountLoads && !current) Start();
    }
    // What becomes of those that come from now on. Those held back follow with the next change.
    void SetEnqueueing(Enqueueing value);

    bool MustBeNotified() const override { return false; }
    void ReceivedRequest(const Metagame::BattleRequestInfo& request) override;
    void ReceivedCancel(const std::optional<Metagame::BattleRequestInfo>&) override {}
    void ReceivedMatchInfo(const Metagame::MatchmakingData&, std::unique_ptr<Gameplay::IGameplayClient>,
                           const Gameplay::GameRemoteConfig&) override {}

private:
    bool AreWanted() const;  // the player can switch them off
    void TellOfMissed();
    UIFriendInviteNotificationView& CreateBanner();
    void Enqueue(UIFriendInviteNotificationView& banner);
    void ShowNext();

    UIViewControllerFactory& screens;
    const std::function<void()> click;
    Enqueueing enqueueing = Enqueueing::Show;
    Platform::Subscription accountLoads;
    std::deque<Platform::Ref<UIFriendInviteNotificationView>> queue;
    Platform::Ref<UIFriendInviteNotificationView> current;
};

}  // namespace Marrowvale
