/*
 * Plays Bullseye through the real server parts: a fake back-end creates the match over an
 * in-process cluster, and a network client plays it as the phone. Join makes the client connect
 * and report that it is ready. Strike then waits for a ball, calculates a stroke towards a target
 * and sends it. The tests compare the messages on the phone, the entities in the server's world
 * and the scores that the back-end receives. Simulated time moves only when a test runs frames,
 * while the back-end answers on another thread.
 */
#include <gmock/gmock.h>

#include <future>

#include "cluster/InProcessCluster.h"
#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "match/building/BullseyeEntities.h"
#include "match/building/MatchBelongings.h"
#include "model/download/LocalConfigClient.h"
#include "net/messages/InputMessage.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "server/cluster/PitayaClusterServer.h"
#include "server/host/MatchHost.h"
#include "server/tennis-protos/bullseye_match_ended.pb.h"
#include "server/tennis-protos/bullseye_match_ended_result.pb.h"
#include "server/tennis-protos/create_match.pb.h"
#include "tests/core/PassUntil.h"
#include "tests/server/ServerFixture.h"
#include "tests/server/TestClient.h"

using namespace Server;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

using Gameplay::BullseyeMatchSetupController;
using Gameplay::ECSNoStrokeInputComponent;
using Gameplay::ECSStrokeInputComponent;
using Gameplay::InputMessage;
using Gameplay::InputMessageType;
using Platform::Vector2;

// Runs a complete Bullseye match: the back-end requests it, and the player connects over the network.
class BullseyeWorldTest : public ServerFixture {
protected:
    BullseyeWorldTest() {
        // Plays the back-end's part at the end of a match. It notes the player and the score, then
        // answers with the same score and a reward index of 2, which the phone must find in its
        // end message.
        backendRemotes->Add<protos::BullseyeMatchEndedArg>("metagame.eventsRemote.bullseyeMatchEnded",
                                                           [this](const auto& end, const Cluster::Answer& answer) {
                                                               ends.emplace_back(end.playerid(), end.score());
                                                               protos::BullseyeMatchEndedResult result;
                                                               result.set_score(end.score());
                                                               result.set_rewardindex(2);
                                                               answer.Give(result);
                                                           });
        // The back-end and the game server have to be in the cluster before CreateMatch, because
        // its request goes from one to the other.
        backend = join({{.id = "m", .type = "metagame"}, backendRemotes, {"game"}});
        cluster.Initialize();
        Frame();
        host.StartListening();
        CreateMatch("match-1", "character-alma");
        // The handlers are set before any test calls Join, so the first messages can't be missed.
        phone->OnJoinedMatch([this](const JoinMatchMessage&) { ++joined; });
        phone->OnGameStateChange([this](const BullseyeGameStateMessage& round) { rounds.push_back(round); });
        phone->OnEndMatch([this](const BullseyeEndMatchMessage& message) { end = message; });
    }
    ~BullseyeWorldTest() override {
        // Removes the phone while the host and the engine still exist, and gives them one frame to
        // notice.
        phone.reset();
        Frame();
    }

    void CreateMatch(const std::string& id, const std::string& item) {
        protos::CreateMatchArg request;
        request.set_matchid(id);
        protos::TeamPlayer& player = *request.add_teama();
        player.set_privateid("ann-private");
        player.set_accesstoken("ann-token");
        player.add_items()->set_id(item);
        // The call blocks until the reply arrives, and the server needs frames from this thread to
        // produce it. Calling directly would therefore wait forever. The references stay valid
        // because the loop below waits for the end of the call.
        auto reply = std::async(std::launch::async, [&] {
            constexpr const char* Route = "game.gameRemote.createBullseyeMatch";
            return backend->Call<protos::CreateMatchResponse>("g", Route, request).code();
        });
        // Stop the clock meanwhile. Otherwise, the match could be cancelled because nobody has joined it.
        while (reply.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) Frame(0.0);
        // A failure leaves CreateMatch but not its caller.
        ASSERT_EQ(reply.get(), "TEN-200");
    }
    void Join() {
        // The match waits for the ready message, so it is sent as soon as the server asks the
        // phone to prepare.
        phone->Connect("ann-token", {}, [this](const PrepareMatchMessage&) { phone->SendReadyForMatch(); }, {});
    }

    // Runs frames until the condition is true. Doesn't limit the simulated time, because the back-end responds on
    // another thread.
    bool AwaitBackEnd(const std::function<bool()>& condition) {
        return PassFramesUntil([this] { Frame(); }, condition);
    }

