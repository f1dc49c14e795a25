#pragma once

#include "core/bundles/AssetBundleWrapper.h"
#include "court/sound/match/ArenaAmbienceAudioCollection.h"
#include "court/sound/match/AudienceDialogueEventCollection.h"
#include "court/sound/match/GameplayAudioCollection.h"
#include "court/sound/match/GameplayVOAudioCollection.h"
#include "court/sound/match/SoundStateObjectsCollection.h"
#include "court/sound/menu/MetagameAudioCollection.h"
#include "model/matches/ArenaCourtAssets.h"

namespace Audio {

// Loads the lists that say which sound belongs to which event of the game. They are in the same asset bundle as the
// sounds. Every call returns a new copy. If a list is missing, logs this and returns null.
class AudioCollectionManager {
public:
    explicit AudioCollectionManager(Gameplay::AssetBundleWrapper& bundleAudio) : bundleAudio(bundleAudio) {}

    auto CreateMetagameAudioCollection() const { return Create<MetagameAudioCollection>("MetagameAudioCollection"); }
    auto CreateGameplayAudioCollection() const { return Create<GameplayAudioCollection>("GameplayAudioCollection"); }
    auto CreateGameplayVOAudioCollection() const {
        return Create<GameplayVOAudioCollection>("GameplayVOAudioCollection");
    }
    std::unique_ptr<ArenaAmbienceAudioCollection> CreateArenaAmbienceAudioCollection(Gameplay::ArenaSize size) const {
        switch (size) {
            case Gameplay::ArenaSize::Small:
                return Create<ArenaAmbienceAudioCollection>("SmallArenaAmbienceAudioCollection");
            case Gameplay::ArenaSize::Medium:
                return Create<ArenaAmbienceAudioCollection>("MediumArenaAmbienceAudioCollection");
            case Gameplay::ArenaSize::Large:
                return Create<ArenaAmbienceAudioCollection>("LargeArenaAmbienceAudioCollection");
        }
        return nullptr;
    }
    auto CreateCrowdDialogueEventCollection() const {
        return Create<AudienceDialogueEventCollection>("CrowdDialogueEventCollection");
    }
    auto CreateSoundStateObjectsCollection() const {
        return Create<SoundStateObjectsCollection>("SoundStateObjectsCollection");
    }

private:
    template <class Collection>
    std::unique_ptr<Collection> Create(const char* name) const {
        return bundleAudio.InstantiateDataAsset<Collection>(name);
    }

    Gameplay::AssetBundleWrapper& bundleAudio;
};

}  // namespace Audio
