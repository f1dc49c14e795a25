#pragma once

#include <cstring>
#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "net/transport/BadLink.h"
#include "net/transport/KcpSession.h"

namespace Gameplay {

// A simulated network connection between a client and a match server. It can lose, delay and reorder datagrams. Both
// ends send and receive 60 times per second. If the conditions are perfect, messages arrive immediately.
class Link {
public:
    explicit Link(const Net::LinkConditions& conditions)
        : client(server, conditions, conditions.seed), server(client, conditions, conditions.seed + 1000) {}
    Link(const Link&) = delete;

    class End {
    public:
        End(End& peer, const Net::LinkConditions& given, int32_t seed) : peer(&peer), conditions(given) {
            conditions.seed = seed;
        }

        // Sends a message. When it arrives, the receiving end calls the given function.
        void Send(std::function<void()> deliver) {
            if (!session) return;
            if (!conditions.Any()) return peer->arrived.push_back(std::move(deliver));
            std::vector<uint8_t> message(UsualMessage);
            std::memcpy(message.data(), &++last, sizeof last);
            session->Send(message);
            underWay.emplace(last, std::move(deliver));
        }
        // Calls the functions of all messages that have arrived at this end.
        void Deliver() {
            for (const auto& call : std::exchange(arrived, {})) call();
        }

    private:
        friend class Link;
        static constexpr size_t UsualMessage = 200;

        void Begin(double now) {
            session.emplace(1, Net::KcpSession::Moment(now));
            way.emplace(conditions);
        }
        void Cut() {
            session.reset();
            way.reset();
            underWay.clear();
            arrived.clear();
        }
        void Listen(double now) {
            while (const auto datagram = peer->way->Leave(now)) {
                session->Receive(datagram->bytes, Net::KcpSession::Moment(now));
            }
            while (const auto message = session->TakeMessage()) {
                uint32_t number;
                std::memcpy(&number, message->data(), sizeof number);
                arrived.push_back(std::move(peer->underWay.extract(number).mapped()));
            }
        }
        void Flush(double now) {
            session->Flush(Net::KcpSession::Moment(now),
                           [&](std::span<const uint8_t> datagram) { way->Enter({}, datagram, now); });
        }

        End* const peer;
        Net::LinkConditions conditions;
        std::optional<Net::KcpSession> session;
        std::optional<Net::BadLink> way;  // carries datagrams that this end sends
        uint32_t last = 0;
        std::map<uint32_t, std::function<void()>> underWay;
        std::vector<std::function<void()>> arrived;
    };

    End client, server;

    void Pass(double now) {
        for (constexpr double Frame = 1.0 / 60.0; time + Frame < now + 1e-6;) {
            time += Frame;
            if (!client.session) continue;
            client.Listen(time);
            server.Listen(time);
            client.Flush(time);
            server.Flush(time);
        }
    }
    // Breaks the connection. All messages in flight are lost, and so are messages that are sent before Mend is called.
    void Cut() {
        client.Cut();
        server.Cut();
    }
    void Mend() {
        client.Begin(time);
        server.Begin(time);
    }

private:
    double time = 0.0;
};

}  // namespace Gameplay
