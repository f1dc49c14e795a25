#include "stage/physics/RigidBody.h"

#include <btBulletDynamicsCommon.h>

#include "platform/scene/SceneObject.h"
#include "stage/physics/BulletVectors.h"

namespace Platform {

namespace {

btRigidBody* Body(void* body) { return static_cast<btRigidBody*>(body); }

}  // namespace

Vector3 RigidBody::Position() const { return Object().transform.Position(); }

void RigidBody::SetPosition(Vector3 position) {
    Object().transform.SetPosition(position);
    if (!body) return;
    btTransform place = Body(body)->getWorldTransform();
    place.setOrigin(ToBullet(position));
    Body(body)->setWorldTransform(place);
    Body(body)->setInterpolationWorldTransform(place);
    Body(body)->activate(true);
}

Vector3 RigidBody::Velocity() const {
    if (!body) return waitingVelocity;
    const btVector3& velocity = Body(body)->getLinearVelocity();
    return {velocity.x(), velocity.y(), velocity.z()};
}

void RigidBody::SetVelocity(Vector3 velocity) {
    waitingVelocity = velocity;
    if (!body) return;
    Body(body)->setLinearVelocity(ToBullet(velocity));
    Body(body)->activate(true);
}

void RigidBody::AddForce(Vector3 force) {
    if (!body) return;
    Body(body)->applyCentralForce(ToBullet(force));
    Body(body)->activate(true);
}

}  // namespace Platform
