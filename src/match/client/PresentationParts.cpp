#include "match/client/PresentationParts.h"

#include "gameplay/court/characters/Characters.h"
#include "gameplay/court/plain/PlainCourt.h"
#include "gameplay/hud/plain/PlainScore.h"

namespace Gameplay {

PresentationParts OnlineMatchParts() {
    return {
        AddPlainCamera,
        AddPlainScore,
        AddCharacters,
        AddPlainBall,
    };
}

}  // namespace Gameplay
