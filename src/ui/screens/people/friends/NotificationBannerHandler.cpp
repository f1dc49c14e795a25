#include "ui/screens/people/friends/NotificationBannerHandler.h"

#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "ui/framework/wireframe/UITennisSceneWireframe.h"
#include "ui/screens/people/friends/UIFriendInviteNotificationView.h"

namespace Marrowvale {

NotificationBannerHandler::NotificationBannerHandler(UIViewControllerFactory& screens, std::function<void()> open)
    : screens(screens), open(std::move(open)) {}

void NotificationBannerHandler::Start() {
    Listen();
    const size_t waiting = screens.services.clients.GetMetagameBattleRequestsClient().GetRequests().size();
    if (waiting == 0) return;
    AddBanner().SetupGroup(waiting);
    if (queue.size() == 1) Next();
}

void NotificationBannerHandler::Listen() {
    screens.services.clients.GetMetagameBattleRequestsClient().RegisterUniqueObserver(this);
}

void NotificationBannerHandler::Stop() {
    screens.services.clients.GetMetagameBattleRequestsClient().UnregisterObserver(*this);
    for (const auto& banner : std::exchange(queue, {})) {
        if (banner) banner->Destroy();
    }
}

void NotificationBannerHandler::ReceivedRequest(const Metagame::BattleRequestInfo& request) {
    AddBanner().Setup(request.OpponentTeam());
    if (queue.size() == 1) Next();
}

UIFriendInviteNotificationView& NotificationBannerHandler::AddBanner() {
    auto& banner = UI::Framework::Of(screens.services.engine)
                       .CreateView<UIFriendInviteNotificationView>("FriendInviteNotificationView");
    banner.AddAsSubview(&screens.services.wireframe.Window());
    queue.push_back(&banner);
    return banner;
}

void NotificationBannerHandler::Next() {
    while (!queue.empty() && !queue.front()) queue.pop_front();
    if (queue.empty()) return;
    using Banner = UIFriendInviteNotificationView;
    const auto goOn = [this] {
        queue.pop_front();
        Next();
    };
    queue.front()->Play(queue.size() == 1 ? Banner::StaySeconds : Banner::QuickStaySeconds, open,
                        Platform::WhileAlive(this, goOn));
}

}  // namespace Marrowvale
