#include "screens/tutorial/UILocalMatchViewController.h"

#include "screens/matches/CourtWays.h"
#include "screens/services/MenuMusic.h"
#include "screens/services/TourArenas.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

UILocalMatchViewController::UILocalMatchViewController(UI::CanvasView& view, UIViewControllerFactory& screens,
                                                       Gameplay::Team playerTeam, std::function<void()> exit)
    : ViewControllerImplementation(view),
      services(screens.services),
      practice(services),
      matchFlow(*this, screens, std::move(exit)),
      match(practice.Matches.CreateOnboardFullLocalMatch(playerTeam)),
      loading(services.wireframe.ShowLoading()) {}

void UILocalMatchViewController::Present() {
    match->Play(matchFlow.MatchParts(), [this] { matchFlow.Start(*match, loading); });
}

void StartLocalMatch(UIViewControllerFactory& screens, Gameplay::Team playerTeam) {
    const ScreenServices& services = screens.services;
    const UI::Loading loading = services.wireframe.ShowLoading();
    PlayMusic(services.engine, Audio::MusicState::None);
    services.arenas.Open(Metagame::TutorialUtils::OnboardTutorialInfo.TourId,
                         [&screens, playerTeam, loading](Platform::Scene* arena) {
                             const ScreenServices& services = screens.services;
                             if (!arena) {
                                 return services.wireframe.ShowMessage(screens.Say("match_connection_error"));
                             }
                             EnterCourt(services, *arena, playerTeam == Gameplay::Team::B);
                             services.wireframe.PresentViewController(
                                 UI::Framework::Of(services.engine)
                                     .Create<UILocalMatchViewController>("MatchView", screens, playerTeam,
                                                                         [&screens] { GoToMainMenu(screens); }));
                         });
}

}  // namespace Marrowvale
