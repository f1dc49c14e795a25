/*
 * Both variants derive the maximum from the Reach attribute, and the second scales it by a factor
 * that depends on the handicap time.
 */
#include "gameplay/simulation/receive/IMaxReachWrapper.h"

#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Gameplay {

// Ignores the handicap time, so a search using this variant loses no distance steps.
float ConstantMaxReachWrapper::MaxReach(const Metagame::GameplayAttributes& attributes, float) const {
    return CharacterUtil::MaxReach(attributes.Reach());
}

float HandicappedMaxReachWrapper::MaxReach(const Metagame::GameplayAttributes& attributes, float handicapTime) const {
    return CharacterUtil::MaxReach(attributes.Reach()) * parameters.ReachByHandicapTime(handicapTime);
}

}  // namespace Gameplay
