/*
 * Lists the parts that make up each kind of match. Each list is plain data: the functions in it do
 * their work later, when they are called with a match. Some parts look up what earlier ones have
 * created, so the order within a list matters.
 */
#include "court/match/PresentationParts.h"

#include "court/hud/aim/AimViews.h"
#include "court/hud/connection/LagIconSystems.h"
#include "court/hud/emoji/MatchTalk.h"
#include "court/hud/followers/CourtFollowers.h"
#include "court/hud/messages/StrokeLabels.h"
#include "court/hud/messages/StrokeSpeed.h"
#include "court/hud/opening/MatchOpeningView.h"
#include "court/hud/touch/TouchViews.h"
#include "court/match/debugging/DebugDrawings.h"
#include "court/presentation/arena/ArenaLife.h"
#include "court/presentation/arena/ArenaScoreboard.h"
#include "court/presentation/ball/Ball.h"
#include "court/presentation/cameras/Cameras.h"
#include "court/presentation/characters/Characters.h"
#include "court/presentation/characters/GameEffects.h"
#include "court/sound/MatchSound.h"

namespace Gameplay {

// Extends the lesson's list, so a part added there also appears in online matches.
PresentationParts OnlineMatchParts(const MatchHudServices& services) {
    PresentationParts parts = LessonMatchParts(services);
    parts.push_back(AddEmojiPanel);
    parts.push_back(AddMatchOpening);
    return parts;
}

// Keep the cameras ahead of AddInputSpeedMeters, which gives up if there is no gameplay camera
// when it runs. MatchHud comes before AddSwipeVisuals, which looks for the match's screen only
// once.
PresentationParts LessonMatchParts(const MatchHudServices& services) {
    return {
        AddCameras,          AddArenaScoreboard,   MatchHud(services), AddLagIcons,
        AddCharacters,       ShowPlayersToCameras, AddGameEffects,     AddBall,
        AddArenaLife,        AddAimVisuals,        AddSwipeVisuals,    AddMoveVisuals,
        AddInputSpeedMeters, AddChatBubbles,       AddStrokeLabels,    AddCourtFollowers,
        AddStrokeSpeed,      AddMatchSound,        AddDebugDrawings,
    };
}

// There is no MatchHud here, so parts in this list can't rely on its screen.
PresentationParts PracticeMatchParts() {
    return {
        AddPracticeCamera, AddArenaScoreboard, AddCharacters,       ShowPlayersToCameras,
        AddGameEffects,    AddPracticeBall,    AddAudience,         AddAimVisuals,
        AddSwipeVisuals,   AddMoveVisuals,     AddInputSpeedMeters, AddMatchSound,
    };
}

// Unlike the list for practice, this one has no audience, move visuals or power gauges.
PresentationParts BullseyeMatchParts() {
    return {
        AddPracticeCamera, AddArenaScoreboard, AddCharacters,   ShowPlayersToCameras, AddGameEffects,
        AddPracticeBall,   AddAimVisuals,      AddSwipeVisuals, AddMatchSound,
    };
}

}  // namespace Gameplay
