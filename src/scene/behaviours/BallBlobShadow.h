#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/rendering/Renderer.h"

// A soft, dark spot below the ball. It stays flat on the ground, even when the ball spins. Add this to a child object
// of the ball, with a renderer that uses the shader "BlobShadow".
class BallBlobShadow final : public Platform::Behaviour {
public:
    void OnCreated() override {
        if (!Object().Parent()) return;
        static const Platform::ShaderProperty BallScale{"_BallScale"};
        Object().Get<Platform::Renderer>()->OwnMaterial().values.Set(BallScale,
                                                                     Object().Parent()->transform.localScale.x);
    }
    void OnLateFrame() override {
        Object().transform.SetRotation(Platform::Quaternion::AngleAxis(90.0f, Platform::Vector3::Right));
    }
    int Order() const override { return 900; }
};
