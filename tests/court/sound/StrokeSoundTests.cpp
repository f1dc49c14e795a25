#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "court/presentation/characters/CharacterVisual.h"
#include "court/sound/requests/PlayerSoundRequestSystems.h"
#include "ecs/generated/components/court_view.h"
#include "platform/loop/Engine.h"
#include "tests/gameplay/worlds/NetworkedMatch.h"

using namespace Gameplay;

namespace {

using Strikers = ECSStrokeCollisionSoundRequestSystem::Strikers;

// Counts the stroke sounds that one player's client plays.
class Listener {
public:
    Listener(Platform::Engine& engine, NetworkedMatch::Client& client) : client(client) {
        for (GameEntity* player : client.world.players) {
            auto& visual = engine.scenes.Create("Player").Add<CharacterVisual>();
            player->AddECSCharacterVisual({.Visual = &visual});
            figures.push_back(&visual.Object());
        }
        client.onReconciled = [this] { Listen(early); };
    }
    void ListenAfterStep() { Listen(late); }

    int heard[2] = {};  // number of sounds for each player

private:
    void Listen(ECSStrokeCollisionSoundRequestSystem& strokes) {
        strokes.Execute();
        for (GameEntity* sound : client.world.contexts.game().GetGroup(GameMatcher::ECSSoundRequest)) {
            ++heard[std::ranges::find(figures, sound->eCSSoundRequest().Owner.Get()) - figures.begin()];
            EXPECT_EQ(client.world.ball->eCSBall().ParametricTime, 0.0f)
                << "the sound comes when the ball leaves the racket";
            sound->Destroy();
        }
    }

    NetworkedMatch::Client& client;
    std::vector<Platform::SceneObject*> figures;
    ECSStrokeCollisionSoundRequestSystem early{client.world.contexts.game(), Strikers::FarAway};
    ECSStrokeCollisionSoundRequestSystem late{client.world.contexts.game(), Strikers::Here};
};

TEST(StrokeSoundTest, EachStrokeIsHeardOnceOnAnyConnection) {
    for (const Net::LinkConditions& line :
         {Net::LinkConditions{}, Net::LinkConditions{.delay = 0.15, .jitter = 0.05, .loss = 0.05}}) {
        SCOPED_TRACE(line.delay);
        Platform::Engine engine{std::make_unique<Platform::ManualClock>()};
        NetworkedMatch match(4, line, 2);
        Listener listeners[] = {{engine, match.ClientOf(1)}, {engine, match.ClientOf(2)}};
        Ecs::Collector<GameEntity> strokes(match.ServerSide().contexts.game().GetGroup(GameMatcher::ECSStrokeCollision),
                                           Ecs::GroupEvent::Added);
        int played[2] = {};
        for (int step = 0; step < 20000 && !match.Play(1); ++step) {
            for (Listener& listener : listeners) listener.ListenAfterStep();
            if (!strokes.Empty()) ++played[strokes[0]->eCSOwner().Id - 1];
            strokes.Clear();
        }
        EXPECT_GT(played[0], 10);
        for (const Listener& listener : listeners) EXPECT_THAT(listener.heard, testing::ElementsAreArray(played));
    }
}

}  // namespace
