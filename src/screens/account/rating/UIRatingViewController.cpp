#include "screens/account/rating/UIRatingViewController.h"

#include "core/util/TextUtil.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubPresenter.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

void UIRatingView::SelectStars(int count) {
    selectedStars = count;
    for (size_t i = 0; i < selectedStar.size(); ++i) selectedStar[i]->SetActive(static_cast<int>(i) < count);
    confirmButton->SetInteractable(count > 0);
}

void UIRatingView::Change(Platform::CanvasGroup& from, Platform::CanvasGroup& to, std::function<void()> onComplete) {
    constexpr float TimeToFade = 0.45f;
    auto& tweens = GetEngine().tweens;
    const auto fade = [&tweens](Platform::CanvasGroup& layout, float start, float end) {
        return tweens.FromTo(start, end, TimeToFade, [&layout](float alpha) { layout.alpha = alpha; })
            .SetObject(layout);
    };
    from.interactable = false;
    fade(from, 1.0f, 0.0f).OnComplete([&from] { from.Object().SetActive(false); });
    to.alpha = 0.0f;
    to.Object().SetActive(true);
    fade(to, 0.0f, 1.0f).SetDelay(TimeToFade / 2.0f).OnComplete(std::move(onComplete));
}

UIRatingViewController::UIRatingViewController(UIRatingView& view, UIViewControllerFactory& screens)
    : PopupViewController(view), screens(screens), manager(screens.services) {
    for (size_t i = 0; i < view.star.size(); ++i) {
        Subscribe(view.star[i]->onClick, [this, count = static_cast<int>(i) + 1] { TView().SelectStars(count); });
    }
    view.SelectStars(0);
    view.secondPopupLayout->Object().SetActive(false);
    view.thirdPopupLayout->Object().SetActive(false);
    Subscribe(view.contentInputField->onChanged, [this](const std::string& text) {
        const std::string clean = Utils::StringFormatterUtil::WithoutEmojis(text);
        if (clean != text) TView().contentInputField->SetText(clean);
    });
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.confirmButton->onClick, [this] { OnSubmitClicked(); });
    Subscribe(view.submitComment->onClick, [this] { OnSubmitCommentClicked(); });
}

void UIRatingViewController::Present() {
    PopupViewController::Present();
    manager.PresentedRating();
}

void UIRatingViewController::OnSubmitClicked() {
    if (isSubmitted || hasEnded) return;
    isSubmitted = true;
    if (TView().SelectedStars() < static_cast<int>(TView().star.size()))
        return TView().Change(*TView().firstPopupLayout, *TView().secondPopupLayout);
    hasEnded = true;
    screens.services.wireframe.ShowMessage(screens.Say("rating_thanks_title"));
    manager.Rate();
    LeaveNow();
}

// Sends the player's comment before the popup says thanks, so that the comment isn't lost if the player closes the
// popup early.
void UIRatingViewController::OnSubmitCommentClicked() {
    constexpr float TimeToClosePopup = 1.0f;
    Finish(TView().contentInputField->GetText());
    const auto wait = [this] { GetEngine().tweens.Wait(TimeToClosePopup, [this] { LeaveNow(); }).SetObject(*this); };
    TView().Change(*TView().secondPopupLayout, *TView().thirdPopupLayout, WhileAlive(this, wait));
}

void UIRatingViewController::Back() {
    Finish("");
    LeaveNow();
}

void UIRatingViewController::Finish(const std::string& comment) {
    if (!std::exchange(hasEnded, true)) manager.SaveFeedback(comment);
}

void AddRatingScreens(UIViewControllerFactory& screens) {
    screens.Add<RatingPopupRequest, UIRatingViewController>("RatingView");
    auto& requests = screens.services.hubRequests;
    requests.AddStep(
        UIMainHubTrigger::Rating, [&requests] { return requests.IsRequested(UIMainHubTrigger::Rating); },
        &UIMainHubPresenter::PresentRating);
}

}  // namespace Marrowvale
