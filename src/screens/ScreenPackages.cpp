/*
 * Expands one list of packages twice, first to declare their registration functions and then to
 * call them.
 */
#include "screens/ScreenPackages.h"

// Lists all packages of screens. Each package has a function that registers its screens, such as AddWalletScreens().
#define SCREEN_PACKAGES(ADD) \
    ADD(Download)            \
    ADD(Wallet)              \
    ADD(Shop)                \
    ADD(Settings)            \
    ADD(Hub)                 \
    ADD(Home)                \
    ADD(Matchmaking)         \
    ADD(League)              \
    ADD(Card)                \
    ADD(Deck)                \
    ADD(Character)           \
    ADD(Skin)                \
    ADD(Account)             \
    ADD(Tutorial)            \
    ADD(Event)               \
    ADD(Pass)                \
    ADD(Offer)               \
    ADD(Rating)              \
    ADD(Guild)               \
    ADD(People)

namespace Marrowvale {

// Declared inside this namespace, so a package must define its function in Marrowvale too, or
// linking fails.
#define DECLARE(name) void Add##name##Screens(UIViewControllerFactory& screens);
SCREEN_PACKAGES(DECLARE)

void AddScreenPackages(UIViewControllerFactory& screens) {
#define CALL(name) Add##name##Screens(screens);
    // Runs in list order. If two packages register the same request type, the later one replaces
    // the earlier.
    SCREEN_PACKAGES(CALL)
}

}  // namespace Marrowvale
