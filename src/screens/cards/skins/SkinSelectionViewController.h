#pragma once

#include "model/cards/SkinConfigInfoCollection.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/skins/UISkinSelectionView.h"
#include "screens/hub/ISelling.h"
#include "stage/ui/events/Gestures.h"
#include "ui/popup/PopupViewController.h"

namespace Marrowvale {

class UILoaderView;
class UIMainHubViewController;

struct ShownSkins {
    UIMainHubViewController& hub;
    std::string characterId;
    std::vector<Metagame::SkinConfigInfo> skins;
    bool isPreview = false;  // whether to treat all outfits as not owned
    bool canBuySkin = true;
    std::function<void()> onExit = {}, onBought = {};
};

// The screen that shows a character in the selected outfit, as a 3D model in the hub's scene. The player can turn the
// model with a finger.
class SkinSelectionViewController final : public UI::PopupViewController<UISkinSelectionView>, public ISelling {
public:
    SkinSelectionViewController(UISkinSelectionView& view, UIViewControllerFactory& screens, ShownSkins shown);

    void Present() override;
    void Dismiss() override;
    void Destroy() override;

private:
    const Metagame::SkinConfigInfo& CurrentSkin() const { return shown.skins[currentSkin]; }
    const std::string& EquippedCharacter() const;
    bool IsWorn(const Metagame::SkinConfigInfo& skin) const;
    SkinState StateOf(const Metagame::SkinConfigInfo& skin) const;
    std::string WordFor(const SkinState& state) const;
    std::string TimeLeft(DateTime end) const;
    std::string WayTo(const Metagame::SkinConfigInfo& skin, SkinsCellState state) const;

    void AddCells();
    void OnCellClicked(size_t index);
    void OnEquipClicked();
    void SetupCurrentSkin();
    void ShowSkin(const std::string& name);
    void ShowCharacter();
    void Update();
    void UpdateEverySecond();

    void Buy();
    void FollowWay();
    void LeadToUnlock();
    void ReturnToHub();

    void TakeGestures();
    void Turn(const Platform::Gesture& gesture);

    UIViewControllerFactory& screens;
    const ShownSkins shown;
    std::vector<Platform::Ref<UISkinSelectionViewCell>> cells;
    std::vector<SkinState> states;
    size_t currentSkin = 0;
    int64_t shownSecond = 0;
    int32_t trigger = 2;  // passed to NeedCheckSkinTagReflash, and changed after each call
    bool hasBought = false, wasHubDisplayed = false;
    Platform::Ref<UISkinTurntableView> turntable;
    Platform::Ref<UILoaderView> loader;
    Platform::PanGesture pan;
};

}  // namespace Marrowvale
