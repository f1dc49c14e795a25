#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Platform {

struct AnimationClips;
struct AnimatorController;
class Material;
struct ParticleSettings;
class StageAssets;
class Texture;
struct TimelineAsset;

// Loads the assets that a template assigns to a behaviour's fields:
//
//   clips=ScoreChange  controller=Player  particles=CourtDust  timeline=BullseyeIntro     by name
//   texture=textures/Mark.png                                                             by path
//   material="BallMark _Color=navy/60 _Fill=0.5 _SOFT queue=2800"
//
// A material is written as the name of a shader, followed by the shader's values. These are numbers, colours or paths
// of textures. Keywords such as _SOFT have no value. In a list of materials, "+" separates the materials.
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const AnimationClips>& field);
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const AnimatorController>& field);
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const ParticleSettings>& field);
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const TimelineAsset>& field);
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const Texture>& field);
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<Material>& field);
void LoadField(StageAssets& assets, const std::string& text, std::vector<std::shared_ptr<Material>>& field);

}  // namespace Platform
