#include "screens/matches/log/UIMatchLogViewController.h"

#include "core/config/BuildSettings.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "modules/links/ReplayLink.h"
#include "platform/scene/WhileAlive.h"
#include "screens/cards/compare/MatchLogCompare.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/people/profile/UIProfileHubViewController.h"
#include "screens/services/Sharing.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Metagame::BattleLogEntry;
using Platform::WhileAlive;

UIMatchLogViewController::UIMatchLogViewController(UIMatchLogView& view, UIViewControllerFactory& screens,
                                                   UIProfileHubViewController& hub)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(hub),
      client(screens.services.clients.CreateBattleLogClient()),
      replays(screens) {
    view.messageLabel->SetActive(false);
    view.scroller->SetSource(*this);
}

void UIMatchLogViewController::Present() {
    if (isLoaded) return;
    const auto show = [this](const std::vector<BattleLogEntry>& history) { PopulateUI(history); };
    const auto fail = [this](const auto&...) {
        TView().loadingView->SetActive(false);
        screens.services.wireframe.ShowMessage(screens.Say("match_history_error_description"));
    };
    requests.Add(*client, client->GetBattleLogs(WhileAlive(this, show), WhileAlive(this, fail)));
}

void UIMatchLogViewController::PopulateUI(const std::vector<BattleLogEntry>& history) {
    isLoaded = true;
    entries = history;
    TView().loadingView->SetActive(false);
    TView().messageLabel->SetActive(entries.empty());
    TView().scroller->Reload();
}

Platform::SceneObject& UIMatchLogViewController::RowView(Platform::RowList& list, int row) {
    const BattleLogEntry& match = entries.at(static_cast<size_t>(row));
    Platform::SceneObject& view = list.Take(*TView().match);
    view.Get<UIMatchLogViewCell>()->Setup(
        screens, match,
        {.showOpponent = [this, id = match.opponent.id] { OpponentClicked(id); },
         .compare = [this, match] { CompareClicked(match); },
         .share = [this, url = match.matchReplayUrl] { ShareClicked(url); },
         .replay = [this, url = match.matchReplayUrl] { replays.PlayOwnMatch(url); }});
    return view;
}

void UIMatchLogViewController::ShareClicked(const std::string& replayUrl) const {
    const std::string link = ReplayLink::Of(replayUrl, screens.services.caches.PlayerCache.PublicId()).Address();
    Share(screens, screens.Say("match_history_share_description", {link}));
    screens.services.analytics.ReplayShared(link, "matchLog");
}

void UIMatchLogViewController::OpponentClicked(const std::string& publicId) {
    if (publicId == Defines::EMPTY_UUID) {  // the opponent was a bot
        return screens.services.wireframe.ShowMessage(screens.Say("match_history_profile_fetch_error"));
    }
    if (auto* mainHub = hub.MainHubVc()) hub.PresentViewController(screens.Create(ProfileRequest{*mainHub, publicId}));
}

void UIMatchLogViewController::CompareClicked(const BattleLogEntry& match) {
    auto* mainHub = hub.MainHubVc();
    if (!mainHub) return;
    const std::string& url = match.matchReplayUrl;
    MatchLogCompareRequest request{match, mainHub->Wallet()};
    if (match.isValidReplay) {
        request.onReplay = [this, url] { replays.PlayOwnMatch(url); };
        if (BuildSettings::Current().CanShareReplays()) request.onShare = [this, url] { ShareClicked(url); };
    }
    hub.PresentViewController(screens.Create(request));
}

}  // namespace Marrowvale
