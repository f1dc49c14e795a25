#include "screens/matches/matchmaking/UIRematchViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/matches/PlayedDeck.h"

namespace Marrowvale {

UIRematchViewController::UIRematchViewController(UIMatchmakingView& view, UIViewControllerFactory& screens,
                                                 const RematchVersusRequest& request)
    : ViewControllerImplementation(view) {
    const ScreenServices& services = screens.services;
    const auto cardOf = [this, &screens](const Gameplay::PlayerMatchmakingProfile& player, const Metagame::Deck& deck) {
        return MatchmakingCard{player.Name, player.Trophies, player.Locale,
                               Metagame::ItemAssetsManager::Of(GetEngine()).GetVisualItemAssets(deck),
                               CharacterLevel(screens, deck)};
    };
    const Metagame::Deck own = PlayedDeck(request.player, services.configs.ItemsConfig);
    const Metagame::Deck theirs = PlayedDeck(request.opponent, services.configs.ItemsConfig);
    view.consumableButton->Object().SetActive(false);
    view.HideStrings();
    view.SetupPlayer(cardOf(request.player, own));
    view.MatchFoundOnFindMatch(cardOf(request.opponent, theirs), theirs.GetDeckAttributes(services.attributes),
                               own.GetDeckAttributes(services.attributes), [] {});
}

}  // namespace Marrowvale
