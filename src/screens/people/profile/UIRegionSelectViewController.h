#pragma once

#include "platform/data/Fields.h"
#include "screens/people/PeopleScreens.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIRegionSelectView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    // One button for each continent, in the same order as "Continents" in the controller's constructor.
    std::vector<Platform::Ref<Platform::Button>> continent;
    Platform::Ref<Platform::Button> close;

    FIELDS_AFTER(CanvasView, transitionEnter, continent, close)
};

// The list of continents. A tap on a continent opens the list of its countries.
class UIRegionSelectViewController final : public UI::PopupViewController<UIRegionSelectView> {
public:
    UIRegionSelectViewController(UIRegionSelectView& view, UIViewControllerFactory& screens,
                                 const RegionSelectRequest& request);

    void Back() override {}
};

}  // namespace Marrowvale