    Contexts& World(const std::string& id = "match-1") {
        // The match must exist. The cast throws if it isn't a Bullseye match.
        return dynamic_cast<BullseyeMatchServer&>(*host.Router().FindMatch(id)).World.Contexts();
    }
    GameEntity& Player(const std::string& id = "match-1") {
        return *World(id).game().GetGroup(GameMatcher::ECSPracticePlayer).SingleEntity();
    }
    // This one entity carries the turn, the score, the balls left and the terrain.
    GameStateEntity& Match() { return *World().gameState().GetGroup(GameStateMatcher::ECSBullseyeTurn).SingleEntity(); }

    // Returns a point inside the target, but away from its centre, because the centre scores more points.
    static Vector2 In(const Gameplay::BullseyeSetupTargetKeyController& target) {
        return target.Position + Vector2(0.4f, 0.0f);
    }
    // Waits until the next ball is on its way to the player.
    bool Receives() {
        return PassUntil([this] { return Player().hasECSReceiver() && Player().hasECSStrokeContact(); }, 10);
    }
    // Returns a stroke that makes the ball land at this position.
    ECSStrokeInputComponent StrokeTo(Vector2 target, float timeToLand = 1.4f) {
        // The contact exists only while a ball can be hit, so Receives must have succeeded before.
        // The speed is chosen so that the ball flies from the contact point to the target in the
        // given time. The target's y becomes the z of the world, with the ground at height 0.
        const Gameplay::ECSStrokeContactComponent& contact = Player().eCSStrokeContact();
        const auto air = Gameplay::FlightConstants(1.0f, Match().eCSCourtTerrain().TerminalVelocity());
        const Platform::Vector3 velocity = Gameplay::TrajectoryMath::GetWorldSpaceInitialVelocity(
            air, contact.StrokePoint, {target.x, 0.0f, target.y}, timeToLand);
        return {contact.StrokeTick, 1, 0, velocity, {target.x, 0.0f, target.y}, 0.5f, velocity, 1.0f, 0.2f};
    }
    void Strike(Vector2 target, float timeToLand = 1.4f) {
        ASSERT_TRUE(Receives());
        Send(StrokeTo(target, timeToLand));
        // Waits until the server has used the stroke. Otherwise, the next Strike could find the
        // same ball again.
        ASSERT_TRUE(PassUntil([this] { return !Player().hasECSReceiver(); }, 1));
    }
    // Gives up one ball without a stroke. It still counts as played.
    void LetGoBy() { Send(ECSNoStrokeInputComponent{30, 1}, InputMessageType::NoStrokeInput); }
    template <class Input>
    void Send(const Input& input, InputMessageType type = InputMessageType::StrokeInput) {
        phone->SendInputs({{InputMessage::Serialize(type, 0, input)}});
    }
    int32_t BallsLeft() { return Match().eCSBullseyeBallsLeft().BallsLeft; }

    // The tests take targets and ball counts from the setup instead of repeating its numbers.
    const BullseyeMatchSetupController setup = parameters.CreateMatchAssets()->BullseyeSetupNormal;
    // Filled on the back-end's thread. The tests that expect an entry first wait until the match
    // has left the router.
    std::vector<std::pair<std::string, uint32_t>> ends;
    const std::shared_ptr<Cluster::Remotes> backendRemotes = Cluster::Remotes::Create();
    const std::shared_ptr<Cluster::InProcessCluster> inProcess = Cluster::InProcessCluster::Create();
    // Both servers join through this function and so meet in the same cluster, without a network
    // between them.
    const Cluster::JoinCluster join = [this](Cluster::Newcomer newcomer) {
        return Cluster::InProcessCluster::Join(inProcess, std::move(newcomer));
    };
    std::unique_ptr<Cluster::ICluster> backend;
    Marrowvale::ServerDefines clusterSettings = [] {
        Marrowvale::ServerDefines defaults;
        // CreateMatch addresses its request to this id.
        defaults.serverId = "g";
        return defaults;
    }();
    PitayaClusterServer cluster{clusterSettings, join, Marrowvale::MainThreadDispatcher::Of(engine), [] {}};
    Platform::CoroutineUtil coroutines{engine, "Routines"};
    Metagame::ConfigCollection Configs() {
        Metagame::ConfigCollection configs;
        configs.TourConfig = tours;
        configs.ItemsConfig = items;
        configs.LocalHash = "hash";
        return configs;
    }
    MatchHost host{{engine, coroutines, settings, cluster, server, parameters, nullptr, {}}, Configs()};

    std::unique_ptr<Gameplay::IGameplayClient> phone = CreateNetworkClient(engine, "match-1", server.Port());
    int joined = 0;
    std::vector<BullseyeGameStateMessage> rounds;
    // The match id is empty until the end message arrives, which is how a test can wait for it.
    BullseyeEndMatchMessage end;
};

