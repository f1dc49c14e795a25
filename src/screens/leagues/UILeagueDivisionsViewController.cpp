#include "screens/leagues/UILeagueDivisionsViewController.h"

#include "core/util/Localization.h"
#include "model/download/ConfigCollection.h"
#include "screens/services/MenuMusic.h"

namespace Marrowvale {

UILeagueDivisionsViewController::UILeagueDivisionsViewController(UILeagueDivisionsView& view,
                                                                 const ScreenServices& services)
    : ViewControllerImplementation(view), services(services) {
    Subscribe(view.close->onClick, [this] { Back(); });
}

void UILeagueDivisionsViewController::Setup(const std::string& leagueType) {
    TView().outcomeText->SetText(services.texts.GetLocalizedString("league_divisions_title"));
    TView().divisions->Setup(services, leagueType, leagueType);
}

void UILeagueDivisionsViewController::SetupChangeLeague(const std::string& oldLeagueType,
                                                        const std::string& newLeagueType) {
    const auto difficultyOf = [this](const std::string& type) {
        const auto& leagues = services.configs.LeaguesConfig;
        return leagues.HasLeague(type) ? leagues.GetLeagueInfo(type).Difficulty : -1;
    };
    const int32_t change = difficultyOf(newLeagueType) - difficultyOf(oldLeagueType);
    const char* key = change > 0   ? "league_division_promoted"
                      : change < 0 ? "league_division_demoted"
                                   : "league_division_stay";
    TView().outcomeText->SetText(services.texts.GetLocalizedString(key));
    TView().outcome->Play();
    if (change > 0) ServiceOf<Audio::MetagamePlayer>(GetEngine()).PlayLeagueChange();
    TView().divisions->Setup(services, newLeagueType, oldLeagueType);
    TView().divisions->ScrollAnimationToCurrentLeague(newLeagueType);
}

void UILeagueDivisionsViewController::Back() { onExit ? onExit() : Close(); }

}  // namespace Marrowvale
