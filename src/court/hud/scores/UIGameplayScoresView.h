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

// One player on the scoreboard.
class UIGameplayScoresSide final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> name, trophies, score;
    Platform::Ref<Platform::SceneObject> trophiesContainer, serviceDot;
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<UIRegionView> region;
    Platform::Ref<UIGameplayStaminaBarView> stamina;
    Platform::Ref<Platform::SceneObject> wifi;  // where the sign of his bad connection stands

    FIELDS(name, trophies, score, trophiesContainer, serviceDot, image, region, stamina, wifi)
};

// The scoreboard at the top of a match's screen, with what belongs to it: banners, and the buttons to give up and to
// let the game play for the player.
class UIGameplayScoresView final : public Platform::UiBehaviour,
                                   public IUIGameplayScoresView,
                                   public Gameplay::IECSStaminaView {
public:
    Platform::Ref<UIGameplayScoresSide> player, opponent;
    Platform::Ref<UIGameplayStringView> playerString, opponentString;
    std::vector<Platform::Ref<Platform::SceneObject>> scores;  // all that ShowScores and HideScores switch
    Platform::Ref<Platform::Button> skip, forfeit, hostingOn, hostingOff;
    Platform::Ref<Platform::SceneObject> hostingPanel, hostingHint;
    Platform::Ref<Gameplay::RefereeMessageVFX> refereeMessage;
    Platform::Ref<Platform::Animator> banner;
    Platform::Ref<Platform::Text> bannerText;
    Platform::Ref<UICustomRotatedGradient> bannerGradient;
    Platform::Gradient playerMatchPoint, opponentMatchPoint, deuce;

    // Without one nobody plays for the player. It outlives the scoreboard.
    void SetHosting(Gameplay::Hosting* value) { hosting = value; }
    // Whether the set-up leaves it shown.
    void SetEnableView(bool value) { enableView = value; }
    // The sign of a bad connection stands beside its player.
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
    void HideStringsHud() override {}  // the strings are always to be seen
    Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView() override { return this; }
    void OnScoreChangeEnd() override;
    void SetupPlayerAttributes(const Metagame::AttributeList& list) override { playerString->SetupAttributes(list); }
    void SetupOpponentAttributes(const Metagame::AttributeList& list) override {
        opponentString->SetupAttributes(list);
    }
    void PlayEnterAnimation() override {}  // the strings come in by themselves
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
    bool shouldAnnounceMatchPoint = false;  // once the overlay with the new score has gone
    bool enableView = true;
};
