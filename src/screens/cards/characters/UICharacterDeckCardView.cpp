#include "screens/cards/characters/UICharacterDeckCardView.h"

#include "screens/cards/widgets/CardTexts.h"
#include "screens/cards/widgets/UIUpgradeButtonView.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

void UICharacterFactsView::SetInfo(const UICharacterDeckInfo& character) {
    const auto say = [&](const char* key) { return SayOnCard(GetEngine(), key); };
    UITooltipView::Setup(character.Description);
    facts->SetText(say(character.IsFemale ? "female_label" : "male_label") + ", " + std::to_string(character.Age) +
                   " · " + character.Height + " · " +
                   say(character.LeftHanded ? "left_handed_label" : "right_handed_label"));
}

void UICharacterDeckCardView::SetupCallbacks(Callbacks callbacks) {
    clicks.clear();
    const auto listen = [&](const auto& button, std::function<void()> action) {
        clicks.push_back(button->onClick.Add([action = std::move(action)] {
            if (action) action();
        }));
    };
    listen(upgradeButton, callbacks.onUpgrade);
    // At the highest level, this button replaces the upgrade button. It calls onUpgrade, too, which then only shows a
    // message that no further upgrade is possible.
    listen(maxLevelButton, callbacks.onUpgrade);
    listen(compareButton, std::move(callbacks.onCompare));
    listen(infoButton, [this] { ShowInfo(); });
    skinsButton->SetupClickCallback(std::move(callbacks.onSkins));
    clicks.push_back(scroll->CardCursorTransition.Add(std::move(callbacks.onPulled)));
    clicks.push_back(holdButton->onHeld.Add([this](bool held) { ShowMaximum(held); }));
}

void UICharacterDeckCardView::Setup(const UICharacterDeckInfo& character) {
    const bool isAnother = shown.ItemId != character.ItemId;
    shown = character;
    figure->SetSprite(character.Figure);
    ground->SetColors(character.Color.Evaluate(0.0f), character.Color.Evaluate(1.0f));
    if (isAnother) figureHolder->Play();
    nameLabel->SetText(UI::Framework::Of(GetEngine()).ToUpperLocalized(character.Name));
    playStyleLabel->SetText(character.PlayStyle);
    ShowLevel(character.Level);
    const std::string highest = std::to_string(character.MaxLevel);
    maxLevelLabel->SetText(SayOnCard(GetEngine(), "level_max_label", {highest}));
    holdLabel->SetText(SayOnCard(GetEngine(), "hold_for_level", {highest}));

    maxLevelLabel->Object().SetActive(!character.IsMaxLevel);
    holdButton->Object().SetActive(!character.IsMaxLevel);
    maxLevelButton->Object().SetActive(character.IsMaxLevel);
    upgradeButton->Object().SetActive(!character.IsMaxLevel);
    upgradeButton->SetInteractable(character.CanEquip);
    upgradeButton->Object().Get<UIUpgradeButtonView>()->Setup(character.Upgrade);
    lock->SetActive(!character.CanEquip);
    lockLabel->SetText(SayWhereToGet(GetEngine(), character.MissingTour));
    ShowAttributes(character);
}

void UICharacterDeckCardView::ShowAttributes(const UICharacterDeckInfo& character) {
    const bool grows = character.CanEquip && character.Upgrade.hasCoins && !character.IsMaxLevel;
    while (rows.size() < character.Attributes.size())
        rows.push_back(&attribute->Create<UIUpgradeableAttributeView>(*attributesHolder));
    for (size_t i = 0; i < character.Attributes.size(); ++i) {
        rows[i]->SetupAttributeWithComparison(character.Attributes[i],
                                              (grows ? character.AttributesUpgrade : character.Attributes)[i],
                                              character.AttributesMaxLevel[i]);
        rows[i]->SetupTooltip(
            *tooltipLayer, i % 2 == 0 ? &UITooltipAttributeView::SetupLeft : &UITooltipAttributeView::SetupRightSecond);
    }
}

void UICharacterDeckCardView::ShowLevel(int32_t level) {
    levelLabel->SetText(SayOnCard(GetEngine(), "level_small_label", {std::to_string(level)}));
}

void UICharacterDeckCardView::ShowMaximum(bool maximum) {
    for (const auto& row : rows) row->SetMaxStatsVisible(maximum);
    ShowLevel(maximum ? shown.MaxLevel : shown.Level);
}

void UICharacterDeckCardView::ShowInfo() {
    if (facts) return facts->Hide();
    facts = &UI::Framework::Of(GetEngine()).CreateView<UICharacterFactsView>("CharacterFacts");
    facts->Object().SetParent(infoButton->Object());
    facts->Object().SetParent(*tooltipLayer, true);
    facts->SetInfo(shown);
    facts->Show();
}

}  // namespace Marrowvale
