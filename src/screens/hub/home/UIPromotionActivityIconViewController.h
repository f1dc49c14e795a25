#pragma once

#include "core/time/ClockUtil.h"
#include "model/shop/Promotions.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/HubPromotions.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/RegularView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIPromotionActivityIconView final : public UI::RegularView {
public:
    Platform::Ref<Platform::Button> button;
    Platform::Ref<Platform::Picture> icon;
    Platform::Ref<Platform::Text> bagName, countDown;
    // Shows how many rewards the player can claim.
    Platform::Ref<Platform::SceneObject> numItem;
    Platform::Ref<Platform::Text> numLabel;

    Platform::Event<> Updated;  // raised every frame
    void OnFrame() override { Updated(); }

    FIELDS(button, icon, bagName, countDown, numItem, numLabel)
};

// The icon of a running promotion, with a countdown to its end.
class UIPromotionActivityIconViewController final
    : public UI::ViewControllerImplementation<UIPromotionActivityIconView> {
public:
    struct Promotion {
        PromotionActivity activity;
        std::string title;
        DateTime endTime;
        std::string picture;
    };
    UIPromotionActivityIconViewController(UIPromotionActivityIconView& view, const ScreenServices& services,
                                          Promotion promotion);

    Platform::Event<const std::string& /*location*/> Clicked;

private:
    void Update();
    void RefreshTip();

    const ScreenServices& services;
    const Promotion promotion;
    int64_t shownSeconds = -1;
    Platform::Subscription rewards;
};

}  // namespace Marrowvale
