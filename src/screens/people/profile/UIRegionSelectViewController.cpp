#include "screens/people/profile/UIRegionSelectViewController.h"

#include "model/people/PresentationAssets.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

using Metagame::Continent;

UIRegionSelectViewController::UIRegionSelectViewController(UIRegionSelectView& view, UIViewControllerFactory& screens,
                                                           const RegionSelectRequest& request)
    : PopupViewController(view) {
    constexpr Continent Continents[] = {Continent::Europe,       Continent::Asia,   Continent::NorthAmerica,
                                        Continent::LatinAmerica, Continent::Africa, Continent::Oceania,
                                        Continent::Other};
    const auto leave = Platform::WhileAlive(this, [this] { LeaveNow(); });
    for (size_t i = 0; i < view.continent.size(); ++i) {
        Subscribe(view.continent[i]->onClick, [this, &screens, request, leave, continent = Continents[i]] {
            PresentViewController(screens.Create(CountrySelectRequest{continent, request.onChanged, leave}));
        });
    }
    Subscribe(view.close->onClick, [this] { Leave(); });
}

}  // namespace Marrowvale
