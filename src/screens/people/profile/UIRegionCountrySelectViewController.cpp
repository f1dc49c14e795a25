#include "screens/people/profile/UIRegionCountrySelectViewController.h"

#include <unicode/coll.h>
#include <unicode/locdspnm.h>
#include <unicode/locid.h>

#include <algorithm>

#include "core/util/Localization.h"
#include "metagame/clients/ClientFactory.h"
#include "scene/art/PeopleArt.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

namespace {

// Returns a country's name in this language. The game itself has only the English names, so all others come from ICU.
std::string NameIn(const icu::Locale& language, const Metagame::FlagAsset& flag) {
    if (language.getLanguage() == std::string_view("en")) return flag.CountryName;
    // In German, the long names include "Sonderverwaltungsregion Hongkong".
    UDisplayContext length = UDISPCTX_LENGTH_SHORT;
    const std::unique_ptr<icu::LocaleDisplayNames> names(icu::LocaleDisplayNames::createInstance(language, &length, 1));
    icu::UnicodeString name;
    names->regionDisplayName(flag.CountryCode.c_str(), name);
    std::string text;
    return name.toUTF8String(text);
}

// Sorts the countries alphabetically by the rules of this language. For example, "Österreich" comes before "Polen" in
// German.
template <class Country>
void Sort(std::vector<Country>& countries, const icu::Locale& language) {
    UErrorCode status = U_ZERO_ERROR;
    const std::unique_ptr<icu::Collator> rules(icu::Collator::createInstance(language, status));
    if (U_FAILURE(status)) return;
    std::ranges::stable_sort(countries, [&](const Country& left, const Country& right) {
        return rules->compareUTF8(left.name, right.name, status) == UCOL_LESS;
    });
}

}  // namespace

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
    const icu::Locale language(screens.services.texts.Culture().c_str());
    for (const auto& flag : ServiceOf<PeopleArt>(GetEngine()).flags.Flags) {
        if (flag.Continent != request.continent) continue;
        const bool isCountry = flag.CountryCode != Metagame::FlagsCollection::DEFAULT_FLAG;
        countries.push_back(
            {isCountry ? NameIn(language, flag) : screens.Say("flag_world"), flag.CountryCode, flag.Sprite});
    }
    Sort(countries, language);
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
    const Country& country = countries.at(static_cast<size_t>(row));
    Platform::SceneObject& view = list.Take(*TView().country);
    auto& cell = *view.Get<UICountryCellView>();
    cell.countryName->SetText(country.name);
    cell.countrySprite->SetSprite(Platform::Ui::Of(GetEngine()).sprites.Load(country.sprite));
    cell.SetSelected(country.code == selected);
    cell.SetupClickCallback([this, code = country.code] { ChangedRegionFlag(code); });
    return view;
}

void UIRegionCountrySelectViewController::ChangedRegionFlag(const std::string& code) {
    if (code == selected) return;
    selected = code;
    player->ChangeRegionFlag(code, request.onChanged);
    TView().scroller->RefreshVisible();
}

}  // namespace Marrowvale
