#include "screens/people/friends/NotificationBannerHandler.h"

#include "core/config/Defines.h"
#include "core/device/Preferences.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/people/friends/UIFriendInviteNotificationView.h"
#include "stage/Stage.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

NotificationBannerHandler::NotificationBannerHandler(UIViewControllerFactory& screens, std::function<void()> click)
    : screens(screens), click(std::move(click)) {}

void NotificationBannerHandler::Start() {
    Listen();
    if (!AreWanted()) return;
    std::vector<Metagame::BattleRequestInfo> waiting =
        screens.services.clients.GetMetagameBattleRequestsClient().GetRequests();
    const std::string& own = screens.services.caches.PlayerCache.PublicId();
    std::erase_if(waiting, [&](const auto& request) { return request.HasJoined(own); });
    if (waiting.empty()) return;
    if (waiting.size() == 1) return ReceivedRequest(waiting.front());
    auto& banner = CreateBanner();
    banner.SetupGroup(waiting.size());
    Enqueue(banner);
}

bool NotificationBannerHandler::AreWanted() const {
    return Defines::ChallengeNotificationsEnabled(Preferences::Of(screens.services.engine));
}

void NotificationBannerHandler::Listen() {
    screens.services.clients.GetMetagameBattleRequestsClient().RegisterUniqueObserver(this);
    accountLoads = screens.services.caches.BattleRequestsCache.AddCacheObserverCallback(
        [this](const auto&) { TellOfMissed(); }, true);
}

// Shows banners for challenges that other players sent while the game had no connection.
void NotificationBannerHandler::TellOfMissed() {
    if (!AreWanted()) return;
    for (const auto& request : screens.services.caches.BattleRequestsCache.GetMissed()) ReceivedRequest(request);
}

void NotificationBannerHandler::Stop() {
    screens.services.clients.GetMetagameBattleRequestsClient().UnregisterObserver(*this);
    accountLoads.End();
    if (current) current->Destroy();
    current = nullptr;
    for (const auto& banner : std::exchange(queue, {})) {
        if (banner) banner->Destroy();
    }
}

void NotificationBannerHandler::SetEnqueueing(Enqueueing value) {
    enqueueing = value;
    if (value != Enqueueing::HoldBack && !current) ShowNext();
}

void NotificationBannerHandler::ReceivedRequest(const Metagame::BattleRequestInfo& request) {
    auto& banner = CreateBanner();
    banner.Setup(request.OpponentTeam());
    Enqueue(banner);
}

UIFriendInviteNotificationView& NotificationBannerHandler::CreateBanner() {
    auto& banner = UI::Framework::Of(screens.services.engine)
                       .CreateView<UIFriendInviteNotificationView>("FriendInviteNotificationView");
    banner.AddAsSubview(&screens.services.wireframe.Window());
    return banner;
}

void NotificationBannerHandler::Enqueue(UIFriendInviteNotificationView& banner) {
    if (enqueueing == Enqueueing::Drop) return banner.Destroy();
    Platform::Stage::Of(screens.services.engine)->device.CallPlayer();
    queue.push_back(&banner);
    if (enqueueing == Enqueueing::Show && !current) ShowNext();
}

// Shows the next banner, but only for a short time if more banners are waiting.
void NotificationBannerHandler::ShowNext() {
    using Banner = UIFriendInviteNotificationView;
    current = nullptr;
    std::erase_if(queue, [](const auto& banner) { return !banner; });
    if (queue.empty()) return;
    current = queue.front();
    queue.pop_front();
    current->Play(queue.empty() ? Banner::StaySeconds : Banner::QuickStaySeconds, click,
                  Platform::WhileAlive(this, [this] { ShowNext(); }));
}

}  // namespace Marrowvale
