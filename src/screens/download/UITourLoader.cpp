#include "screens/download/UITourLoader.h"

#include "model/download/ConfigCollection.h"
#include "screens/download/DownloadScreens.h"
#include "screens/download/UIRemoteDownloadPopupViewController.h"
#include "ui/widgets/TouchBlock.h"

namespace Marrowvale::UITourLoader {

namespace {

const char* DescriptionOf(TourDownloadReason reason) {
    switch (reason) {
        case TourDownloadReason::Match: return "download_tour_selection_description";
        case TourDownloadReason::Replay: return "download_replay_description";
        case TourDownloadReason::Preview: return "download_tour_preview_description";
    }
    return "";
}

}  // namespace

void Load(UIViewControllerFactory& screens, UI::ViewController& screen, const Metagame::UITourInfoHolder& tour,
          TourDownloadReason reason, TourArenas::OnOpened complete, std::function<void()> cancel) {
    TourArenas& arenas = screens.services.arenas;
    const auto need = arenas.WillNeedDownload(tour.TourId);
    if (!need.needsDownload) {
        // Block touches while a match or replay opens, so that the player can't open another screen in the meantime.
        auto block = reason == TourDownloadReason::Preview ? nullptr : BlockTouches(screens.services.engine);
        return arenas.Open(tour.TourId, [complete = std::move(complete), block](Platform::Scene* arena) mutable {
            block.reset();
            complete(arena);
        });
    }

    const std::string headline =
        tour.TourNameKey.empty() ? "" : screens.Say("download_arena_headline", {screens.SayName(tour.TourNameKey)});
    auto& popup =
        screens.Create(RemoteDownloadRequest{screens.Say("download_arena_title_generic"), headline,
                                             screens.Say(DescriptionOf(reason)), static_cast<int64_t>(need.size)});
    const auto load = [&arenas, id = tour.TourId, complete = std::move(complete),
                       popup = Platform::Ref<UIRemoteDownloadPopupViewController>(&popup)] {
        arenas.Open(id, [complete, popup](Platform::Scene* arena) {
            if (!popup) return;  // the player has cancelled
            if (!arena) return popup->SetupError();
            popup->SetupComplete();
            complete(arena);
        });
    };
    popup.ProgressCallback = [&arenas, id = tour.TourId] {
        const auto stats = arenas.GetDownloadStats(id);
        return UIRemoteDownloadPopupViewController::Progress{stats.isInProgress, static_cast<int64_t>(stats.bytesDone),
                                                             0};
    };
    popup.RetryCallback = [&arenas, id = tour.TourId, load] {
        arenas.CancelDownload(id);
        load();
    };
    popup.CancelCallback = [&arenas, id = tour.TourId, cancel = std::move(cancel)] {
        arenas.CancelDownload(id);
        if (cancel) cancel();
    };
    screen.PresentViewController(popup);
    load();
}

void Load(UIViewControllerFactory& screens, UI::ViewController& screen, const std::string& tourId,
          TourDownloadReason reason, TourArenas::OnOpened complete, std::function<void()> cancel) {
    Metagame::UITourInfoHolder tour = screens.services.configs.TourConfig.GetTourById(tourId);
    tour.TourId = tourId;
    Load(screens, screen, tour, reason, std::move(complete), std::move(cancel));
}

}  // namespace Marrowvale::UITourLoader
