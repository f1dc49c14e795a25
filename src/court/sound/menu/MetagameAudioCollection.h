#pragma once

#include "court/sound/events/AudioPlayer.h"
#include "court/sound/menu/MusicState.h"

namespace Audio {

// The names of the music and sounds that are played outside of matches.
struct MetagameAudioCollection {
    std::string musicMainMenu, musicSearchingForOpponent;  // names of playlists
    AudioEvent playVictory, playDefeat, playUpgradeAvailable;
    AudioEvent playButtonBack, playButtonBlocked, playButtonCancel, playButtonConfirm, playButtonDefault,
        playButtonSelect, playButtonPlay, playButtonShopConfirm, playButtonShopSelect, playButtonEquip,
        playButtonEquipString;
    AudioEvent playCameraTransition, playErrorMessage, playScrollSelection, playUpgradeAction;
    AudioEvent playLeagueChange, playRankUp, playTourUnlock, playBagFalling, playGoldEarn, playGemEarn, playCardEarn,
        playOfferPopup;
    AudioEvent playUpgradeSequence, playUpgradeSequenceEnd, playBullseyeScoreCountIncrement,
        playBullseyeScoreCountCompletion;
    AudioEvent playTourUnlockStart, playTourApplause, playTourReveal;
    AudioEvent playBagFallingSoundEvent, playBagOpeningSoundEvent;
    AudioEvent playUnlockCardCommonSoundEvent, playUnlockCardRareSoundEvent, playUnlockCardEpicSoundEvent,
        playUnlockCardCharacterSoundEvent;
    AudioEvent playRevealCardCommonSoundEvent, playRevealCardRareSoundEvent, playRevealCardEpicSoundEvent,
        playRevealCardCharacterSoundEvent, playRevealCardStringSoundEvent;
    AudioEvent playCardOpeningSoundEvent, playNewCardVFXSoundEvent, playNewCharacterVFXSoundEvent,
        playStringVFXSoundEvent, playUpgradePointsSoundEvent;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("musicMainMenu", self.musicMainMenu);
        visit("musicSearchingForOpponent", self.musicSearchingForOpponent);
        visit("playVictory", self.playVictory.SoundGroup);
        visit("playDefeat", self.playDefeat.SoundGroup);
        visit("playUpgradeAvailable", self.playUpgradeAvailable.SoundGroup);
        visit("playButtonBack", self.playButtonBack.SoundGroup);
        visit("playButtonBlocked", self.playButtonBlocked.SoundGroup);
        visit("playButtonCancel", self.playButtonCancel.SoundGroup);
        visit("playButtonConfirm", self.playButtonConfirm.SoundGroup);
        visit("playButtonDefault", self.playButtonDefault.SoundGroup);
        visit("playButtonSelect", self.playButtonSelect.SoundGroup);
        visit("playButtonPlay", self.playButtonPlay.SoundGroup);
        visit("playButtonShopConfirm", self.playButtonShopConfirm.SoundGroup);
        visit("playButtonShopSelect", self.playButtonShopSelect.SoundGroup);
        visit("playButtonEquip", self.playButtonEquip.SoundGroup);
        visit("playButtonEquipString", self.playButtonEquipString.SoundGroup);
        visit("playCameraTransition", self.playCameraTransition.SoundGroup);
        visit("playErrorMessage", self.playErrorMessage.SoundGroup);
        visit("playScrollSelection", self.playScrollSelection.SoundGroup);
        visit("playUpgradeAction", self.playUpgradeAction.SoundGroup);
        visit("playLeagueChange", self.playLeagueChange.SoundGroup);
        visit("playRankUp", self.playRankUp.SoundGroup);
        visit("playTourUnlock", self.playTourUnlock.SoundGroup);
        visit("playBagFalling", self.playBagFalling.SoundGroup);
        visit("playGoldEarn", self.playGoldEarn.SoundGroup);
        visit("playGemEarn", self.playGemEarn.SoundGroup);
        visit("playCardEarn", self.playCardEarn.SoundGroup);
        visit("playOfferPopup", self.playOfferPopup.SoundGroup);
        visit("playUpgradeSequence", self.playUpgradeSequence.SoundGroup);
        visit("playUpgradeSequenceEnd", self.playUpgradeSequenceEnd.SoundGroup);
        visit("playBullseyeScoreCountIncrement", self.playBullseyeScoreCountIncrement.SoundGroup);
        visit("playBullseyeScoreCountCompletion", self.playBullseyeScoreCountCompletion.SoundGroup);
        visit("playTourUnlockStart", self.playTourUnlockStart.SoundGroup);
        visit("playTourApplause", self.playTourApplause.SoundGroup);
        visit("playTourReveal", self.playTourReveal.SoundGroup);
        visit("playBagFallingSoundEvent", self.playBagFallingSoundEvent.SoundGroup);
        visit("playBagOpeningSoundEvent", self.playBagOpeningSoundEvent.SoundGroup);
        visit("playUnlockCardCommonSoundEvent", self.playUnlockCardCommonSoundEvent.SoundGroup);
        visit("playUnlockCardRareSoundEvent", self.playUnlockCardRareSoundEvent.SoundGroup);
        visit("playUnlockCardEpicSoundEvent", self.playUnlockCardEpicSoundEvent.SoundGroup);
        visit("playUnlockCardCharacterSoundEvent", self.playUnlockCardCharacterSoundEvent.SoundGroup);
        visit("playRevealCardCommonSoundEvent", self.playRevealCardCommonSoundEvent.SoundGroup);
        visit("playRevealCardRareSoundEvent", self.playRevealCardRareSoundEvent.SoundGroup);
        visit("playRevealCardEpicSoundEvent", self.playRevealCardEpicSoundEvent.SoundGroup);
        visit("playRevealCardCharacterSoundEvent", self.playRevealCardCharacterSoundEvent.SoundGroup);
        visit("playRevealCardStringSoundEvent", self.playRevealCardStringSoundEvent.SoundGroup);
        visit("playCardOpeningSoundEvent", self.playCardOpeningSoundEvent.SoundGroup);
        visit("playNewCardVFXSoundEvent", self.playNewCardVFXSoundEvent.SoundGroup);
        visit("playNewCharacterVFXSoundEvent", self.playNewCharacterVFXSoundEvent.SoundGroup);
        visit("playStringVFXSoundEvent", self.playStringVFXSoundEvent.SoundGroup);
        visit("playUpgradePointsSoundEvent", self.playUpgradePointsSoundEvent.SoundGroup);
    }

