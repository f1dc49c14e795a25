#include "court/presentation/ArrangeForWindow.h"

#include "stage/Stage.h"

namespace Gameplay {

void ArrangeForWindow(MatchBelongings& match, const std::function<void(bool isWide)>& arrange) {
    Platform::Screen& screen = Platform::Stage::Of(match.services.engine)->screen;
    arrange(screen.IsWide());
    match.Create<Platform::Subscription>(screen.onTurned.Add(arrange));
}

}  // namespace Gameplay
