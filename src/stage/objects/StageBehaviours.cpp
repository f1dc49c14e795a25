/*
 * Registers behaviours with the template system, together with functions that copy a template's
 * fields into them. AddStageBehaviours runs four groups, and each group calls types.Add with a
 * type and, where it has fields to read, a function that takes the behaviour and a FieldReader.
 * The string passed to read is the name that templates use, which often differs from the member's
 * name. Renaming a member is therefore harmless to templates, while changing the string breaks
 * them.
 */
#include "stage/objects/StageBehaviours.h"

#include "platform/scene/Layers.h"
#include "stage/Stage.h"
#include "stage/animation/Animator.h"
#include "stage/animation/ClipPlayer.h"
#include "stage/animation/SwingBones.h"
#include "stage/animation/Timeline.h"
#include "stage/cameras/CameraConfiner.h"
#include "stage/cameras/CameraDirector.h"
#include "stage/cameras/CameraDolly.h"
#include "stage/cameras/PositionConstraint.h"
#include "stage/particles/ParticleSystem.h"
#include "stage/physics/Cloth.h"
#include "stage/physics/RigidBody.h"
#include "stage/rendering/Light.h"
#include "stage/rendering/LineRenderer.h"
#include "stage/sound/AudioSource.h"
#include "stage/ui/templates/BehaviourTypes.h"

// The words that a template may write for a camera's "clear". The specialisation has to stand
// before the code that reads the field, because C++ doesn't allow one after the general template
// has been instantiated for the type.
template <>
struct Platform::Json::EnumNames<Platform::CameraClear> {
    static constexpr std::pair<const char*, CameraClear> Names[] = {
        {"color", CameraClear::Color}, {"depth", CameraClear::Depth}, {"nothing", CameraClear::Nothing}};
};
// The words for a shot's "standby". The hyphen in "round-robin" is part of the text to be written.
template <>
struct Platform::Json::EnumNames<Platform::CameraShot::Standby> {
    using Standby = CameraShot::Standby;
    static constexpr std::pair<const char*, Standby> Names[] = {
        {"never", Standby::Never}, {"always", Standby::Always}, {"round-robin", Standby::RoundRobin}};
};

