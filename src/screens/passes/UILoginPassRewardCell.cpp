#include "screens/passes/UILoginPassRewardCell.h"

#include "core/util/Localization.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

void UILoginPassGift::Setup(const RewardLook& gift, State state, bool isLocked, const Localization& texts) {
    const char* style = state == State::Ready   ? "PassGift.ready"
                        : state == State::Taken ? (isGolden ? "PassGift.gold-taken" : "PassGift.taken")
                        : isGolden              ? "PassGift.gold"
                                                : "PassGift";
    auto& views = Platform::Ui::Of(GetEngine()).views;
    views.Repaint(Object(), style);
    views.Repaint(*received, "PassTick");
    picture->SetSprite(gift.picture);
    picture->GetRect().tint.a = state == State::Taken ? 0.5f : 1.0f;
    number->SetText(gift.number);
    name->SetText(state == State::Ready                 ? texts.GetLocalizedString("pass_claim")
                  : gift.kind == RewardLook::Kind::Skin ? gift.name
                                                        : "");
    name->Object().SetActive(!name->GetText().empty());
    received->SetActive(state == State::Taken);
    locked->SetActive(isLocked);
}

void UILoginPassRewardCell::Setup(const ScreenServices& services, const PassStep& step, bool isFirst,
                                  const PassStep* next) {
    using State = UILoginPassGift::State;
    const auto show = [&](UILoginPassGift& shown, const Metagame::PackRewardInfo& reward, bool canClaim,
                          bool isReceived, bool isLocked) {
        const auto things = DescribeReward(services, reward);
        shown.Object().SetActive(!things.empty());
        if (things.empty()) return;
        shown.Setup(things.front(),
                    canClaim     ? State::Ready
                    : isReceived ? State::Taken
                                 : State::Later,
                    isLocked, services.texts);
    };
    show(*gift, step.reward, step.CanClaim(), step.isReceived, false);
    show(*extraGift, step.extraReward, step.CanClaimExtra(), step.isExtraReceived, !step.isBought);

    const bool isMissed = step.pointsToBuy > 0;
    Platform::Ui::Of(GetEngine())
        .views.Repaint(*medal, step.isReached ? "PassDay.reached"
                               : isMissed     ? "PassDay.missed"
                                              : "PassDay");
    targetNumber->SetText(std::to_string(step.target));
    wayHere->SetActive(step.isReached && !isFirst);
    wayOn->SetActive(next && next->isReached);

    buyButton->Object().SetActive(step.isBought && step.cost > 0);
    costLabel->SetText(std::to_string(step.cost));
}

}  // namespace Marrowvale
