#pragma once

#include <poll.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <sys/wait.h>

#include <csignal>

#include "backend/BackendServer.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

// Runs a back-end in a separate process, so that a test can freeze the back-end or fill its disk. Create this object
// before the test starts any threads, because the constructor forks.
class BackendProcess {
public:
    using object = boost::json::object;

    BackendProcess(const Backend::BackendSettings& settings, const Cluster::JoinCluster& join) {
        int ends[2];
        if (socketpair(AF_UNIX, SOCK_SEQPACKET, 0, ends) != 0) throw std::runtime_error("cannot create a socket pair");
        id = fork();
        line = ends[id == 0];
        close(ends[id != 0]);
        if (id == 0) {
            Serve(settings, join);
            _exit(0);
        }
        ports = Receive();
    }
    BackendProcess(const BackendProcess&) = delete;
    ~BackendProcess() {
        kill(id, SIGKILL);
        waitpid(id, nullptr, 0);
        close(line);
    }

    uint16_t HttpPort() const { return Utils::Get<uint16_t>(ports, "http"); }
    uint16_t ConnectorPort() const { return Utils::Get<uint16_t>(ports, "connector"); }

    void Freeze() { kill(id, SIGSTOP); }
    void Thaw() { kill(id, SIGCONT); }
    // Called repeatedly while the test waits for an answer from the back-end. Must keep the match server running,
    // because the back-end may need it to create a match.
    std::function<void()> meanwhile = [] {};

    // Simulates a full disk: all writes to files fail.
    void FillDisk() { LimitFiles(0); }
    void FreeDisk() { LimitFiles(RLIM_INFINITY); }

    // Creates a match between two bots or between two new players. Returns the back-end's answer, plus the players'
    // access tokens as "tokens" and their public ids as "ids".
    object CreateMatch(bool ofBots) { return Ask({{"create", ofBots}}); }
    object FindMatch(const std::string& matchId) { return Ask({{"find", matchId}}); }

private:
    static constexpr size_t LongestLine = 64 * 1024;

    object Ask(const object& request) {
        Send(request);
        return Receive();
    }
    void Send(const object& message) {
        const std::string text = Platform::Json::Write(message);
        send(line, text.data(), text.size(), MSG_NOSIGNAL);
    }
    object Receive() {
        std::string text(LongestLine, ' ');
        for (pollfd answer{line, POLLIN, 0}; poll(&answer, 1, 1) == 0;) meanwhile();
        const ssize_t size = recv(line, text.data(), text.size(), 0);
        if (size <= 0) throw std::runtime_error("the back-end process has ended");
        text.resize(static_cast<size_t>(size));
        return Platform::Json::Parse(text).as_object();
    }
    void LimitFiles(rlim_t size) {
        const rlimit limit{size, RLIM_INFINITY};
        prlimit(id, RLIMIT_FSIZE, &limit, nullptr);
    }

    void Serve(const Backend::BackendSettings& settings, const Cluster::JoinCluster& join) try {
        std::signal(SIGXFSZ, SIG_IGN);  // so that a write beyond the limit fails instead of killing the process
        const rlimit usualFiles{1024, 1024};
        setrlimit(RLIMIT_NOFILE, &usualFiles);
        Backend::BackendServer backend(settings, join);
        Send({{"http", backend.HttpPort()}, {"connector", backend.ConnectorPort()}});
        while (true) {
            const object request = Receive();
            Send(request.contains("find") ? Find(backend, Utils::Get<std::string>(request, "find"))
                                          : Create(backend, Utils::Get<bool>(request, "create")));
        }
    } catch (const std::exception&) {  // the test has closed the connection
    }
    static object Create(Backend::BackendServer& backend, bool ofBots) {
        using Backend::Contestant;
        Contestant players[] = {Contestant::Bot("a", "Ann", "easy"), Contestant::Bot("b", "Bob", "hard")};
        if (!ofBots) {
            for (Contestant& player : players) {
                auto [account, token] = backend.CreatePlayer();
                player = {.player = std::move(account), .accessToken = std::move(token), .botSkill = ""};
            }
        }
        object match = backend.CreateMatch(players[0], players[1]).get();
        match["tokens"] = {players[0].accessToken, players[1].accessToken};
        match["ids"] = {players[0].player.publicId, players[1].player.publicId};
        return match;
    }
    static object Find(Backend::BackendServer& backend, const std::string& matchId) {
        const auto match = backend.FindMatch(matchId);
        if (!match) return {};
        return {{"hasEnded", match->state == Backend::MatchRecord::State::Ended}, {"winner", match->winnerId}};
    }

    pid_t id = 0;
    int line = 0;
    object ports;
};
