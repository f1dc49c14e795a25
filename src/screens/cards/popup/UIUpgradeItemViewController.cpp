#include "screens/cards/popup/UIUpgradeItemViewController.h"

#include "court/sound/menu/MetagameAudioCollection.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/download/ConfigCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/shop/wallet/IUIWalletViewController.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

namespace {

// The timing of the animation, in seconds.
constexpr float Pause = 1.0f, BetweenRows = 0.25f, UntilGain = 0.65f, GainsAreRead = 2.0f, Settling = 0.5f;

}  // namespace

void UIUpgradeAttributeView::Setup(const Metagame::UIUpgradeAttributeData& strength) {
    image->SetSprite(Metagame::ItemAssetsManager::Of(GetEngine()).GetAbilitySprite(strength.AttributeIconName()));
    nameLabel->SetText(strength.Name);
    valueLabel->SetText(strength.GetStartDisplayValue());
    gainLabel->SetText("+" + strength.GetDifferenceDisplayValue());
    gainLabel->Object().SetActive(false);
    finalValue = strength.GetEndDisplayValue();
}

void UIUpgradeAttributeView::UpdateFinalNumber() {
    Object().Get<UIFxActionPlayer>()->Complete();
    // Set the row's full size, because the player can skip the animation before the row has finished growing.
    Object().transform.localScale = Platform::Vector3::One;
    valueLabel->SetText(finalValue);
    gainLabel->Object().SetActive(false);
}

UIUpgradeItemViewController::UIUpgradeItemViewController(UIUpgradeItemView& view, UIViewControllerFactory& screens,
                                                         UpgradeItemRequest newRequest)
    : ViewControllerImplementation(view), request(std::move(newRequest)) {
    const ScreenServices& services = screens.services;
    const Metagame::ItemConfig& item = services.configs.ItemsConfig.GetItemConfig(request.itemId);
    const int32_t next = item.GetNextLevel(request.level);
    reachesMaxLevel = item.IsMaxLevel(next);
    const auto data = ItemCardData::Of(services, {request.itemId, request.level});
    view.card->SetupUpgradeCard(data);
    static constexpr const char* Grounds[] = {"CardGround.common", "CardGround.rare", "CardGround.epic",
                                              "CardGround.unique"};
    UI::Framework::Of(GetEngine())
        .Views()
        .Repaint(*view.ground, Grounds[std::min(static_cast<size_t>(data.Rarity), std::size(Grounds) - 1)]);
    const auto at = [&](int32_t level) { return services.attributes.GetItemRelevantAttributes(item, level); };
    SetupAttributes(at(request.level), at(next), at(item.GetMaxLevel()));
    view.maxLevelLabel->SetActive(false);
    Subscribe(view.tap->onClick, [this] { OnClick(); });
}

void UIUpgradeItemViewController::SetupAttributes(const Metagame::AttributeList& before,
                                                  const Metagame::AttributeList& after,
                                                  const Metagame::AttributeList& maximum) {
    std::vector<Metagame::UIUpgradeAttributeData> grown;
    for (size_t i = 0; i < before.size(); ++i) {
        const auto& strength = before[i];
        grown.emplace_back(Metagame::DisplayerOf<Metagame::UIIntegerDisplayFormatter>(),
                           strength.AttributeIdentifierType(), strength.Name, strength.StartValue(),
                           after[i].StartValue(), maximum[i].StartValue());
    }
    std::erase_if(grown, [](const auto& strength) { return strength.GetIncrement() <= 0; });

    // Use two columns for more than three attributes. Only characters improve so many, and a single column would cover
    // the character's picture.
    constexpr size_t MostBelowEachOther = 3;
    Platform::GridLayout& holder = *TView().attributesHolder;
    const bool isNarrow = grown.size() > MostBelowEachOther;
    if (isNarrow) {
        holder.SetColumns(2);
        holder.SetCellSize({0.0f, holder.CellSize().y});
    }
    for (const auto& strength : grown) {
        const auto& look = isNarrow ? *TView().narrowAttribute : *TView().attribute;
        auto& row = look.Create<UIUpgradeAttributeView>(holder.Object());
        row.Setup(strength);
        rows.push_back(&row);
    }
}

void UIUpgradeItemViewController::Present() {
    request.wallet.AddHiddenOnView(TView());
    presentedAt = static_cast<float>(GetEngine().time.time);
    StartAnimations();
}

void UIUpgradeItemViewController::Dismiss() {
    sequence.Kill();
    request.wallet.RemoveFromView(TView());
}

void UIUpgradeItemViewController::Back() {
    const auto onClose = request.onClose;
    Close();
    if (onClose) onClose();
}

void UIUpgradeItemViewController::StartAnimations() {
    auto& tweens = GetEngine().tweens;
    auto& card = TView().card->Object().transform;
    const Platform::Vector3 size = card.localScale;
    sequence = tweens.Sequence();
    sequence.SetObject(TView());
    sequence.Append(tweens.FromTo(0.98f, 1.0f, UIItemCardView::DelayedTimer,
                                  [&card, size](float share) { card.localScale = size * share; }));
    sequence.AppendCallback([this] {
        TView().levelUp->Play();
        ServiceOf<Audio::MetagamePlayer>(GetEngine()).PlayUpgradePoint();
        TView().maxLevelLabel->SetActive(reachesMaxLevel);
    });
    float at = UIItemCardView::DelayedTimer + Pause;
    for (const auto& row : rows) {
        sequence.InsertCallback(at, [row] { row->Animate(); });
        sequence.InsertCallback(at + UntilGain, [row] { row->ShowGain(); });
        at += BetweenRows;
    }
    if (rows.empty()) return;
    sequence.InsertCallback(at, [this] { hasEnded = true; });
    auto& holder = TView().attributesHolder->Object().transform;
    sequence.Insert(at + UntilGain + GainsAreRead, tweens.FromTo(0.0f, 1.0f, Settling, [this, &holder](float width) {
        holder.localScale = {width, 1.0f, 1.0f};
        for (const auto& row : rows) row->UpdateFinalNumber();
    }));
}

void UIUpgradeItemViewController::OnClick() {
    const float shownFor = static_cast<float>(GetEngine().time.time) - presentedAt;
    if (hasEnded || shownFor >= TView().holdTime) return Back();
    if (sequence.Elapsed() < UIItemCardView::DelayedTimer) {
        TView().card->AnimationUpgradeSkip();
        return sequence.GoTo(UIItemCardView::DelayedTimer);
    }
    sequence.Complete();
    hasEnded = true;
}

}  // namespace Marrowvale