TEST_F(BullseyeWorldTest, IsPlayedToTheEnd) {
    Join();
    for (int i = 0; i < 4; ++i) Strike(In(setup.Turn()[0].TargetKeys[0]));
    // This ball lands after 0.1 seconds and scores nothing, so the first round brings 4 * 10
    // points.
    Strike({-1.0f, -11.0f}, 0.1f);  // ends the round while the player is still swinging
    for (const Gameplay::BullseyeSetupTurnController& turn : std::span(setup.Turn()).subspan(1)) {
        for (int32_t ball = 0; ball < turn.BallCount; ++ball) Strike(In(turn.TargetKeys.back()));
    }
    // The phone learns the result after the back-end has answered, so no simulated time limit
    // applies here.
    ASSERT_TRUE(AwaitBackEnd([this] { return !end.MatchID.empty(); }));
    EXPECT_EQ(joined, 1);
    ASSERT_EQ(rounds.size(), 6u);
    EXPECT_EQ(rounds[5].Turn, 5);
    EXPECT_EQ(rounds[5].BallsLeft, 5);
    // Reads as 40 points from the first round, five balls for 20 and twenty balls for 30: 40 + 100
    // + 600 = 740.
    constexpr int32_t Score = 4 * 10 + 5 * (20 + 4 * 30);
    // The message was sent when the last round began, before its five balls for 30: 740 - 150 =
    // 590.
    EXPECT_EQ(rounds[5].Score, Score - 5 * 30);
    EXPECT_EQ(end.Score, Score);
    EXPECT_EQ(end.Reward, 2);

    rounds.clear();
    // Being ready again after the end must not start another round.
    phone->SendReadyForMatch();
    Pass(2);
    EXPECT_THAT(rounds, IsEmpty());
    phone->Disconnect(true);
    // Wait, because the back-end receives the report on another thread.
    EXPECT_TRUE(PassUntil([this] { return host.Router().GetMatchesCount() == 0; }, 600));
    EXPECT_THAT(ends, ElementsAre(Pair("ann-private", Score)));
    EXPECT_THAT(logged, IsEmpty());
}

TEST_F(BullseyeWorldTest, ReportsTheScoreOfAPlayerWhoStaysAway) {
    Join();
    Strike(In(setup.Turn()[0].TargetKeys[0]));
    // Lets the ball land before the player leaves, so that its 10 points are counted.
    Pass(3);
    phone->Disconnect(true);
    // Stops one second before the timeout, when nothing may be reported yet. The frames below then
    // cross it.
    Pass(settings.bullseyeMatchDisconnectedTimeout - 1);
    EXPECT_THAT(ends, IsEmpty());
    EXPECT_TRUE(AwaitBackEnd([this] { return host.Router().GetMatchesCount() == 0; }));
    EXPECT_THAT(ends, ElementsAre(Pair("ann-private", 10)));
}

TEST_F(BullseyeWorldTest, RestartsTheRoundWhenThePlayerReconnects) {
    // The server waits for the ready message after a new connection too, so it has to be sent
    // again.
    const auto ready = phone->OnReconnectedHandler.Add([this] { phone->SendReadyForMatch(); });
    Join();
    const Vector2 target = In(setup.Turn()[0].TargetKeys[0]);
    for (int i = 0; i < 2; ++i) Strike(target);
    // The player leaves while the third ball is on its way. That ball isn't lost: the same round
    // continues with 20 points and two balls fewer than the total.
    ASSERT_TRUE(Receives());
    phone->Disconnect(true);
    Pass(0.1);
    phone->Reconnect();
    ASSERT_TRUE(PassUntil([this] { return rounds.size() == 2; }, 5));
    EXPECT_EQ(rounds[1].Turn, 0);
    EXPECT_EQ(rounds[1].Score, 20);
    EXPECT_EQ(rounds[1].BallsLeft, setup.TotalBallsGet() - 2);
    // With the two strokes from before, these complete the five balls of the round: 5 * 10 = 50
    // points.
    for (int i = 0; i < 3; ++i) Strike(target);
    ASSERT_TRUE(PassUntil([this] { return rounds.size() == 3; }, 5));
    EXPECT_EQ(rounds[2].Turn, 1);
    EXPECT_EQ(rounds[2].Score, 50);
}

// The player's position can differ a little between the phone and the server. A ball that the player hits on the phone
// may therefore be out of reach on the server.
TEST_F(BullseyeWorldTest, ContinuesIfThePlayerMissesTheBallOnTheServer) {
    Join();
    ASSERT_TRUE(Receives());
    // The stroke must be calculated first, because it needs the contact that the next line
    // removes.
    const ECSStrokeInputComponent stroke = StrokeTo({0.0f, 7.0f});
    Player().RemoveECSStrokeContact();
    Player().RemoveECSRecoverMovement();
    Send(stroke);
    Strike(In(setup.Turn()[0].TargetKeys[0]));
    Pass(3);
    // One ball was missed and one was hit, so 28 of 30 are left, and only the second one scored.
    EXPECT_EQ(BallsLeft(), 28);
    EXPECT_EQ(Match().eCSBullseyeScore().Score, 10);
}

