// Measures how long it takes to send and receive the messages of a match. The server and its clients run in the same
// process, and are connected through the loopback network.

#include <benchmark/benchmark.h>

#include "bench/AllocationCount.h"
#include "net/messages/InputMessage.h"
#include "net/messages/StateMessages.h"
#include "net/transport/NetworkClient.h"
#include "net/transport/NetworkServer.h"

using Gameplay::InputMessage;
using Gameplay::InputMessageType;
using Server::StateChangeBallMessage;
using Server::StateChangePlayerMessage;

namespace {

struct Session {
    explicit Session(int64_t players) {
        Net::TransportSettings& settings = Net::KcpTransport::Instance(engine)->settings;
        settings.address = "127.0.0.1";
        settings.port = 0;
        settings.visitorsOfAnAddress = static_cast<int>(players);
        settings.joinTimeout = 1e9;  // keeps clients that never join a match connected
        server.Listen(static_cast<int>(players));
        for (int64_t i = 0; i < players; ++i) {
            clients.push_back(std::make_unique<Net::NetworkClient>(engine));
            clients.back()->Connect("127.0.0.1", server.Port());
        }
        for (int i = 0; i < 10; ++i) Frame();
        if (server.ConnectionsCount() != clients.size()) std::abort();
    }
    void Frame() {
        clock->Advance(0.05);
        engine.RunFrame();
    }

    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    Net::NetworkServer server{engine};
    std::vector<std::unique_ptr<Net::NetworkClient>> clients;
};

void Report(benchmark::State& state, int64_t messages, long allocationsBefore) {
    state.SetItemsProcessed(messages);
    state.counters["allocations/message"] =
        static_cast<double>(AllocationCount() - allocationsBefore) / static_cast<double>(messages);
}

// Measures one tick of a match server with the given number of players. Each player sends a stroke, and receives the
// states of the ball and of two players.
void PlayTick(benchmark::State& state) {
    Session session(state.range(0));
    int64_t messages = 0;
    session.server.handlers.Set<InputMessage>([&](int32_t, const InputMessage&) { ++messages; });
    for (auto& client : session.clients) {
        client->handlers.Set<StateChangeBallMessage>([&](const StateChangeBallMessage&) { ++messages; });
        client->handlers.Set<StateChangePlayerMessage>([&](const StateChangePlayerMessage&) { ++messages; });
    }
    InputMessage input;
    input.Inputs = {InputMessage::Serialize(InputMessageType::StrokeInput, 1, Gameplay::ECSStrokeInputComponent())};
    const StateChangeBallMessage ball{std::vector<uint8_t>(300)};
    const StateChangePlayerMessage player{std::vector<uint8_t>(700)};
    const std::vector<int32_t> everybody = session.server.Connections();
    const auto tick = [&] {
        for (auto& client : session.clients) client->Send(input);
        session.server.Send(ball, everybody);
        for (int i = 0; i < 2; ++i) session.server.Send(player, everybody);
        session.Frame();
    };
    // Warm up until the transport has used all slots of its send and receive windows, because the first use of a slot
    // allocates memory.
    for (int i = 0; i < 300; ++i) tick();

    messages = 0;
    const long before = AllocationCount();
    for (auto _ : state) tick();
    Report(state, messages, before);
}
BENCHMARK(PlayTick)->Arg(2)->Arg(200)->Unit(benchmark::kMicrosecond);

// Measures a stream of small messages over one connection. Each frame sends about as many as fit into the connection's
// send window.
void Stream(benchmark::State& state) {
    Session session(1);
    int64_t messages = 0;
    session.clients[0]->handlers.Set<StateChangeBallMessage>([&](const StateChangeBallMessage&) { ++messages; });
    const StateChangeBallMessage ball{std::vector<uint8_t>(40)};
    const std::vector<int32_t> everybody = session.server.Connections();
    const auto frame = [&] {
        for (int i = 0; i < 100; ++i) session.server.Send(ball, everybody);
        session.Frame();
    };
    for (int i = 0; i < 10; ++i) frame();
    messages = 0;
    const long before = AllocationCount();
    for (auto _ : state) frame();
    Report(state, messages, before);
}
BENCHMARK(Stream)->Unit(benchmark::kMicrosecond);

}  // namespace
