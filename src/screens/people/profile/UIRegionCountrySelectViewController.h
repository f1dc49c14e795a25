#pragma once

#include "metagame/clients/account/PlayerClient.h"
#include "platform/data/Fields.h"
#include "screens/people/PeopleScreens.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/RowList.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UICountryCellView final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> countryName;
    Platform::Ref<Platform::Picture> countrySprite;
    Platform::Ref<Platform::SceneObject> tick;

    void SetSelected(bool selected);
    void SetupClickCallback(std::function<void()> callback);

    FIELDS(countryName, countrySprite, tick)

private:
    Platform::Subscription clicks;
};

class UIRegionCountrySelectView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::Text> titleName;
    Platform::Ref<Platform::RowList> scroller;
    const Platform::ViewTemplate* country = nullptr;
    Platform::Ref<Platform::Button> close;

    FIELDS_AFTER(CanvasView, transitionEnter, titleName, scroller, country, close)
};

// The list of a continent's countries. Each tap changes the player's flag, so players can try several flags before they
// close the list.
class UIRegionCountrySelectViewController final : public UI::PopupViewController<UIRegionCountrySelectView>,
                                                  public Platform::IRowListSource {
public:
    UIRegionCountrySelectViewController(UIRegionCountrySelectView& view, UIViewControllerFactory& screens,
                                        const CountrySelectRequest& request);

    void Back() override {}

    int RowCount(const Platform::RowList&) override { return static_cast<int>(countries.size()); }
    float RowSize(const Platform::RowList&, int) override { return 128.0f; }
    Platform::SceneObject& RowView(Platform::RowList& list, int row) override;

private:
    struct Country {
        std::string name, code, sprite;
    };
    void ChangedRegionFlag(const std::string& code);

    const CountrySelectRequest request;
    const std::unique_ptr<Metagame::PlayerClient> player;
    std::vector<Country> countries;
    std::string selected;  // code of the chosen country; empty at first
};

}  // namespace Marrowvale
