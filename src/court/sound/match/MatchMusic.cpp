#include "court/sound/match/MatchMusic.h"

#include "court/sound/menu/AudioEngineManager.h"
#include "stage/Stage.h"

namespace Audio {

namespace {

constexpr const char* Playlist = "Match";

}  // namespace

void MatchMusic::OnCreated() {
    const AudioEngineManager* switches = AudioEngineManager::Instance(GetEngine());
    if (switches && switches->EnableMusic()) Platform::Stage::Of(GetEngine())->audio.StartPlaylist(Playlist);
}

void MatchMusic::OnDestroyed() {
    Platform::AudioManager& audio = Platform::Stage::Of(GetEngine())->audio;
    // Stop only the match's own music, because the next screen might already have started another playlist.
    if (audio.CurrentPlaylist() == Playlist) audio.StartPlaylist(Platform::AudioManager::NoPlaylist);
}

}  // namespace Audio
