#include "screens/people/PeopleScreens.h"

#include "metagame/caches/CacheCollection.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/HubScreens.h"
#include "screens/matches/log/UIMatchLogViewController.h"
#include "screens/people/friends/UIFriendsRankingViewCell.h"
#include "screens/people/friends/UIFriendsRankingViewController.h"
#include "screens/people/inbox/UIInboxPopupEvent.h"
#include "screens/people/inbox/UIInboxViewController.h"
#include "screens/people/inbox/UIRewardViewController.h"
#include "screens/people/profile/UIAvatarSelectViewController.h"
#include "screens/people/profile/UIProfileHubViewController.h"
#include "screens/people/profile/UIProfileTeamStatsViewController.h"
#include "screens/people/profile/UIProfileViewController.h"
#include "screens/people/profile/UIRegionCountrySelectViewController.h"
#include "screens/people/profile/UIRegionSelectViewController.h"
#include "screens/people/profile/UIReportPlayerViewController.h"

namespace Marrowvale {

namespace {

UI::ViewController& CreateProfileHub(UIViewControllerFactory& screens, const ProfileRequest& request) {
    const std::string& own = screens.services.caches.PlayerCache.PublicId();
    const std::string& publicId = request.publicId.empty() ? own : request.publicId;
    auto& framework = UI::Framework::Of(screens.services.engine);
    auto& hub = framework.Create<UIProfileHubViewController>("ProfilePopupHubView", request.hub, request.initialTab);
    hub.SetCloseCallback([&hub] { hub.Close(); });
    hub.AddTab(framework.Create<UIProfileViewController>("ProfileView", screens, hub, publicId),
               screens.Say("profile_label"));
    if (publicId == own) {
        hub.AddTab(framework.Create<UIMatchLogViewController>("MatchLogView", screens, hub),
                   screens.Say("match_history"));
    }
    return hub;
}

}  // namespace

void AddPeopleScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UIFriendsMatchStateCellView, UIFriendsRankingViewCell, UIProfileStatsItemView,
                          UIAvatarRowCellView, UICountryCellView, UIMatchLogSideView, UIInboxViewCell, UIRewardCellView,
                          UIRewardScrollView, UIMatchLogViewCell>();
    screens.Add<ProfileRequest>(CreateProfileHub);
    screens.Add<FriendsRankingRequest, UIFriendsRankingViewController>("FriendsRankingView");
    screens.Add<InboxRequest, UIInboxViewController>("InboxView");
    AddInboxPopupSteps(screens);
    screens.Add<AvatarSelectRequest, UIAvatarSelectViewController>("AvatarSelectView");
    screens.Add<RegionSelectRequest, UIRegionSelectViewController>("RegionSelectView");
    screens.Add<CountrySelectRequest, UIRegionCountrySelectViewController>("RegionCountrySelectView");
    screens.Add<RewardRequest, UIRewardViewController>("RewardView");
    screens.Add<ProfileTeamStatsRequest, UIProfileTeamStatsViewController>("ProfileTeamStatsView");
    screens.Add<ReportPlayerRequest, UIReportPlayerViewController>("ReportPlayerView");
}

}  // namespace Marrowvale
