#include "screens/shop/page/UIShopSectionTitle.h"

namespace Marrowvale {

void UIShopSectionTitle::Setup(const std::string& title, std::shared_ptr<const Platform::Sprite> icon) {
    head->SetActive(!title.empty());
    labelSectionTitle->SetText(title);
    titleIcon->SetSprite(std::move(icon));
    UpdateSectionDescription({});
    SetTip({});
    OnFrame();
}

void UIShopSectionTitle::UpdateSectionDescription(const std::string& text) {
    labelSectionDescription->SetText(text);
    subtitleHolder->SetActive(!text.empty());
}

void UIShopSectionTitle::SetTip(std::function<void()> openTip) {
    buyOneGetOneButton->Object().SetActive(static_cast<bool>(openTip));
    tips = openTip ? buyOneGetOneButton->onClick.Add(std::move(openTip)) : Platform::Subscription();
}

void UIShopSectionTitle::OnFrame() {
    labelSectionClockTitle->Object().SetActive(static_cast<bool>(RefreshClockCallback));
    if (RefreshClockCallback) labelSectionClockTitle->SetText(RefreshClockCallback());
}

}  // namespace Marrowvale
