#include "court/presentation/ball/marks/BallShadeController.h"

namespace Gameplay {

using Platform::Vector3;

void BallShadeController::Show(const OfficialReviewUtil::BallEllipse& ballEllipse, bool playSmoke) {
    Platform::Transform& place = Object().transform;
    place.SetPosition({ballEllipse.Position.x, yOffset, ballEllipse.Position.y});
    const Vector3 along{ballEllipse.Alignment.x, 0.0f, ballEllipse.Alignment.y};
    if (along.Magnitude() >= 1e-5f) place.SetRotation(Platform::Quaternion::LookRotation(along));
    if (playSmoke) {
        smoke->Restart();
    } else {
        smoke->Stop();
    }
}

void BallShadeController::SetTransparency(float value) {
    static const Platform::ShaderProperty Transparency{"_Transparency"};
    renderer->values.Set(Transparency, value);
}

}  // namespace Gameplay