TEST_F(BullseyeWorldTest, PlaysLeftHandedIfTheCharacterIs) {
    CreateMatch("left", "character-chiara");
    // This player brings a racket but no character. The match must still start, with a
    // right-handed one.
    CreateMatch("none", "racket-club");
    const auto isLeftHanded = [this](const std::string& id) {
        return Player(id).eCSGameplayAttributes().CharacterAttributes->LeftHanded();
    };
    EXPECT_FALSE(isLeftHanded("match-1"));
    EXPECT_TRUE(isLeftHanded("left"));
    EXPECT_FALSE(isLeftHanded("none"));
}

// Operators may remove cards and levels from the game, even the cards that Bullseye uses by default.
TEST_F(BullseyeWorldTest, WorksWithoutTheDefaultCards) {
    using boost::json::object;
    const std::pair<const char*, std::function<void(object&)>> edits[] = {
        {"no racket", [](object& file) { file.at("content").as_object().erase("racket-club"); }},
        {"no Alma", [](object& file) { file.at("content").as_object().erase("character-alma"); }},
        {"few levels", [](object& file) { file.at("upgrades").as_array().resize(3); }}};
    for (const auto& [name, edit] : edits) {
        // Loads the shipped file anew for each case, so that the edits don't add up.
        const auto read = [&](const std::string& file) {
            auto json =
                Platform::LoadDataAsset<boost::json::value>(Platform::AssetsFolder() / "metagame" / (file + ".json"));
            edit(json.as_object());
            return json;
        };
        items.UpdateConfig(Metagame::LocalConfigClient(read, {}).Read("Items"));
        const Gameplay::MatchBelongings belongings(services, remoteConfig);
        // No character is given, so the attributes have to come from what the edited configuration
        // still offers.
        const auto player = Gameplay::BullseyeAttributes(belongings, std::nullopt);
        EXPECT_GT(player.Physics.CharacterSpeed, 3.0f) << name;
    }
}

TEST_F(BullseyeWorldTest, AcceptsOneInputPerBall) {
    Join();
    ASSERT_TRUE(Receives());
    const ECSStrokeInputComponent good = StrokeTo(In(setup.Turn()[0].TargetKeys[0]));
    // Changes a single field of a valid stroke, so a rejection can only be due to that field.
    const auto sendWith = [&](auto field, auto value) {
        ECSStrokeInputComponent stroke = good;
        stroke.*field = value;
        Send(stroke);
    };
    sendWith(&ECSStrokeInputComponent::OwnerId, 2);
    sendWith(&ECSStrokeInputComponent::BallId, 1);
    sendWith(&ECSStrokeInputComponent::SimulationTick, -1);
    sendWith(&ECSStrokeInputComponent::SimulationTick, 1'000'001);
    sendWith(&ECSStrokeInputComponent::SwipeLength, INFINITY);
    sendWith(&ECSStrokeInputComponent::InitialVelocity, Platform::Vector3(0.0f, NAN, 0.0f));
    // The content is a valid stroke, but it is labelled as another kind of input.
    Send(ECSStrokeInputComponent(good), InputMessageType::MoveInput);
    Pass(5);
    // None of these inputs used up a ball, and the server kept waiting for the player during the
    // five seconds.
    EXPECT_EQ(BallsLeft(), 30);

    // Send several inputs at once, as a phone does after a short network interruption. Each input must apply to a
    // different ball.
    Send(good);
    LetGoBy();
    // Three inputs use three balls, 30 - 3 = 27, and the two strokes among them score 10 each.
    Send(good);
    ASSERT_TRUE(PassUntil([this] { return BallsLeft() == 27; }, 10));
    Pass(5);
    EXPECT_EQ(BallsLeft(), 27);
    EXPECT_EQ(Match().eCSBullseyeScore().Score, 20);

    // Two balls of the round are left, so two of these inputs count, 27 - 2 = 25, and the other 98
    // are dropped. The second round then waits for inputs of its own.
    for (int i = 0; i < 100; ++i) LetGoBy();
    Pass(20);
    EXPECT_EQ(BallsLeft(), 25) << "surplus inputs don't count for the next round";
    EXPECT_EQ(rounds.size(), 2u);

    phone->SendInputs({{{1, 2, 3}}});
    Pass(1);
    EXPECT_EQ(host.Router().GetMatchesCount(), 0u) << "an unreadable input ends the match";
}

}  // namespace
