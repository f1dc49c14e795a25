#pragma once

#include "screens/UIViewControllerFactory.h"
#include "screens/events/tournaments/UITournamentPrizeScrollView.h"
#include "screens/shop/wallet/IUIWalletViewController.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Metagame {
class PlayerTournamentInfo;
}

namespace Marrowvale {

// The picture and amount of a prize that the player has won.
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

// Shows the player's place in the final, and their prizes.
class UITournamentRewardViewController final : public UI::ViewControllerImplementation<UITournamentRewardView> {
public:
    // `wallet` must outlive this screen.
    UITournamentRewardViewController(UITournamentRewardView& view, UIViewControllerFactory& screens,
                                     IUIWalletViewController& wallet, const Metagame::PlayerTournamentInfo& tournament);

    void Present() override;
    void Dismiss() override { wallet.RemoveFromView(GetView()); }

    Platform::Event<> Claimed;

private:
    void AddPrize(std::shared_ptr<const Platform::Sprite> picture, int32_t count);

    IUIWalletViewController& wallet;
};

}  // namespace Marrowvale
