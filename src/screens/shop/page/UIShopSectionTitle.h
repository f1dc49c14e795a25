#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "screens/shop/page/UIShopViewButton.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// A section of the shop's page. It consists of a header and the offers below it.
class UIShopSectionTitle final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::SceneObject> head, Contentview, subtitleHolder;
    Platform::Ref<Platform::Picture> titleIcon;
    Platform::Ref<Platform::Text> labelSectionTitle, labelSectionDescription, labelSectionClockTitle;
    Platform::Ref<Platform::Button> buyOneGetOneButton;

    // Sets the header's title and icon. Hides the header if the title is empty.
    void Setup(const std::string& title, std::shared_ptr<const Platform::Sprite> icon);
    // Sets the text below the header. Hides it if the text is empty.
    void UpdateSectionDescription(const std::string& text);
    // Sets the action of the button that explains an offer of this section. Hides the button if the action is empty.
    void SetTip(std::function<void()> openTip);

    std::function<std::string()> RefreshClockCallback;  // returns the clock's text; if empty, the clock is hidden
    Platform::Ref<UIShopViewButton> button;             // scrolls to this section; null without a title

    void OnFrame() override;

    FIELDS(head, Contentview, subtitleHolder, titleIcon, labelSectionTitle, labelSectionDescription,
           labelSectionClockTitle, buyOneGetOneButton)

private:
    Platform::Subscription tips;
};

}  // namespace Marrowvale
