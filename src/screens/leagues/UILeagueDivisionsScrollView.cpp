#include "screens/leagues/UILeagueDivisionsScrollView.h"

#include <algorithm>

#include "core/tasks/Singleton.h"
#include "metagame/caches/CacheCollection.h"
#include "model/leagues/LeagueUtil.h"
#include "model/text/MetagameUtil.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/PeopleArt.h"
#include "screens/leagues/UILeagueRankingPopupView.h"

namespace Marrowvale {

void UILeagueDivisionCellView::Setup(const Metagame::LeagueInfoHolder& league, const std::string& name) {
    leagueName->SetText(name);
    ShowCrest(*leagueImage, league.Type);
    const auto stars = static_cast<size_t>(Metagame::LeagueUtil::GetLeagueStarsCount(league.Type));
    for (size_t i = 0; i < star.size(); ++i) star[i]->SetActive(i < stars);
}

void UILeagueDivisionsScrollView::OnCreated() {
    List().SetSpacing(24.0f);
    List().SetPadding({.left = 40, .right = 40, .top = 60, .bottom = 60});
    List().SetSource(*this);
}

void UILeagueDivisionsScrollView::Setup(const ScreenServices& newServices, const std::string& current,
                                        const std::string& playerImage) {
    services = &newServices;
    currentLeague = current;
    playerImageLeague = playerImage;
    leagues = services->configs.LeaguesConfig.LeaguesInfo();
    std::ranges::reverse(leagues);
    List().Reload();
    ScrollAnimationToCurrentLeague(playerImage);
}

int UILeagueDivisionsScrollView::RowOf(const std::string& leagueType) const {
    const auto found = std::ranges::find(leagues, leagueType, &Metagame::LeagueInfoHolder::Type);
    return found == leagues.end() ? -1 : static_cast<int>(found - leagues.begin());
}

void UILeagueDivisionsScrollView::ScrollAnimationToCurrentLeague(const std::string& leagueType) {
    const int start = RowOf(Metagame::LeagueUtil::GrandSlam), target = RowOf(leagueType);
    if (target < 0) return;
    if (start >= 0) List().JumpTo({.index = start, .listShare = 0.5f, .rowShare = 0.5f});
    List().JumpTo(
        {.index = target, .listShare = 0.5f, .rowShare = 0.5f, .seconds = 1.0f, .easing = Platform::Ease::OutQuad});
}

float UILeagueDivisionsScrollView::RowSize(const Platform::RowList&, int row) {
    return leagues.at(static_cast<size_t>(row)).Type == currentLeague ? 330.0f : 220.0f;
}

Platform::SceneObject& UILeagueDivisionsScrollView::RowView(Platform::RowList& list, int row) {
    const Metagame::LeagueInfoHolder& league = leagues.at(static_cast<size_t>(row));
    const bool isCurrent = league.Type == currentLeague;
    Platform::SceneObject& object = list.Take(isCurrent ? *currentCell : *cell);
    auto& view = *object.Get<UILeagueDivisionCellView>();
    view.Setup(league, services->texts.GetName(league.NameKey));
    const bool hasPlayer = isCurrent || league.Type == playerImageLeague;
    view.profilePanel->SetActive(hasPlayer);
    if (hasPlayer) {
        const auto& deck = services->caches.PlayerInventoryCache.ActiveDeck();
        view.playerImage->SetSprite(
            ServiceOf<PeopleArt>(GetEngine())
                .Avatar(services->caches.PlayerCache.AvatarName(),
                        Metagame::ItemAssetsManager::Of(GetEngine()).GetVisualItemAssets(deck)));
    }
    if (view.positionLabel) {
        view.positionLabel->SetText(std::to_string(services->caches.LeagueCache.PlayerCurrentPosition()) + " / " +
                                    std::to_string(league.FullLeagueSize));
    }
    return object;
}

void UILeagueDivisionsScrollView::UpdateRemainingTime() {
    if (!services) return;
    auto* current = List().ViewOf(RowOf(currentLeague));
    auto* view = current ? current->Get<UILeagueDivisionCellView>() : nullptr;
    if (!view || !view->clockLabel) return;
    const int32_t left = std::max(services->caches.LeagueCache.LeagueSecondsLeft(), 0);
    view->clockLabel->SetText(
        Metagame::MetagameUtil::PrettyStringFromSeconds(std::chrono::seconds(left), services->texts));
}

}  // namespace Marrowvale
