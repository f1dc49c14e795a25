#include "ui/screens/people/profile/UIRegionCountrySelectViewController.h"

#include "metagame/clients/ClientFactory.h"
#include "scene/art/PeopleArt.h"
#include "ui/screens/UIViewControllerFactory.h"

namespace Marrowvale {

void UICountryCellView::SetSelected(bool selected) {
    UI::Framework::Of(GetEngine()).Views().Repaint(Object(), selected ? "Country.chosen" : "Country");
    tick->SetActive(selected);
}

void UICountryCellView::SetupClickCallback(std::function<void()> callback) {
    clicks = Object().Get<Platform::Button>()->onClick.Add(std::move(callback));
}

UIRegionCountrySelectViewController::UIRegionCountrySelectViewController(UIRegionCountrySelectView& view,
                                                                         UIViewControllerFactory& screens,
                                                                         const CountrySelectRequest& request)
    : PopupViewController(view), request(request), player(screens.services.clients.CreateMetagamePlayerClient()) {
    for (const auto& flag : ServiceOf<PeopleArt>(GetEngine()).flags.Flags) {
        if (flag.Continent == request.continent) countries.push_back(flag);
    }
    view.titleName->SetText(screens.Say(Metagame::FlagsCollection::ContinentName(request.continent)));
    view.scroller->SetSource(*this);
    view.scroller->Reload();
    Subscribe(view.close->onClick, [this] {
        Leave([hasChosen = !selected.empty(), closed = this->request.onClosed] {
            if (hasChosen && closed) closed();
        });
    });
}

Platform::SceneObject& UIRegionCountrySelectViewController::RowView(Platform::RowList& list, int row) {
    const Metagame::FlagAsset& country = countries.at(static_cast<size_t>(row));
    Platform::SceneObject& view = list.Take(*TView().country);
    auto& cell = *view.Get<UICountryCellView>();
    cell.countryName->SetText(country.CountryName);
    cell.countrySprite->SetSprite(Platform::Ui::Of(GetEngine()).sprites.Load(country.Sprite));
    cell.SetSelected(country.CountryCode == selected);
    cell.SetupClickCallback([this, code = country.CountryCode] { ChangedRegionFlag(code); });
    return view;
}

void UIRegionCountrySelectViewController::ChangedRegionFlag(const std::string& code) {
    if (code == selected) return;
    selected = code;
    player->ChangeRegionFlag(code, request.onChanged);
    TView().scroller->RefreshVisible();
}

}  // namespace Marrowvale
