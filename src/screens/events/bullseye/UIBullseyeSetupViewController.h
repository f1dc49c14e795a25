#pragma once

#include "court/hud/bullseye/BullseyePanels.h"
#include "metagame/clients/shop/ShopClient.h"
#include "platform/data/Fields.h"
#include "screens/events/bullseye/BullseyeGames.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/RegularView.h"
#include "ui/views/ViewController.h"

namespace Platform {
class ViewTemplate;
}

namespace Marrowvale {

// Shows a score that earns a prize.
class UIBullseyePrize final : public UI::RegularView {
public:
    void SetPoints(int32_t points, const std::string& unit);

    FIELDS(points, labelPoints)

private:
    Platform::Ref<Platform::Text> points, labelPoints;
};

class UIBullseyeSetupView final : public UI::CanvasView {
public:
    using Text = Platform::Ref<Platform::Text>;
    using Button = Platform::Ref<Platform::Button>;

    Text labelHeadline, labelDisclaimer, labelCheckPrizes, labelHighscore, labelTries, labelPlay, labelSingleTry,
        labelSingleTryPrice, labelManyTries, labelManyTriesPrice;
    Button btPlay, btSingleTry, btManyTries, btHelp, btCheckPrizes, btExit;
    Platform::Ref<Platform::SceneObject> playGroup, purchaseGroup, prizeContainer;
    const Platform::ViewTemplate* prize = nullptr;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, labelHeadline, labelDisclaimer, labelCheckPrizes, labelHighscore, labelTries, labelPlay,
                 labelSingleTry, labelSingleTryPrice, labelManyTries, labelManyTriesPrice, btPlay, btSingleTry,
                 btManyTries, btHelp, btCheckPrizes, btExit, playGroup, purchaseGroup, prizeContainer, prize,
                 transitionEnter)
};

// The panel before a Bullseye match, which shows the prizes and sells tickets. Players who have a ticket skip this
// panel, unless their last attempt to join a match has failed.
class UIBullseyeSetupViewController final : public UI::ViewControllerImplementation<UIBullseyeSetupView>,
                                            public IBullseyeSetup {
public:
    // `games` must outlive this object.
    UIBullseyeSetupViewController(UIBullseyeSetupView& view, UIViewControllerFactory& screens, BullseyeGames& games,
                                  std::function<void()> close);

    void ShowView() override;
    void HideView();
    void Dismiss() override { HideView(); }
    void Back() override { close(); }

private:
    void SetupButtons();
    void BuyTickets(size_t pack);
    void Play();

    UIViewControllerFactory& screens;
    const ScreenServices& services;
    BullseyeGames& games;
    const std::function<void()> close;
    const std::unique_ptr<Metagame::ShopClient> shop;
    std::vector<Platform::Subscription> observations;  // exist only while the panel is shown
    bool wasRefused = false;                           // whether joining has failed; if so, only a tap retries it
};

}  // namespace Marrowvale
