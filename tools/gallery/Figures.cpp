#include "Figures.h"

#include "stage/rendering/Light.h"

namespace Gallery {

SceneObject& AddFigure(SceneObject& parent, const std::string& name, bool fine, Vector3 position, float turn) {
    StageAssets& assets = Stage::Of(parent.GetEngine())->assets;
    SceneObject& figure = assets.LoadModel(fine ? name + "Portrait" : name)->Instantiate(parent);
    figure.transform.localPosition = position;
    figure.transform.localRotation = Quaternion::AngleAxis(turn, Vector3::Up);
    const std::string own = name + "Racket";  // some outfits have their own racket
    const bool hasOwn = assets.Contains(own + ".model");
    SceneObject& hand = *figure.Find("R_Prop_JNT");
    assets.LoadModel(hasOwn ? own : "Racket")->Instantiate(hand);
    if (hasOwn) assets.LoadModel("GripCotton")->Instantiate(hand);
    return figure;
}

void Pose(SceneObject& figure, const std::string& name, float moment) {
    const auto clips = Stage::Of(figure.GetEngine())->assets.LoadClips("Player");
    const AnimationClip* clip = clips->Find(name);
    if (!clip) throw DataError("No clip, object or view is called " + name);
    const float time = clip->length * std::min(moment, 0.999f);
    SkeletonPose pose;
    clip->Sample(time, pose);
    for (size_t bone = 0; bone < pose.rotations.size(); ++bone) {
        figure.Find(clips->bones[bone])->transform.localRotation = pose.rotations[bone];
    }
    figure.Find(clips->bones[0])->transform.localPosition = pose.position;
    PropertyWriter().Write(figure, clip->tracks, time);
}

Camera& AddCamera(SceneObject& scene, Vector3 from, Vector3 to, float fieldOfView) {
    SceneObject& eye = scene.CreateChild("Camera");
    eye.transform.localPosition = from;
    eye.transform.localRotation = Quaternion::LookRotation(to - from);
    auto& camera = eye.Add<Camera>();
    camera.fieldOfView = fieldOfView;
    return camera;
}

void AddStudioLight(SceneObject& scene) {
    SceneObject& sun = scene.CreateChild("Sun");
    sun.transform.localRotation = Quaternion::LookRotation({0.45f, -0.8f, 0.75f});
    auto& light = sun.Add<Light>();
    constexpr float Strength = 0.9f;
    const auto told = [](float red, float green, float blue) {
        return Color(red / 255.0f * Strength, green / 255.0f * Strength, blue / 255.0f * Strength);
    };
    light.color = told(255, 231, 196);
    light.sky = told(180, 196, 240);
    light.ground = told(138, 122, 150);
    light.Apply();
}

}  // namespace Gallery
