#pragma once

#include <deque>

#include "metagame/clients/matches/BattleRequestsClient.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

class UIFriendInviteNotificationView;

// Announces challenges while no screen lists them. Shows one banner at a time, above any screen.
class NotificationBannerHandler final : public Metagame::IBattleRequestObserver, public Platform::Tracked {
public:
    enum class Enqueueing { Show, HoldBack, Drop };

    // The callback runs when the player taps a banner, which also closes.
    NotificationBannerHandler(UIViewControllerFactory& screens, std::function<void()> click);

    // Starts announcing challenges. If several have come before, a single banner announces them together.
    void Start();
    // Starts listening for new challenges. Call this again after another screen has listened, because only one can.
    void Listen();
    // Call this before the handler is destroyed.
    void Stop();
    // Banners are invisible while the game is minimized. When the player returns, announce the challenges that are
    // still open.
    void OnApplicationPause(bool paused) {
        if (paused) return;  // keep listening, so that challenges can call the player back
        Stop();
        Start();
    }
    // Also announces open challenges when the player returns from another window. Does nothing if a banner is visible
    // or another screen lists the challenges.
    void OnApplicationFocus(bool focused) {
        if (focused && accountLoads && !current) Start();
    }
    // Sets what happens to new banners. Banners that were held back appear once this changes.
    void SetEnqueueing(Enqueueing value);

    bool MustBeNotified() const override { return false; }
    void ReceivedRequest(const Metagame::BattleRequestInfo& request) override;
    void ReceivedCancel(const std::optional<Metagame::BattleRequestInfo>&) override {}
    void ReceivedMatchInfo(const Metagame::MatchmakingData&, std::unique_ptr<Gameplay::IGameplayClient>,
                           const Gameplay::GameRemoteConfig&) override {}

private:
    bool AreWanted() const;  // the player can turn banners off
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
