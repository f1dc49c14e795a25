#pragma once

#include <functional>

#include "screens/cards/characters/UICharacterDeckInfo.h"
#include "screens/cards/characters/UICharacterDeckViewScroll.h"
#include "screens/cards/widgets/UIDeckSkinsButton.h"
#include "screens/cards/widgets/UIUpgradeableAttributeView.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/graphics/UICustomGradient.h"
#include "ui/widgets/UIAnimatedButton.h"
#include "ui/widgets/UITooltipView.h"

namespace Marrowvale {

// A tooltip with facts about a character, such as age, height and playing hand.
class UICharacterFactsView final : public UITooltipView {
public:
    void SetInfo(const UICharacterDeckInfo& character);

    FIELDS_AFTER(UITooltipView, facts)

private:
    Platform::Ref<Platform::Text> facts;
};

// Shows a large picture of the selected character on a background in the character's colours. Also shows the
// character's attributes, and buttons to upgrade the character, compare it with another one, or change its outfit.
class UICharacterDeckCardView final : public Platform::UiBehaviour {
public:
    struct Callbacks {
        std::function<void()> onUpgrade, onCompare, onSkins;
        std::function<void(int step)> onPulled;  // 1 for the next character, -1 for the previous one
    };

    void SetupCallbacks(Callbacks callbacks);
    // Shows a character. If another character was shown before, the new one appears with an animation.
    void Setup(const UICharacterDeckInfo& character);
    void SetupDeckSkinsFirstGetState(bool hasNewSkin) { skinsButton->SetupSkinsState(hasNewSkin); }

    FIELDS(ground, figure, figureHolder, scroll, nameLabel, playStyleLabel, levelLabel, maxLevelLabel, attributesHolder,
           attribute, holdButton, holdLabel, upgradeButton, maxLevelButton, lock, lockLabel, compareButton, skinsButton,
           infoButton, tooltipLayer)

private:
    void ShowAttributes(const UICharacterDeckInfo& character);
    void ShowLevel(int32_t level);
    void ShowMaximum(bool shown);
    void ShowInfo();

    Platform::Ref<UICustomGradient> ground;
    Platform::Ref<Platform::Picture> figure;
    Platform::Ref<UIFxActionPlayer> figureHolder;
    Platform::Ref<UICharacterDeckViewScroll> scroll;
    Platform::Ref<Platform::Text> nameLabel, playStyleLabel, levelLabel, maxLevelLabel, holdLabel, lockLabel;
    Platform::Ref<Platform::SceneObject> attributesHolder, lock, tooltipLayer;
    const Platform::ViewTemplate* attribute = nullptr;
    Platform::Ref<UIAnimatedButton> holdButton;
    Platform::Ref<Platform::Button> upgradeButton, maxLevelButton, compareButton, infoButton;
    Platform::Ref<UIDeckSkinsButton> skinsButton;

    UICharacterDeckInfo shown;
    std::vector<Platform::Ref<UIUpgradeableAttributeView>> rows;
    Platform::Ref<UICharacterFactsView> facts;
    std::vector<Platform::Subscription> clicks;
};

}  // namespace Marrowvale
