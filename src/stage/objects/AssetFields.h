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

// The assets that fields of behaviours can hold, from what a template says:
//
//   clips=ScoreChange  controller=Player  particles=CourtDust  timeline=BullseyeIntro     by their names
//   texture=textures/Mark.png                                                             by its path
//   material="BallMark _Color=navy/60 _Fill=0.5 _SOFT queue=2800"
//
// A material is a shader with its values: numbers, colours, or paths of textures; keywords stand alone. Of a
// list of materials, "+" begins the next one.
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const AnimationClips>& field);
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const AnimatorController>& field);
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const ParticleSettings>& field);
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const TimelineAsset>& field);
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const Texture>& field);
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<Material>& field);
void LoadField(StageAssets& assets, const std::string& text, std::vector<std::shared_ptr<Material>>& field);

}  // namespace Platform
