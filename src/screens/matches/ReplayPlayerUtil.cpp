#include "screens/matches/ReplayPlayerUtil.h"

#include <algorithm>

#include "core/config/EnvironmentData.h"
#include "core/logging/ExceptionReports.h"
#include "core/tasks/MainThreadDispatcher.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "modules/links/ReplayLink.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/OpponentLook.h"
#include "scene/art/OutfitDownloads.h"
#include "screens/download/UITourLoader.h"
#include "screens/hub/IUninterrupted.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/matches/CourtWays.h"
#include "screens/matches/UIReplayMatchViewController.h"
#include "screens/services/MenuMusic.h"
#include "screens/services/TourArenas.h"
#include "stage/Stage.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Gameplay::ReplayInfo;
using Platform::WhileAlive;

namespace {

// Starts to download the outfits that the two players wear in the replay, and returns the names of the files to wait
// for.
std::vector<std::string> FetchOutfits(Platform::Engine& engine, const Gameplay::BasicGameplayProfileInfo& watched,
                                      const Gameplay::BasicGameplayProfileInfo& other) {
    const auto& art = Metagame::ItemAssetsManager::Of(engine);
    const auto own = art.GetVisualItemAssets(watched.equippedItems, watched.equippedSkin);
    const auto worn = art.GetVisualItemAssets(other.equippedItems, other.equippedSkin);
    auto& outfits = ServiceOf<OutfitDownloads>(engine);
    std::vector<std::string> files;
    for (const auto& look : {own, Metagame::OpponentLook(own, worn, art.skins)}) {
        if (!look.SkinAsset) continue;
        for (const std::string& bundle : {look.SkinAsset->AssetBundleName, outfits.PicturesBundle()})
            outfits.Load(bundle);
        files.push_back(look.SkinAsset->SkinPrefabAssetName + ".model");
        files.push_back(look.SkinAsset->FaceSpriteAssetName + ".png");
    }
    return files;
}

}  // namespace

ReplayPlayerUtil::ReplayPlayerUtil(UIViewControllerFactory& screens)
    : screens(screens), services(screens.services), client(services.clients.CreateReplayClient()) {}

void ReplayPlayerUtil::PlayReplay(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) {
    const auto isInterrupting = [this] {
        const UI::ViewController* screen = services.wireframe.CurrentViewController();
        return screen && IsUninterrupted(*screen);
    };
    auto& requests = *services.externalRequests.ReplayRequestHandler;
    const Turn turn = requests.TakeTurn(replayId, ownerId);
    const auto play = [=, this, &requests](const Replay& replay) {
        if (isInterrupting()) return;
        // If the player opened another replay while this one was loading, request this one again, so that it's shown
        // after the other one.
        if (!requests.HasTurn(turn)) return requests.ReceiveRequest(replayId, ownerId, fail);
        PlayTour(replay, ownerId, fail, turn);
    };
    const auto giveUp = [=, &requests] {
        if (fail && !isInterrupting() && requests.HasTurn(turn)) fail();
    };
    Fetch(services.environment.ReplayFileUrl(replayId), play, giveUp);
}

void ReplayPlayerUtil::PlayOwnMatch(const std::string& replayUrl) {
    const ReplayLink link = ReplayLink::Of(replayUrl, services.caches.PlayerCache.PublicId());
    // If the match server runs on the back-end's machine, the replay's address works only on that machine. Use the
    // public address instead.
    const bool isBesideBackend = replayUrl.starts_with("http://127.0.0.1:");
    const std::string url = isBesideBackend ? services.environment.ReplayFileUrl(link.matchId) : replayUrl;
    if (client->IsFetching(url)) return;  // the player has tapped again during the download
    const Turn turn = services.externalRequests.ReplayRequestHandler->TakeTurn(link.matchId, link.playerPublicId);
    const auto play = [this, replayUrl, link, turn](const Replay& replay) {
        services.analytics.ReplaySaw(replayUrl);
        PlayTour(replay, link.playerPublicId, {}, turn);
    };
    Fetch(url, play, {});
}

void ReplayPlayerUtil::Fetch(const std::string& url, std::function<void(const Replay&)> onFetched,
                             std::function<void()> fail) {
    const auto succeed = [onFetched = std::move(onFetched)](const ReplayInfo& replay) {
        onFetched(std::make_shared<ReplayInfo>(replay));
    };
    const auto giveUp = [this, fail = std::move(fail)](const std::string& error) { GiveUp(error, fail); };
    client->GetReplay(url, services.configs.LocalHash, WhileAlive(this, succeed), WhileAlive(this, giveUp));
}

