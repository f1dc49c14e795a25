#include "model/cards/attributes/GameplayAttributes.h"

#include <cstdio>

namespace Metagame {

std::string GameplayAttributes::ToString() const {
    char text[512];
    std::snprintf(text, sizeof text,
                  "Speed: %g / SP: %g / SA: %g / VP: %g / VA: %g / FP: %g / FA: %g / BP: %g / BA: %g / Stamina: %g / "
                  "ResponseTime: %g / UnableToSwing: %g / ReceiveTimeSurplusThreshold: %g / Height: %g / Reach: %g / "
                  "VerticalReachFactor: %g",
                  CharacterSpeed(), ServeAttributes().Power, ServeAttributes().Accuracy, VolleyAttributes().Power,
                  VolleyAttributes().Accuracy, ForehandAttributes().Power, ForehandAttributes().Accuracy,
                  BackhandAttributes().Power, BackhandAttributes().Accuracy, Stamina(), ResponseTime(), UnableToSwing(),
                  ReceiveTimeSurplusThreshold(), Height(), Reach(), VerticalReachFactor());
    return text;
}

}  // namespace Metagame
