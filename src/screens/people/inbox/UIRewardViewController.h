#pragma once

#include "screens/people/PeopleScreens.h"
#include "screens/people/inbox/UIInboxPopupViewController.h"

namespace Marrowvale {

class UIRewardView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::SceneObject> itemsHolder;
    const Platform::ViewTemplate* item = nullptr;
    Platform::Ref<Platform::Button> close;

    FIELDS_AFTER(CanvasView, transitionEnter, itemsHolder, item, close)
};

// The popup that lists the rewards from opened packs.
class UIRewardViewController final : public UI::PopupViewController<UIRewardView> {
public:
    UIRewardViewController(UIRewardView& view, const RewardRequest& request);

private:
    static constexpr int ChildCountLimit = 9;

    void Add(std::shared_ptr<const Platform::Sprite> icon, int32_t quantity);

    int shown = 0;
};

}  // namespace Marrowvale
