#pragma once

#include "model/matches/TourConfig.h"
#include "modules/ads/AdsManager.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UILostBattleAdView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> coinNum, watchTimes, description;
    Platform::Ref<Platform::Button> watch, close;

    FIELDS_AFTER(CanvasView, coinNum, watchTimes, description, watch, close)
};

// Offers a video to players who have lost a match. Watching the video refunds part of the entry fee. The offer is
// available a few times a day.
class UILostBattleAdViewController final : public UI::ViewControllerImplementation<UILostBattleAdView> {
public:
    UILostBattleAdViewController(UILostBattleAdView& view, UIViewControllerFactory& screens,
                                 const Metagame::UITourInfoHolder& tour);

    // Returns whether the video can be offered now.
    static bool IsAvailable(const ScreenServices& services);

    void Back() override { Close(); }

private:
    void OnWatch();

    UIViewControllerFactory& screens;
    const Metagame::UITourInfoHolder tour;
};

}  // namespace Marrowvale
