#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "screens/shop/page/UIShopViewButton.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// A section of the shop's page: its head, and below it what it sells.
class UIShopSectionTitle final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::SceneObject> head, Contentview, subtitleHolder;
    Platform::Ref<Platform::Picture> titleIcon;
    Platform::Ref<Platform::Text> labelSectionTitle, labelSectionDescription, labelSectionClockTitle;
    Platform::Ref<Platform::Button> buyOneGetOneButton;

    // Without a name there is no head.
    void Setup(const std::string& title, std::shared_ptr<const Platform::Sprite> icon);
    // Nothing hides it.
    void UpdateSectionDescription(const std::string& text);
    // What explains an offer of the section; none hides the way there.
    void SetTip(std::function<void()> openTip);

    std::function<std::string()> RefreshClockCallback;  // asked every frame; none: there is no clock
    Platform::Ref<UIShopViewButton> button;             // that leads here; none for a section without a name

    void OnFrame() override;

    FIELDS(head, Contentview, subtitleHolder, titleIcon, labelSectionTitle, labelSectionDescription,
           labelSectionClockTitle, buyOneGetOneButton)

private:
    Platform::Subscription tips;
};

}  // namespace Marrowvale