void ReplayPlayerUtil::PlayTour(const Replay& replay, const std::string& watchedId, std::function<void()> fail,
                                const Turn& turn) {
    if (replay->inputs.empty())
        return TellThatReplayIsInvalid(services.wireframe.IsStarting() ? std::move(fail) : nullptr);
    const std::string& tourId = replay->matchData.tourId;
    const auto& players = replay->matchData.profiles;
    const bool isSecondWatched = players.size() > 1 && players.back().playerId == watchedId;
    std::vector<std::string> outfits;
    if (players.size() > 1)
        outfits = FetchOutfits(services.engine, players[isSecondWatched], players[!isSecondWatched]);
    // If the arena must be downloaded, the download shows its own popup. Show the loading screen only if there is no
    // download.
    UI::Loading loading;
    if (!services.arenas.WillNeedDownload(tourId).needsDownload) loading = services.wireframe.ShowLoading();
    // If the player cancels the download, the current screen stays open. While the game is still starting, no screen is
    // open yet, so call fail instead.
    const auto cancel = services.wireframe.IsStarting() ? fail : nullptr;
    // Keep the hub from opening popups now, because the replay would replace them before the player could read them.
    const auto popupHold = services.wireframe.IsStarting() ? nullptr : services.hubRequests.HoldBackPopups();
    const auto onOpened = [this, replay, watchedId, isSecondWatched, outfits, loading, popupHold, turn,
                           fail = std::move(fail)](Platform::Scene* arena) {
        if (!arena) return GiveUp("", fail);
        constexpr int MostWaits = 30;
        const auto waiting = services.wireframe.ShowLoading();
        AwaitOutfits(outfits, MostWaits, [this, replay, watchedId, isSecondWatched, waiting, popupHold, turn, arena] {
            if (services.arenas.Current() != arena) return;  // the player has opened another arena meanwhile
            EnterCourt(services, *arena, isSecondWatched);
            Open(*replay, watchedId, turn);
        });
    };
    UITourLoader::Load(screens, services.wireframe.CurrentViewController()->TopPresentedViewController(), tourId,
                       UITourLoader::TourDownloadReason::Replay, WhileAlive(this, onOpened), cancel);
}

// Calls the callback once the outfits have been downloaded, but after a few seconds at the latest. Players whose outfit
// is missing then wear their default outfit.
void ReplayPlayerUtil::AwaitOutfits(const std::vector<std::string>& files, int waits, std::function<void()> then) {
    constexpr float Wait = 0.1f;
    const auto& assets = Platform::Stage::Of(services.engine)->assets;
    const auto isThere = [&assets](const std::string& file) { return assets.Contains(file); };
    if (waits == 0 || std::ranges::all_of(files, isThere)) return then();
    const auto goOn = [this, files, waits, then = std::move(then)] { AwaitOutfits(files, waits - 1, then); };
    MainThreadDispatcher::DispatchAfter(services.engine, Wait, WhileAlive(this, goOn));
}

void ReplayPlayerUtil::Open(const ReplayInfo& replay, const std::string& watchedId, const Turn& turn) {
    PlayMusic(services.engine, Audio::MusicState::None);
    Platform::Ref<UIReplayMatchViewController> screen;
    try {
        screen =
            &UI::Framework::Of(services.engine).Create<UIReplayMatchViewController>("MatchView", screens, replay, turn);
        screen->Watch(watchedId);
    } catch (const std::exception& error) {
        LogException(error, "Could not set up the court for a replay");
        if (screen) screen->Destroy();
        GiveUp(error.what(), {});
        GoToMainMenu(screens);
    }
}

void ReplayPlayerUtil::GiveUp(const std::string& error, const std::function<void()>& fail) const {
    services.wireframe.ShowMessage(screens.Say("match_history_replay_fetch_error", {error}));
    if (fail) fail();
}

void ReplayPlayerUtil::TellThatReplayIsInvalid(std::function<void()> afterwards) const {
    auto& popup = services.basicFactory.CreateConnectionErrorPopupViewController();
    const auto close = [&popup, afterwards = std::move(afterwards)] {
        popup.Close();
        if (afterwards) afterwards();
    };
    popup.SetupSingleButton({screens.Say("popup_title_error"), screens.Say("invalid_replay"), true},
                            {screens.Say("popup_iap_response_error_title"), close, GenericPopupButtonStyle::Blue,
                             Audio::ButtonAudioType::Confirm},
                            {"", close, GenericPopupButtonStyle::Blue, Audio::ButtonAudioType::Back});
    services.wireframe.CurrentViewController()->TopPresentedViewController().PresentViewController(popup);
}

}  // namespace Marrowvale
