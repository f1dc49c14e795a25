#pragma once

#include "screens/UIViewControllerFactory.h"
#include "screens/account/rating/RatingManager.h"
#include "screens/hub/HubPopups.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/TextField.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIRatingView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::Button> close, confirmButton, submitComment;
    std::vector<Platform::Ref<Platform::Button>> star;
    std::vector<Platform::Ref<Platform::SceneObject>> selectedStar;
    Platform::Ref<Platform::CanvasGroup> firstPopupLayout, secondPopupLayout, thirdPopupLayout;
    Platform::Ref<Platform::TextField> contentInputField;

    void SelectStars(int count);
    int SelectedStars() const { return selectedStars; }
    // Fades `from` out while `to` fades in.
    void Change(Platform::CanvasGroup& from, Platform::CanvasGroup& to, std::function<void()> onComplete = {});

    FIELDS_AFTER(CanvasView, transitionEnter, close, confirmButton, submitComment, star, selectedStar, firstPopupLayout,
                 secondPopupLayout, thirdPopupLayout, contentInputField)

private:
    int selectedStars = 0;
};

// The popup that asks players to rate the game. Five stars lead to the game's page in the app store. Players who give
// fewer stars can write a comment.
class UIRatingViewController final : public UI::PopupViewController<UIRatingView> {
public:
    UIRatingViewController(UIRatingView& view, UIViewControllerFactory& screens);

    void Present() override;
    void Back() override;

private:
    void OnSubmitClicked();
    void OnSubmitCommentClicked();
    void Finish(const std::string& comment);

    UIViewControllerFactory& screens;
    Metagame::RatingManager manager;
    bool isSubmitted = false, hasEnded = false;
};

void AddRatingScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
