#include "app/scenes/TutorialManager.h"

#include "court/hud/MatchHud.h"
#include "court/hud/UIGameplayViewController.h"
#include "court/match/PresentationParts.h"
#include "metagame/caches/account/PlayerCache.h"

namespace Marrowvale {

const Server::GameMatch& TutorialManager::World() const {
    static const Server::GameMatch none;
    return tutorial ? tutorial->World() : none;
}

void TutorialManager::Begin() {
    practice.emplace(GetEngine(), Device(), WithOptions(Gameplay::PracticeMatchParts()));
    const Metagame::CacheCollection& caches = *practice->Player().Caches();
    const auto finishStep = [](const std::string&, int32_t, const auto& success) { success({}); };
    matches.emplace(Gameplay::LocalMatchManager::Services{Device().Match(), caches.PlayerCache,
                                                          caches.PlayerInventoryCache, Device().Texts(), finishStep});
    const auto listen = [this](Gameplay::LocalMatch& match) {
        Device().Wireframe.PresentViewController(Gameplay::ScreenOf(match.World().Contexts()));
        match.Client().OnMatchEnded([this](const Server::MatchEndedMessage& message) { ShowResult(message); });
    };
    tutorial.emplace(Gameplay::Tutorial::Services{
        .practice = practice->Worlds,
        .matches = *matches,
        .present = [this](UI::ViewController& screen) { Device().Wireframe.PresentViewController(screen); },
        .coroutines = Platform::CoroutineUtil(*this),
        .matchParts = WithOptions(Device().LessonMatchParts()),
        .onMatchBuilt = listen});
    tutorial->Begin(options.lesson);
    Device().EndLoading();
}

void TutorialManager::ShowResult(const Server::MatchEndedMessage& message) {
    const auto& player = practice->Player().Caches()->PlayerCache;
    const int32_t own = message.Result.at(player.PublicId()).Score;
    const int32_t opponent = message.Result.at(Gameplay::PlayerMatchmakingProfile::BOT_ID).Score;
    results.emplace(GetEngine(), [this] { StartRoutine(BeginAgain()); });
    results->Show(own > opponent ? "You won" : "You lost", own, opponent);
}

Platform::Task<> TutorialManager::BeginAgain() {
    // Wait for the next frame before destroying the results screen, because a click on that screen has called this
    // function.
    co_await GetEngine().NextFrame();
    results.reset();
    tutorial->Begin(options.lesson);
}

void TutorialManager::OnDestroyed() {
    results.reset();
    tutorial.reset();
}

}  // namespace Marrowvale
