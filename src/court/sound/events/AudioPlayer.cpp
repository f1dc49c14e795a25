#include "court/sound/events/AudioPlayer.h"

#include "stage/Stage.h"

namespace Audio {

AudioPlayer::AudioPlayer(Platform::Engine& engine) : engine(&engine), audio(&Platform::Stage::Of(engine)->audio) {}

}  // namespace Audio
