#pragma once

#include <deque>

#include "metagame/clients/matches/BattleRequestsClient.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

class UIFriendInviteNotificationView;

// Shows a banner when another player challenges the user, unless a screen already lists the challenges. One banner is
// visible at a time, above all screens.
class NotificationBannerHandler final : public Metagame::IBattleRequestObserver, public Platform::Tracked {
public:
    enum class Enqueueing { Show, HoldBack, Drop };

    // The callback runs when the player taps a banner. The tap also closes the banner.
    NotificationBannerHandler(UIViewControllerFactory& screens, std::function<void()> click);

    // Starts listening for challenges, and announces those that are already open. If several are open, a single banner
    // announces them together.
    void Start();
    // Starts listening for new challenges. Only one object can listen at a time, so call this again after another
    // screen has listened.
    void Listen();
    // Stops listening and removes all banners. Call this before the handler is destroyed.
    void Stop();
    // When the player returns to the minimized game, announces the challenges that are still open, because banners were
    // invisible until now.
    void OnApplicationPause(bool paused) {
        if (paused) return;  // keep listening, so that new challenges still alert the player
        Stop();
        Start();
    }
    // Announces open challenges when the player returns from another window. Does nothing if a banner is visible or if
    // another screen lists the challenges.
    void OnApplicationFocus(bool focused) {
        if (focused && accountLoads && !current) Start();
    }
    // Sets whether new banners are shown, held back or dropped. Banners that were held back appear as soon as the value
    // is no longer HoldBack.
    void SetEnqueueing(Enqueueing value);

    bool MustBeNotified() const override { return false; }
    void ReceivedRequest(const Metagame::BattleRequestInfo& request) override;
    void ReceivedCancel(const std::optional<Metagame::BattleRequestInfo>&) override {}
    void ReceivedMatchInfo(const Metagame::MatchmakingData&, std::unique_ptr<Gameplay::IGameplayClient>,
                           const Gameplay::GameRemoteConfig&) override {}

private:
    bool AreWanted() const;  // whether the player has banners turned on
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
