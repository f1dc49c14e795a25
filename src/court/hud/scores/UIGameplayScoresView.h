#pragma once

#include "court/hud/scores/IUIGameplayScoresView.h"
#include "court/hud/scores/UIGameplayStringView.h"
#include "court/hud/stamina/UIGameplayStaminaBarView.h"
#include "court/presentation/surroundings/MessageVFX.h"
#include "platform/data/Fields.h"
#include "stage/ui/widgets/Button.h"
#include "ui/graphics/UICustomRotatedGradient.h"
#include "ui/widgets/SmallViews.h"

namespace Gameplay {
class Hosting;
}

// One player's part of the scoreboard.
class UIGameplayScoresSide final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> name, trophies, score;
    Platform::Ref<Platform::SceneObject> trophiesContainer, serviceDot;
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<UIRegionView> region;
    Platform::Ref<UIGameplayStaminaBarView> stamina;
    Platform::Ref<Platform::SceneObject> wifi;  // parent of the icon for a bad connection

    FIELDS(name, trophies, score, trophiesContainer, serviceDot, image, region, stamina, wifi)
};

// The scoreboard at the top of a match's screen. It also contains the banners, and the buttons for forfeiting and for
// auto-play.
class UIGameplayScoresView final : public Platform::UiBehaviour,
                                   public IUIGameplayScoresView,
                                   public Gameplay::IECSStaminaView {
public:
    Platform::Ref<UIGameplayScoresSide> player, opponent;
    Platform::Ref<UIGameplayStringView> playerString, opponentString;
    std::vector<Platform::Ref<Platform::SceneObject>> scores;  // shown by ShowScores and hidden by HideScores
    Platform::Ref<Platform::Button> skip, forfeit, hostingOn, hostingOff;
    Platform::Ref<Platform::SceneObject> hostingPanel, hostingHint;
    Platform::Ref<Gameplay::RefereeMessageVFX> refereeMessage;
    Platform::Ref<Platform::Animator> banner;
    Platform::Ref<Platform::Text> bannerText;
    Platform::Ref<UICustomRotatedGradient> bannerGradient;
    Platform::Gradient playerMatchPoint, opponentMatchPoint, deuce;

    // Sets the object that the auto-play button controls. It must outlive the scoreboard. Pass null if nobody plays on
    // this device.
    void SetHosting(Gameplay::Hosting* value) { hosting = value; }
    // Sets whether Setup() shows the scoreboard or leaves it hidden.
    void SetEnableView(bool value) { enableView = value; }
    // Puts the icon for a bad connection next to the player's name.
    void AddWifi(Platform::SceneObject& icon, bool isLocalPlayer);
    void ChangeHosting(bool isHosting);

    void SetParent(Platform::SceneObject& parent) override { Object().SetParent(parent); }
    void Setup(const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor,
               Platform::Camera& uiCamera) override;
    void SetupScore(const std::string& homeScore, const std::string& visitorScore) override;
    void SetupForfeitButton(Callback forfeitCallback) override;
    void SetupSkipCallback(Callback skipCallback) override;
    void SetService(bool isHome) override;
    void SetPlayerImage(const Sprite& sprite) override { player->image->SetSprite(sprite); }
    void SetOpponentImage(const Sprite& sprite) override { opponent->image->SetSprite(sprite); }
    void ShowScores() override;
    void HideScores() override;
    void HideHosting() override;
    void HideSkipButton() override { skip->Object().SetActive(false); }
    void ShowTrophies() override { SetTrophiesShown(true); }
    void HideTrophies() override { SetTrophiesShown(false); }
    void HideForfeit() override { forfeit->Object().SetActive(false); }
    void Show2ndServeMessage(bool fromPlayer) override;
    void ShowMatchPointMessage(bool fromPlayer) override;
    void ShowDeuceMessage() override;
    void HideStringsHud() override {}  // racket strings stay visible
    Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView() override { return this; }
    void OnScoreChangeEnd() override;
    void SetupPlayerAttributes(const Metagame::AttributeList& list) override { playerString->SetupAttributes(list); }
    void SetupOpponentAttributes(const Metagame::AttributeList& list) override {
        opponentString->SetupAttributes(list);
    }
    void PlayEnterAnimation() override {}  // Setup() starts this animation
    float TopHudScreenHeightRatio() const override;

    void SetupHome(float max, float multiplier, float rally) override {
        player->stamina->Setup(max, multiplier, rally);
    }
    void SetHomeStamina(float value) override { player->stamina->SetHomeStamina(value); }
    void SetHomeHandicap() override { player->stamina->SetHandicappedEffect(); }
    void SetupAway(float max, float multiplier, float rally) override {
        opponent->stamina->Setup(max, multiplier, rally);
    }
    void SetAwayStamina(float value) override { opponent->stamina->SetHomeStamina(value); }
    void SetAwayHandicap() override { opponent->stamina->SetHandicappedEffect(); }

    void OnCreated() override;
    void OnDestroyed() override { FollowHosting(false); }

    FIELDS(player, opponent, playerString, opponentString, scores, skip, forfeit, hostingOn, hostingOff, hostingPanel,
           hostingHint, refereeMessage, banner, bannerText, bannerGradient, playerMatchPoint, opponentMatchPoint, deuce)

private:
    void SetTrophiesShown(bool shown);
    void PrepareBanner(const Platform::Gradient& gradient, const char* textKey);
    void FollowHosting(bool follow);
    void HideHostingParts();

    std::vector<Platform::Subscription> clicks;
    Callback onSkip, onForfeit;
    Platform::Ref<Platform::Camera> camera;
    Gameplay::Hosting* hosting = nullptr;
    bool shouldAnnounceMatchPoint = false;  // once the overlay with the new score is gone
    bool enableView = true;
};
