#include "court/sound/MatchSound.h"

#include "court/presentation/MatchObjects.h"
#include "court/presentation/ball/BallVisualController.h"
#include "court/presentation/ball/marks/BallShadeController.h"
#include "court/presentation/surroundings/AmbiencePlayer.h"
#include "court/presentation/surroundings/SceneSounds.h"
#include "court/sound/AudioCollectionManager.h"
#include "court/sound/match/CrowdMurmur.h"
#include "court/sound/match/MatchMusic.h"
#include "court/sound/output/ECSSoundOutputSystem.h"
#include "court/sound/requests/CourtSurface.h"
#include "court/sound/requests/SoundRequestSystems.h"
#include "ecs/generated/components/court_view.h"
#include "model/matches/ArenaAssetsCollection.h"
#include "stage/Stage.h"

namespace Gameplay {

using Platform::SceneObject;

namespace {

struct MatchCollections {
    MatchCollections(const Audio::AudioCollectionManager& collections, ArenaSize arena)
        : gameplay(collections.CreateGameplayAudioCollection()),
          voices(collections.CreateGameplayVOAudioCollection()),
          ambience(collections.CreateArenaAmbienceAudioCollection(arena)),
          crowd(collections.CreateCrowdDialogueEventCollection()),
          states(collections.CreateSoundStateObjectsCollection()) {}

    bool AreComplete() const { return gameplay && voices && ambience && crowd && states; }

    const std::unique_ptr<const Audio::GameplayAudioCollection> gameplay;
    const std::unique_ptr<const Audio::GameplayVOAudioCollection> voices;
    const std::unique_ptr<const Audio::ArenaAmbienceAudioCollection> ambience;
    const std::unique_ptr<const Audio::AudienceDialogueEventCollection> crowd;
    const std::unique_ptr<const Audio::SoundStateObjectsCollection> states;
};

ArenaSize SizeOfArena(const MatchPresentation& match) {
    const auto arenas = Platform::Stage::Of(match.belongings.services.engine)
                            ->assets.ReadData<Metagame::ArenaAssetsCollection>("ArenaAssets.json");
    return arenas.ArenaFor(match.match.TourId).ArenaSize;
}

// Plays the crowd's sounds from the position of the stands until the match ends. The sounds have a lower pitch while
// the ball isn't moving, as in slow motion.
void SetupAdditiveAudience(MatchPresentation& match, const Audio::ArenaAmbienceAudioCollection::Player& ambience) {
    SceneObject* stands = match.belongings.services.engine.scenes.FindWithTag("GameplayArenaAudience");
    if (!stands) return;
    auto& murmur = CreateMatchObject<GameplaySoundController>(match.belongings, "CrowdAmbience");
    murmur.Object().transform.SetPosition(stands->transform.Position());
    murmur.Object().Add<Audio::CrowdMurmur>(match.contexts);
    murmur.ball = &match.ball.eCSBallVisual().Visual->Object();
    auto& player = murmur.Object().Add<AmbiencePlayer>();
    player.Setup(std::make_shared<Audio::ArenaAmbienceAudioCollection::Player>(ambience), *stands);
    player.Play();
}

// Sets the sound of the ball's bounces, which depends on the court's surface. The object that shows the ball's bounce
// marks also plays this sound.
void SetupBounces(MatchPresentation& match, const Audio::GameplayAudioCollection::Player& gameplay) {
    const auto surface = SurfaceOf(match.contexts.gameState().GetGroup(GameStateMatcher::ECSCourtTerrain));
    for (const GameEntity* mark : match.contexts.game().GetGroup(GameMatcher::ECSBallShade)) {
        mark->eCSBallShade().shade->Object().Get<Platform::AudioSource>()->group =
            gameplay.BallHitOn(surface).SoundGroup;
    }
}

}  // namespace

void AddMatchSound(MatchPresentation& match) {
    MatchBelongings& belongings = match.belongings;
    if (!belongings.services.audio) return;
    Platform::Engine& engine = belongings.services.engine;
    const ArenaSize arena = SizeOfArena(match);
    const auto& sounds = belongings.Create<MatchCollections>(*belongings.services.audio, arena);
    if (!sounds.AreComplete()) return;
    const auto gameplay = sounds.gameplay->GetPlayer(engine);
    const auto ambience = sounds.ambience->GetPlayer(engine);

    GameContext& game = match.contexts.game();
    game.CreateEntity()->AddECSArenaProperties(arena);
    belongings.CreateObject("MatchMusic").Add<Audio::MatchMusic>();
    if (match.opponent) game.CreateEntity()->AddECSUmpire(&belongings.CreateObject("UmpireVO"));
    SetupAdditiveAudience(match, ambience);
    SetupBounces(match, gameplay);

    match.rows.Add<ECSEarlyFixedSoundRequestSystems>(match.contexts, engine.random);
    match.rows.Add<ECSFixedSoundRequestSystems>(match.contexts);
    match.rows.Add<ECSSoundRequestSystems>(match.contexts);
    match.rows.Add<ECSSoundOutputSystem>(match.contexts, gameplay, sounds.voices->GetPlayer(engine), ambience,
                                         *sounds.crowd, *sounds.states);
    match.rows.Add<ECSCrowdSoundsTimeoutSystem>(match.contexts.timeout(), ambience);
}

}  // namespace Gameplay
