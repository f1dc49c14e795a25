#include "court/presentation/crowd/AudienceSector.h"

namespace Arenas {

void AudienceSector::UpdateParams() {
    const Platform::SceneObject* parent = Object().Parent();
    if (parent && parent->GetInParents<AudienceSector>()) return;
    std::vector<AudienceSeat*> seats;
    Object().CollectInChildren(seats);
    for (AudienceSeat* seat : seats) seat->UpdateSeatParams(seatColor);
}

}  // namespace Arenas
