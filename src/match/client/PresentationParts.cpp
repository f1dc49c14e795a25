#include "match/client/PresentationParts.h"

#include "gameplay/court/characters/Characters.h"
#include "gameplay/court/plain/PlainCourt.h"
#include "gameplay/hud/plain/PlainScore.h"
#include "gameplay/hud/touch/TouchViews.h"

namespace Gameplay {

PresentationParts OnlineMatchParts() {
    return {
        AddPlainCamera,
        AddPlainScore,
        AddCharacters,
        AddPlainBall,
        AddSwipeVisuals,
        AddMoveVisuals,
    };
}

}  // namespace Gameplay
