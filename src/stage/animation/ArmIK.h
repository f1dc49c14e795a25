#pragma once

#include "platform/scene/Behaviour.h"
#include "platform/scene/SceneObject.h"

namespace Platform {

// Moves a character's hand to a target, after an animation has posed the arm. The weights define how exactly the hand
// reaches the target. (IK stands for inverse kinematics.)
class ArmIK final : public Behaviour {
public:
    enum class ShoulderMode { YawPitch = 0, FromTo = 1 };

    struct Chain {
        Ref<SceneObject> chest, shoulder, upperArm, forearm, hand;
    };
    Chain chain;
    Ref<SceneObject> root;
    bool isLeft = false;

    Ref<SceneObject> target;
    float positionWeight = 1.0f;
    float rotationWeight = 1.0f;
    Ref<SceneObject> bendGoal;  // if set, the elbow points towards this object
    float bendGoalWeight = 0.0f;
    ShoulderMode shoulderMode = ShoulderMode::YawPitch;
    float shoulderRotationWeight = 0.0f;  // how much the shoulder turns to help the hand reach the target

    void Solve();

    void OnLateFrame() override { Solve(); }
    int Order() const override { return 500; }  // runs after the targets were moved

private:
    void Reach();
};

}  // namespace Platform