    class Player;
};

// Plays the music and sounds outside of matches. Use the shared instance: ServiceOf<Audio::MetagamePlayer>(engine).
class MetagameAudioCollection::Player {
public:
    explicit Player(Platform::Engine& engine);

    // The next five functions do nothing while the player has turned music off. PlayMusic() doesn't restart the music
    // if the new state has the same playlist.
    void PlayMusic(MusicState state);
    void StopMusic();
    void DimMusic();
    void UnDimMusic();
    void SetMusicVolume(float volume, float seconds);

    void PlayVictory() const { Play(collection.playVictory); }
    void PlayDefeat() const { Play(collection.playDefeat); }
    void PlayUpgradeAvailable() const { Play(collection.playUpgradeAvailable); }
    void PlayButtonBack() const { Play(collection.playButtonBack); }
    void PlayButtonBlocked() const { Play(collection.playButtonBlocked); }
    void PlayButtonCancel() const { Play(collection.playButtonCancel); }
    void PlayButtonConfirm() const { Play(collection.playButtonConfirm); }
    void PlayButtonDefault() const { Play(collection.playButtonDefault); }
    void PlayButtonSelect() const { Play(collection.playButtonSelect); }
    void PlayButtonPlay() const { Play(collection.playButtonPlay); }
    void PlayButtonShopConfirm() const { Play(collection.playButtonShopConfirm); }
    void PlayButtonShopSelect() const { Play(collection.playButtonShopSelect); }
    void PlayButtonEquip() const { Play(collection.playButtonEquip); }
    void PlayButtonEquipString() const { Play(collection.playButtonEquipString); }
    void PlayCameraTransition() const { Play(collection.playCameraTransition); }
    void PlayErrorMessage() const { Play(collection.playErrorMessage); }
    void PlayScrollSelection() const { Play(collection.playScrollSelection); }
    void PlayUpgradePoint() const { Play(collection.playUpgradeAction); }
    void PlayLeagueChange() const { Play(collection.playLeagueChange); }
    void PlayRankUp() const { Play(collection.playRankUp); }
    void PlayTourUnlock() const { Play(collection.playTourUnlock); }
    void PlayBagFalling() const { Play(collection.playBagFalling); }
    void PlayGoldEarn() const { Play(collection.playGoldEarn); }
    void PlayGemEarn() const { Play(collection.playGemEarn); }
    void PlayCardEarn() const { Play(collection.playCardEarn); }
    void PlayOfferPopup() const { Play(collection.playOfferPopup); }
    void PlayBullseyeScoreCountIncrement() const { Play(collection.playBullseyeScoreCountIncrement); }
    void PlayBullseyeScoreCountCompletion() const { Play(collection.playBullseyeScoreCountCompletion); }
    void PlayTourUnlockStart() const { Play(collection.playTourUnlockStart); }
    void PlayTourUnlockApplause() const { Play(collection.playTourApplause); }
    void PlayTourUnlockReveal() const { Play(collection.playTourReveal); }
    void PlayNewCharacterVFX() const { Play(collection.playNewCharacterVFXSoundEvent); }
    void PlayStringVFX() const { Play(collection.playStringVFXSoundEvent); }
    void PlayUpgradePointTick() const { Play(collection.playUpgradePointsSoundEvent); }
    // Plays the sound of one upgrade step. From the tenth call since ResetUpgradeSequence() on, plays the sound that
    // ends the sequence.
    void PlayUpgradeSequence();

    void ResetUpgradeSequence();
    void StopTourUnlockApplause() const { player.StopEvent(collection.playTourApplause); }
    void StopBagFalling() const { player.StopEvent(collection.playBagFallingSoundEvent); }
    void StopBagOpening() const { player.StopEvent(collection.playBagOpeningSoundEvent); }
    void StopCardReveal() const;
    void StopCardUnlock() const;
    void StopNewCardVFX() const { player.StopEvent(collection.playNewCardVFXSoundEvent); }
    void StopNewCharacterVFX() const { player.StopEvent(collection.playNewCharacterVFXSoundEvent); }
    void StopStringVFX() const { player.StopEvent(collection.playStringVFXSoundEvent); }

private:
    void Play(const AudioEvent& event) const { player.PostEvent(event); }
    std::string PlaylistOf(MusicState state) const;

    const AudioPlayer player;
    const MetagameAudioCollection collection;
    MusicState currentMusicState = MusicState::None;
    std::string lastPlaylist;
    int32_t upgradeTicks = 0;
};
using MetagamePlayer = MetagameAudioCollection::Player;

}  // namespace Audio
