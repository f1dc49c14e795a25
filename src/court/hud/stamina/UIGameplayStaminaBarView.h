#pragma once

#include "court/hud/stamina/IECSStaminaView.h"
#include "court/hud/stamina/UIGameplayScoresStaminaEffect.h"
#include "stage/particles/ParticleGraphic.h"
#include "stage/rendering/MeshRenderer.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/widgets/Slider.h"

// A player's stamina as a bar, on the scoreboard or above the player's head. Extra stamina from a racket string has a
// bar of its own, and is used up first.
//
// The values are set in every frame, but the visuals are updated only when a value has changed.
class UIGameplayStaminaBarView final : public Platform::Behaviour, public Gameplay::IECSStaminaView {
public:
    // The next members are set only for a bar on the scoreboard.
    Platform::Ref<Platform::Slider> stamina, buff, buffFollower;
    Platform::Ref<Platform::Picture> staminaImage;
    Platform::Ref<Platform::SceneObject> staminaIcon;
    Platform::Ref<UIGameplayScoresStaminaEffect> effect;
    Platform::Ref<Platform::ParticleGraphic> lowStaminaParticles;
    // The next members are set only for a bar above a player's head.
    Platform::Ref<Platform::MeshRenderer> filledSprite, opponentFilledSprite, buffRenderer;
    Platform::Ref<Platform::SceneObject> vfx;

    float followThroughSpeed = 3.0f;  // how fast `buffFollower` approaches `buff`: fraction of the distance per second
    Platform::Color fullStamina = Platform::Color32(70, 234, 255);
    Platform::Color mediumStamina = Platform::Color32(255, 174, 17);
    Platform::Color lowStamina = Platform::Color32(219, 0, 18);
    Platform::Color lowStaminaEffect = Platform::Color32(255, 0, 0);

    // Chooses whether a bar above a player's head looks like the local player's bar or like the opponent's bar.
    void SetUpPlayer(bool isPlayer);

    void Setup(float maxStamina, float buffMultiplier, float rallyStamina);
    void SetStamina(float value, bool isPlayer);
    void SetRegularEffect();
    // Shows that the player can hardly run any more. SetHomeStamina() and SetAwayStamina() end this effect, so call
    // this function again after each of these calls.
    void SetHandicappedEffect();

    void SetupHome(float max, float multiplier, float rally) override { Setup(max, multiplier, rally); }
    void SetupAway(float max, float multiplier, float rally) override { Setup(max, multiplier, rally); }
    void SetHomeStamina(float value) override {
        SetStamina(value, true);
        SetRegularEffect();
    }
    void SetAwayStamina(float value) override {
        SetStamina(value, false);
        SetRegularEffect();
    }
    void SetHomeHandicap() override { SetHandicappedEffect(); }
    void SetAwayHandicap() override { SetHandicappedEffect(); }

    // The next two functions return how full the main bar is, and how much extra stamina from the racket string is
    // left. Both values are fractions of the main bar's length.
    float Fill() const { return fill; }
    float BuffFill() const { return buffFill; }

    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override { pulseSequence.Kill(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        using Platform::MayBeMissing;
        visit("stamina", self.stamina, MayBeMissing);
        visit("buff", self.buff, MayBeMissing);
        visit("buffFollower", self.buffFollower, MayBeMissing);
        visit("staminaImage", self.staminaImage, MayBeMissing);
        visit("staminaIcon", self.staminaIcon, MayBeMissing);
        visit("effect", self.effect, MayBeMissing);
        visit("lowStaminaParticles", self.lowStaminaParticles, MayBeMissing);
        visit("filledSprite", self.filledSprite, MayBeMissing);
        visit("opponentFilledSprite", self.opponentFilledSprite, MayBeMissing);
        visit("buffRenderer", self.buffRenderer, MayBeMissing);
        visit("vfx", self.vfx, MayBeMissing);
        visit("followThroughSpeed", self.followThroughSpeed);
        visit("fullStamina", self.fullStamina);
        visit("mediumStamina", self.mediumStamina);
        visit("lowStamina", self.lowStamina);
        visit("lowStaminaEffect", self.lowStaminaEffect);
    }

private:
    static constexpr float LowFill = 0.3f;

    void ShowInWorld(Platform::MeshRenderer& renderer);
    void ShowColor();

    float maxStamina = 1.0f, rallyStamina = 1.0f, buffMultiplier = 1.0f;
    float fill = 1.0f, buffFill = 0.0f, followedFill = 0.0f;
    float shownInWorld = -1.0f;
    Platform::Color barColor = fullStamina, shownColor = Platform::Color::Clear;
    bool isHandicapped = false;  // whether SetHandicappedEffect was called in this frame
    bool isSweating = false;
    Platform::TweenSequence pulseSequence;
};
