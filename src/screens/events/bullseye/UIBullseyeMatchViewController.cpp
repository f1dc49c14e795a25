#include "screens/events/bullseye/UIBullseyeMatchViewController.h"

#include "core/device/Preferences.h"
#include "court/match/bullseye/BullseyeParts.h"
#include "court/match/practice/PracticeParts.h"
#include "court/modes/bullseye/ECSBullseyeClientStateSystem.h"
#include "ecs/generated/components/bullseye.h"
#include "match/building/MatchManager.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/account/PlayerMatchProfile.h"
#include "screens/download/UITourLoader.h"
#include "screens/events/bullseye/UIBullseyeInGamePopupViewController.h"
#include "screens/events/bullseye/UIBullseyeSetupViewController.h"
#include "screens/matches/CourtWays.h"
#include "screens/services/MenuMusic.h"
#include "screens/services/TourArenas.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Gameplay::GameRemoteConfig;

UIBullseyeMatchViewController::UIBullseyeMatchViewController(UI::CanvasView& view, UIViewControllerFactory& screens,
                                                             const GameRemoteConfig& remoteConfig, bool isRejoin)
    : ViewControllerImplementation(view),
      screens(screens),
      games(screens, remoteConfig,
            [this](const auto& wanted, const auto& match) { RestartWithConfig(wanted, match); }) {
    const ScreenServices& services = screens.services;
    Gameplay::PresentationParts parts = services.bullseyeParts;
    parts.push_back(Gameplay::Bullseye(services.texts, [this](auto& connection) { games.SetConnection(&connection); }));
    parts.push_back([this](Gameplay::MatchPresentation& match) { AddPanels(match); });
    const auto player = Metagame::CreateProfile(services.caches.PlayerCache, services.caches.PlayerInventoryCache);
    world = Gameplay::MatchManager(services.match).CreateBullseyeMatch(remoteConfig, *player, isRejoin, parts);
}

UIBullseyeMatchViewController::~UIBullseyeMatchViewController() = default;

void UIBullseyeMatchViewController::AddPanels(Gameplay::MatchPresentation& match) {
    auto& framework = UI::Framework::Of(GetEngine());
    const auto leave = [this] { Leave(); };
    framework.Views().types.Add<UIBullseyeInGamePopupGoal, UIBullseyePrize>();
    auto& setup = framework.Create<UIBullseyeSetupViewController>("BullseyeSetupView", screens, games, leave);
    auto& result =
        framework.Create<UIBullseyeInGamePopupViewController>("BullseyeInGamePopupView", screens, games, leave);
    for (UI::ViewController* panel :
         {static_cast<UI::ViewController*>(&setup), static_cast<UI::ViewController*>(&result)}) {
        match.belongings.Own(panel->GetView().Object());
        panels.emplace_back(panel);
    }
    GameContext& game = match.contexts.game();
    game.CreateEntity()->AddECSBullseyeSetupView(&setup);
    game.CreateEntity()->AddECSBullseyeResultView(&result);
}

void UIBullseyeMatchViewController::Rejoin(const Metagame::MatchAddress& match, std::function<void()> joined,
                                           BullseyeGames::Failed failed) {
    games.Join(
        match,
        [joined = std::move(joined)](const std::string&, Gameplay::IGameplayClient& client) {
            client.SendReadyForMatch();
            joined();
        },
        std::move(failed));
}

// Called if the match server needs other settings than those that this match world was built with. Opens a new match
// screen, which builds a match world with the new settings and joins the match.
void UIBullseyeMatchViewController::RestartWithConfig(const GameRemoteConfig& remoteConfig,
                                                      const Metagame::MatchAddress& match) {
    remoteConfig.Store(Preferences::Of(GetEngine()));
    auto& screen =
        UI::Framework::Of(GetEngine()).Create<UIBullseyeMatchViewController>("MatchView", screens, remoteConfig, true);
    screens.services.wireframe.PresentViewController(screen);
    screen.Rejoin(match, [] {}, [&screen](const std::string&) { screen.Leave(); });
}

void UIBullseyeMatchViewController::Leave() {
    screens.services.analytics.ResetMatchMemory();
    GoToEvents(screens, ActivityName::BullseyeView);
}

void UIBullseyeMatchViewController::Destroy() {
    for (const auto& panel : panels) {
        if (panel) panel->Destroy();  // this also closes popups on top of the panel
    }
    if (world.GameLoop()) {
        games.Leave();
        world.Destroy();
    }
    ViewController::Destroy();
}

void UIBullseyeMatchViewController::Present() {
    PresentViewController(Gameplay::PracticeScreenOf(world.Contexts()));
    world.Start();
}

void UIBullseyeMatchViewController::OnApplicationBackKeyPressed() {
    const auto shown = std::ranges::find_if(
        panels, [](const auto& panel) { return panel && panel->GetView().Object().IsActiveInHierarchy(); });
    (shown == panels.end() ? *this : **shown).TopPresentedViewController().Back();
}

void OpenBullseyeMatch(UIViewControllerFactory& screens, UI::ViewController& screen) {
    const ScreenServices& services = screens.services;
    const Metagame::UITourInfoHolder court{.TourId = "Bullseye", .TourNameKey = "bullseye_headline"};
    const bool isThere = !services.arenas.WillNeedDownload(court.TourId).needsDownload;
    const auto loading = isThere ? std::optional(services.wireframe.ShowLoading()) : std::nullopt;
    const auto enter = [&screens, &services, loading](Platform::Scene* arena) {
        if (!arena) return services.wireframe.ShowMessage(screens.Say("bullseye_match_error"));
        EnterCourt(services, *arena, false);
        PlayMusic(services.engine, Audio::MusicState::None);  // the match plays its own music
        const auto remoteConfig = GameRemoteConfig::Stored(Preferences::Of(services.engine));
        services.wireframe.PresentViewController(
            UI::Framework::Of(services.engine)
                .Create<UIBullseyeMatchViewController>("MatchView", screens, remoteConfig, false));
    };
    UITourLoader::Load(screens, screen, court, UITourLoader::TourDownloadReason::Match, enter);
}

}  // namespace Marrowvale
