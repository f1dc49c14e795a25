#include "court/sound/menu/MetagameAudioCollection.h"

#include "court/sound/menu/AudioEngineManager.h"
#include "stage/Stage.h"

namespace Audio {

namespace {

bool WantsMusic(Platform::Engine& engine) {
    const AudioEngineManager* manager = AudioEngineManager::Instance(engine);
    return manager && manager->EnableMusic();
}

}  // namespace

MetagameAudioCollection::Player::Player(Platform::Engine& engine)
    : player(engine),
      collection(
          Platform::Stage::Of(engine)->assets.ReadData<MetagameAudioCollection>("MetagameAudioCollection.json")) {}

std::string MetagameAudioCollection::Player::PlaylistOf(MusicState state) const {
    switch (state) {
        case MusicState::DeckBuilding:
        case MusicState::MainMenu:
        case MusicState::SelectTour:
        case MusicState::Shop:
        case MusicState::Events:
        case MusicState::News: return collection.musicMainMenu;
        case MusicState::SearchingForOpponent: return collection.musicSearchingForOpponent;
        case MusicState::None: break;
    }
    return Platform::AudioManager::NoPlaylist;
}

void MetagameAudioCollection::Player::PlayMusic(MusicState state) {
    if (!WantsMusic(player.GetEngine()) || state == currentMusicState) return;
    currentMusicState = state;
    const std::string playlist = PlaylistOf(state);
    if (playlist == lastPlaylist) return;
    lastPlaylist = playlist;
    player.Manager().StartPlaylist(playlist);
}

void MetagameAudioCollection::Player::StopMusic() {
    if (WantsMusic(player.GetEngine())) player.Manager().StopAllPlaylists();
}

void MetagameAudioCollection::Player::DimMusic() {
    if (WantsMusic(player.GetEngine())) player.Manager().MuteAllPlaylists();
}

void MetagameAudioCollection::Player::UnDimMusic() {
    if (WantsMusic(player.GetEngine())) player.Manager().UnmuteAllPlaylists();
}

void MetagameAudioCollection::Player::SetMusicVolume(float volume, float seconds) {
    if (WantsMusic(player.GetEngine())) player.Manager().FadeAllPlaylistsTo(volume, seconds);
}

void MetagameAudioCollection::Player::PlayUpgradeSequence() {
    constexpr int32_t Steps = 10;
    Play(++upgradeTicks < Steps ? collection.playUpgradeSequence : collection.playUpgradeSequenceEnd);
}

void MetagameAudioCollection::Player::ResetUpgradeSequence() {
    player.StopEvent(collection.playUpgradeSequence);
    upgradeTicks = 0;
}

void MetagameAudioCollection::Player::StopCardReveal() const {
    for (const AudioEvent* event :
         {&collection.playCardOpeningSoundEvent, &collection.playRevealCardCommonSoundEvent,
          &collection.playRevealCardRareSoundEvent, &collection.playRevealCardEpicSoundEvent,
          &collection.playRevealCardCharacterSoundEvent, &collection.playRevealCardStringSoundEvent}) {
        player.StopEvent(*event);
    }
}

void MetagameAudioCollection::Player::StopCardUnlock() const {
    for (const AudioEvent* event :
         {&collection.playUnlockCardCommonSoundEvent, &collection.playUnlockCardRareSoundEvent,
          &collection.playUnlockCardEpicSoundEvent, &collection.playUnlockCardCharacterSoundEvent}) {
        player.StopEvent(*event);
    }
}

}  // namespace Audio
