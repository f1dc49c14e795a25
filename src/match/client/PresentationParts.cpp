/*
 * Chooses the functions that build the picture and sound of a match, as one list for each kind of
 * match. A list holds callables, and the match itself reaches them only later, when the list is
 * played. The online list grows out of the lesson list, while the two practice lists stand alone.
 * In all of them ShowPlayersToCameras comes after the entries for the camera and the characters.
 */
#include "match/client/PresentationParts.h"

#include "gameplay/hud/aim/AimViews.h"
#include "gameplay/hud/connection/LagIconSystems.h"
#include "gameplay/hud/emoji/MatchTalk.h"
#include "gameplay/hud/followers/CourtFollowers.h"
#include "gameplay/hud/messages/StrokeLabels.h"
#include "gameplay/hud/messages/StrokeSpeed.h"
#include "gameplay/hud/opening/MatchOpeningView.h"
#include "gameplay/hud/touch/TouchViews.h"
#include "gameplay/presentation/arena/ArenaLife.h"
#include "gameplay/presentation/arena/ArenaScoreboard.h"
#include "gameplay/presentation/ball/Ball.h"
#include "gameplay/presentation/cameras/Cameras.h"
#include "gameplay/presentation/characters/Characters.h"
#include "gameplay/presentation/characters/GameEffects.h"
#include "gameplay/sound/MatchSound.h"
#include "match/client/debugging/DebugDrawings.h"

namespace Gameplay {

// Adds two parts behind the 19 of the lesson, so a change to LessonMatchParts changes online
// matches too.
PresentationParts OnlineMatchParts(const MatchHudServices& services) {
    PresentationParts parts = LessonMatchParts(services);
    parts.push_back(AddEmojiPanel);
    parts.push_back(AddMatchOpening);
    return parts;
}

// MatchHud is called here, unlike its neighbours, because it makes its part out of the services.
PresentationParts LessonMatchParts(const MatchHudServices& services) {
    return {
        AddCameras,          AddArenaScoreboard,   MatchHud(services), AddLagIcons,
        AddCharacters,       ShowPlayersToCameras, AddGameEffects,     AddBall,
        AddArenaLife,        AddAimVisuals,        AddSwipeVisuals,    AddMoveVisuals,
        AddInputSpeedMeters, AddMatchTalk,         AddStrokeLabels,    AddCourtFollowers,
        AddStrokeSpeed,      AddMatchSound,        AddDebugDrawings,
    };
}

// Has no MatchHud, and therefore needs no services.
PresentationParts PracticeMatchParts() {
    return {
        AddPracticeCamera, AddArenaScoreboard, AddCharacters,       ShowPlayersToCameras,
        AddGameEffects,    AddPracticeBall,    AddAudience,         AddAimVisuals,
        AddSwipeVisuals,   AddMoveVisuals,     AddInputSpeedMeters, AddMatchSound,
    };
}

// The practice list without the audience, the move visuals and the input speed meters.
PresentationParts BullseyeMatchParts() {
    return {
        AddPracticeCamera, AddArenaScoreboard, AddCharacters,   ShowPlayersToCameras, AddGameEffects,
        AddPracticeBall,   AddAimVisuals,      AddSwipeVisuals, AddMatchSound,
    };
}

}  // namespace Gameplay
