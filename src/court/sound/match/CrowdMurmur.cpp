#include "court/sound/match/CrowdMurmur.h"

#include "ecs/generated/components/rules.h"

namespace Audio {

CrowdMurmur::CrowdMurmur(Contexts& contexts)
    : strokeCounters(contexts.game().GetGroup(GameMatcher::ECSRallyStrokeCounter)),
      points(contexts.gameState().GetGroup(GameStateMatcher::ECSPoint)) {}

void CrowdMurmur::OnCreated() { voice = Manager().PlaySound("CrowdTalk", volume); }

void CrowdMurmur::OnFrame() {
    constexpr float Usual = 0.63f, Hushed = 0.45f, EachStroke = 0.03f, Loudest = 1.2f;
    constexpr float Speed = 3.0f;  // fraction of the remaining difference per second
    int32_t strokes = 0;
    for (const GameEntity* counter : strokeCounters) strokes = counter->eCSRallyStrokeCounter().Count;
    const float wanted = strokes == 0 || !points.Empty()
                             ? Hushed
                             : std::min(1.0f + static_cast<float>(strokes - 1) * EachStroke, Loudest);
    volume += (wanted - volume) * std::min(GetEngine().time.deltaTime * Speed, 1.0f);
    Manager().Mixer().SetVolume(voice, volume * Usual, volume * Usual);
}

void CrowdMurmur::OnDestroyed() { Manager().Mixer().Stop(voice); }

}  // namespace Audio
