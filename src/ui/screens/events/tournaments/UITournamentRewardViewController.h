#pragma once

#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/animation/UIFxActionPlayer.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/ViewController.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/events/tournaments/UITournamentPrizeScrollView.h"

namespace Metagame {
class PlayerTournamentInfo;
}

namespace Marrowvale {

// Something that the player has won.
class UITournamentRewardPrize final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> amount;

    FIELDS(image, amount)
};

class UITournamentRewardView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> titleName, rank, claimLabel;
    Platform::Ref<Platform::SceneObject> prizes;
    const Platform::ViewTemplate* prize = nullptr;
    Platform::Ref<Platform::Button> claim;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, titleName, rank, claimLabel, prizes, prize, claim, transitionEnter)
};

// The player's place in the final, and what it brings.
class UITournamentRewardViewController final : public UI::ViewControllerImplementation<UITournamentRewardView> {
public:
    UITournamentRewardViewController(UITournamentRewardView& view, UIViewControllerFactory& screens,
                                     const Metagame::PlayerTournamentInfo& tournament);

    void Present() override { TView().transitionEnter->Play(); }

    Platform::Event<> Claimed;

private:
    void AddPrize(std::shared_ptr<const Platform::Sprite> picture, int32_t count);
};

}  // namespace Marrowvale
