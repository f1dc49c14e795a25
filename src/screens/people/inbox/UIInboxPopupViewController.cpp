#include "screens/people/inbox/UIInboxPopupViewController.h"

#include <algorithm>

#include "core/util/NumberText.h"
#include "scene/art/ItemAssetsManager.h"
#include "stage/ui/Ui.h"
#include "ui/popup/MessageHeight.h"

namespace Marrowvale {

namespace {

std::vector<Metagame::PackRewardInfo> ParseFromResources(const Mail& mail) {
    std::vector<Metagame::PackRewardInfo> rewards;
    for (const auto& [kind, values] : mail.resources) {
        if (kind == "items") {
            for (const auto& item : values) rewards.emplace_back().Items = {item};
            continue;
        }
        const int32_t* amount = values.Find("amount");
        auto& reward = rewards.emplace_back();
        if (kind == "soft") reward.SoftCurrency = amount ? *amount : 0;
        if (kind == "hard") reward.HardCurrency = amount ? *amount : 0;
    }
    return rewards;
}

}  // namespace

void UIRewardCellView::SetupRewardItem(const Metagame::PackRewardInfo& reward) {
    if (reward.HasItems()) {
        const auto& [id, quantity] = *reward.Items.begin();
        return Show(Metagame::ItemAssetsManager::Of(GetEngine()).GetItemSprite(id), quantity);
    }
    const int32_t amount = reward.HasHardCurrency() ? reward.HardCurrency : reward.SoftCurrency;
    Show(amount > 0 ? Platform::Ui::Of(GetEngine()).sprites.Load(reward.HasHardCurrency() ? "gem" : "coin") : nullptr,
         amount);
}

void UIRewardCellView::Show(std::shared_ptr<const Platform::Sprite> picture, int32_t quantity) {
    icon->Object().SetActive(picture != nullptr);
    icon->SetSprite(std::move(picture));
    number->SetText(quantity > 0 ? Utils::FormatNumber(static_cast<double>(quantity), {0, 0, true}) : "");
}

void UIRewardScrollView::UpdateCells(const Mail& mail) {
    for (const auto& former : Object().Children()) {
        former->SetActive(false);
        former->Destroy();
    }
    for (const auto& reward : ParseFromResources(mail)) {
        rewardCell->Create<UIRewardCellView>(Object()).SetupRewardItem(reward);
    }
}

void UIRewardScrollView::OnResized() {
    const float width = GetRect().Size().x, room = GetRect().Parent()->Size().x;
    const float scale = std::min(room / std::max(width, 1.0f), 1.0f);
    Object().transform.localScale = {scale, scale, 1.0f};
}

UIInboxPopupViewController::UIInboxPopupViewController(UIInboxPopupView& view, InboxMessage message)
    : PopupViewController(view) {
    view.textTitle->SetText(message.title);
    // The message area is at most this high so that it fits on every screen. At this height, the last visible line is
    // cut in half, which shows players that the text continues.
    ShowMessage(message.message, *view.textMessage, *view.messageArea, view, {.lowest = 240.0f, .highest = 1115.0f});
    view.textButton->SetText(message.button);
    const bool hasGifts = message.mail && !message.mail->resources.empty();
    view.gifts->SetActive(hasGifts);
    if (hasGifts) view.rewards->UpdateCells(*message.mail);
    Subscribe(view.continueButton->onClick, [this, then = message.onContinue] { Leave(then); });
    Subscribe(view.close->onClick, [this, then = message.onClose] { Leave(then); });
}

}  // namespace Marrowvale