namespace Platform {

namespace {

// Reads a layer mask, which is written as "all" or as a list of layers, such as "Default,UI".
void ReadLayers(FieldReader& read, const char* name, uint32_t& mask) {
    std::string names;
    read(name, names);
    // Without the field, the behaviour keeps the mask it was constructed with.
    if (names.empty()) return;
    // Starts from an empty mask, so the listed layers replace the default instead of adding to it.
    // Layers 0 and 5 give 1 + 32 = 33.
    mask = names == "all" ? ~0u : 0u;
    for (const std::string_view one : Values::Parts(names)) {
        const int layer = Layers::Find(one);
        // The word "all" comes through this loop too, and it needn't be the name of a layer, so it
        // is exempt from the error.
        if (layer < 0 && one != "all") read.Fail(name, "there is no layer " + std::string(one));
        // The test is needed even after the check above, because shifting by a negative number is
        // undefined.
        if (layer >= 0) mask |= 1u << layer;
    }
}

// Reads the fields that lines and trails have in common. A template may leave out the material,
// and the renderer then gets a white unlit one, so that there is something to draw with.
void ReadRenderer(Renderer& renderer, FieldReader& read) {
    read("material", renderer.materials, MayBeMissing);
    // Has to stay above the early return, or the order would be ignored whenever a material is
    // given.
    read("order", renderer.sortingOrder);
    if (!renderer.materials.empty()) return;
    renderer.materials.push_back(Stage::Of(renderer.GetEngine())->assets.CreateMaterial("Unlit"));
    renderer.materials.front()->SetColor(Color::White);
}

void AddCameras(BehaviourTypes& types) {
    types.Add<Camera>([](Camera& camera, FieldReader& read) {
        read("depth", camera.depth);
        // Goes through ReadLayers because the mask is written as names of layers, not as a number.
        ReadLayers(read, "layers", camera.cullingMask);
        // The field of view and the orthographic size are both read, whichever projection
        // "orthographic" selects.
        read("fieldOfView", camera.fieldOfView);
        read("orthographicSize", camera.orthographicSize);
        read("orthographic", camera.orthographic);
        read("near", camera.nearClip);
        read("far", camera.farClip);
        read("viewport", camera.viewport);
        read("clear", camera.clear);
        read("background", camera.background);
    });
    types.Add<CameraDirector>(
        [](CameraDirector& director, FieldReader& read) { read("blend", director.blendSeconds); });
    // The fields of the lens, rail and framing lie in nested structs, but a template writes them
    // as one flat list. That is why their names carry prefixes, such as "railShare" for
    // rail.share.
    types.Add<CameraShot>([](CameraShot& shot, FieldReader& read) {
        read("priority", shot.priority);
        read("standby", shot.standby);
        read("fieldOfView", shot.lens.fieldOfView);
        read("near", shot.lens.nearClip);
        read("far", shot.lens.farClip);
        // MayBeMissing lets a template leave out the object to follow, as with "lookAt" below. The
        // path of a CameraDolly is read without it.
        read("follow", shot.follow, MayBeMissing);
        read("offset", shot.followOffset);
        read("damping", shot.followDamping);
        read("heading", shot.heading);
        read("rail", shot.rail.enabled);
        read("railMiddle", shot.rail.middle);
        read("railShare", shot.rail.share);
        read("lookAt", shot.lookAt, MayBeMissing);
        read("framingSize", shot.groupAim.framingSize);
        read("screenY", shot.groupAim.screenY);
        read("minimumDistance", shot.groupAim.minimumDistance);
        read("maximumDistance", shot.groupAim.maximumDistance);
        read("frameDamping", shot.groupAim.frameDamping);
        read("horizontalDamping", shot.groupAim.horizontalDamping);
        read("verticalDamping", shot.groupAim.verticalDamping);
    });
    types.Add<TargetGroup>([](TargetGroup& group, FieldReader& read) {
        // The targets are read into a plain list of references first, because a member of the
        // group is a struct built around one. Only the reference is given, so anything else in the
        // struct keeps its default. Without targets, the loop adds nothing.
        std::vector<Ref<SceneObject>> targets;
        read("target", targets, MayBeMissing);
        for (const auto& target : targets) group.members.push_back({target});
    });
    types.Add<CameraConfiner>(
        [](CameraConfiner& confiner, FieldReader& read) { read("volume", confiner.volume, MayBeMissing); });
    types.Add<CameraImpulseSource>([](CameraImpulseSource& source, FieldReader& read) {
        read("gain", source.amplitudeGain);
        read("reach", source.reach);
        read("seconds", source.seconds);
    });
    types.Add<CameraImpulseListener>(
        [](CameraImpulseListener& listener, FieldReader& read) { read("gain", listener.gain); });
    types.Add<CameraPath>([](CameraPath& path, FieldReader& read) { read("looped", path.looped); });
    types.Add<CameraDolly>([](CameraDolly& dolly, FieldReader& read) {
        read("path", dolly.path);
        read("position", dolly.position);
        read("speed", dolly.speed);
    });
    types.Add<CameraMix>([](CameraMix& mix, FieldReader& read) {
        std::vector<Ref<CameraShot>> shots;
        // Read without MayBeMissing, unlike the targets of a TargetGroup, which may be absent.
        read("shot", shots);
        for (const auto& shot : shots) mix.parts.push_back({shot});
    });
    types.Add<PositionConstraint>([](PositionConstraint& constraint, FieldReader& read) {
        std::vector<Ref<SceneObject>> sources;
        read("source", sources, MayBeMissing);
        for (const auto& source : sources) constraint.sources.push_back({source});
        read("offset", constraint.translationOffset);
        // Takes the object's local position at the moment its fields are read. The object must
        // therefore have been placed already; a move after this doesn't change the position at
        // rest.
        constraint.translationAtRest = constraint.Object().transform.localPosition;
    });
}

void AddAnimations(BehaviourTypes& types) {
    types.Add<AudioSource>([](AudioSource& source, FieldReader& read) { read("sounds", source.group); });
    types.Add<Animator>([](Animator& animator, FieldReader& read) {
        // The controller is read into a local variable because it is handed over through
        // SetController and not assigned to a member. The clips and particle settings below are
        // treated in the same way.
        std::shared_ptr<const AnimatorController> controller;
        read("controller", controller);
        animator.SetController(controller);
        // Read after SetController, so that the template's speed is the last value written.
        read("speed", animator.speed);
    });
    types.Add<ClipPlayer>([](ClipPlayer& player, FieldReader& read) {
        std::shared_ptr<const AnimationClips> clips;
        read("clips", clips);
        player.SetClips(clips);
        // Only sets a flag. Reading the fields doesn't start the player.
        read("play", player.playOnStart);
    });
    // The timeline may be missing, so a template can contain a director that has none yet.
    types.Add<TimelineDirector>(
        [](TimelineDirector& director, FieldReader& read) { read("timeline", director.timelineAsset, MayBeMissing); });
    types.Add<SwingBones>([](SwingBones& bones, FieldReader& read) {
        read("root", bones.root, MayBeMissing);
        read("stiffness", bones.stiffness);
        read("damping", bones.damping);
        read("gravity", bones.gravity);
        read("largestAngle", bones.largestAngle);
    });
}

void AddRenderers(BehaviourTypes& types) {
    // The settings are const and can be shared by several systems. What differs from one object to
    // another, such as the factors, the colour and the order, is therefore stored in the system
    // itself.
    types.Add<ParticleSystem>([](ParticleSystem& system, FieldReader& read) {
        std::shared_ptr<const ParticleSettings> settings;
        read("particles", settings);
        system.SetSettings(settings);
        read("play", system.playOnStart);
        read("emission", system.emission);
        read("rateFactor", system.rateFactor);
        read("sizeFactor", system.sizeFactor);
        read("color", system.startColor);
        read("order", system.sortingOrder);
    });
    types.Add<LineRenderer>([](LineRenderer& line, FieldReader& read) {
        // Supplies "material" and "order", so these two don't appear in the list below. Trails do
        // the same.
        ReadRenderer(line, read);
        read("inWorld", line.useWorldSpace);
        read("startWidth", line.startWidth);
        read("endWidth", line.endWidth);
        read("color", line.color);
    });
    types.Add<TrailRenderer>([](TrailRenderer& trail, FieldReader& read) {
        ReadRenderer(trail, read);
        read("time", trail.time);
        read("minVertexDistance", trail.minVertexDistance);
        read("startWidth", trail.startWidth);
        read("endWidth", trail.endWidth);
        read("color", trail.color);
        read("emitting", trail.emitting);
    });
    types.Add<Light>([](Light& light, FieldReader& read) {
        read("color", light.color);
        read("sky", light.sky);
        read("ground", light.ground);
        read("shadow", light.shadow);
        read("groundHeight", light.groundHeight);
        // Written in the same way as a camera's layers: "all" or a list of names.
        ReadLayers(read, "layers", light.layers);
    });
}

void AddPhysics(BehaviourTypes& types) {
    // Registered without a function, so no fields are read here for these colliders.
    types.Add<BoxCollider, SphereCollider, CapsuleCollider>();
    types.Add<RigidBody>([](RigidBody& body, FieldReader& read) {
        read("mass", body.mass);
        read("drag", body.drag);
        read("angularDrag", body.angularDrag);
        read("gravity", body.useGravity);
    });
    types.Add<Cloth>([](Cloth& cloth, FieldReader& read) {
        read("give", cloth.give);
        read("reach", cloth.reach);
    });
}

}  // namespace

// The groups are in an unnamed namespace, so a new one takes effect only if it is called from
// here.
void AddStageBehaviours(BehaviourTypes& types) {
    AddCameras(types);
    AddAnimations(types);
    AddRenderers(types);
    AddPhysics(types);
}

}  // namespace Platform
