#pragma once

#include <fcntl.h>
#include <netinet/in.h>
#include <signal.h>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <optional>
#include <string>
#include <system_error>
#include <thread>
#include <vector>

#include "cluster/ClusterSettings.h"
#include "tests/core/OwnPort.h"
#include "tests/core/TemporaryFolder.h"

// A child process that is killed when this object is destroyed.
class ChildProcess {
public:
    explicit ChildProcess(std::vector<std::string> arguments) {
        std::vector<char*> pointers;
        for (std::string& argument : arguments) pointers.push_back(argument.data());
        pointers.push_back(nullptr);
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        for (const int output : {1, 2}) posix_spawn_file_actions_addopen(&actions, output, "/dev/null", O_WRONLY, 0);
        const int error = posix_spawnp(&id, pointers[0], &actions, nullptr, pointers.data(), environ);
        posix_spawn_file_actions_destroy(&actions);
        if (error != 0) throw std::system_error(error, std::generic_category(), arguments[0]);
    }
    ChildProcess(const ChildProcess&) = delete;
    ~ChildProcess() {
        kill(id, SIGKILL);
        waitpid(id, nullptr, 0);
    }

private:
    pid_t id = 0;
};

// Runs a NATS server and an etcd server on free ports of this machine.
class ClusterServers {
public:
    ClusterServers() {
        StartNats();
        WaitFor(etcdPort.number);
    }

    // Starts the NATS server, always on the same port.
    void StartNats() {
        nats.emplace(std::vector<std::string>{"nats-server", "-a", "127.0.0.1", "-p", std::to_string(natsPort.number)});
        WaitFor(natsPort.number);
    }
    void KillNats() { nats.reset(); }

    Cluster::DiscoverySettings Discovery() const {
        Cluster::DiscoverySettings settings;
        settings.endpoints = etcdPort.Url();
        return settings;
    }
    Cluster::NatsSettings Nats() const {
        Cluster::NatsSettings settings;
        settings.endpoint = natsPort.Url();
        return settings;
    }

private:
    static bool Answers(int port) {
        const int handle = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        address.sin_port = htons(static_cast<uint16_t>(port));
        const bool answers = connect(handle, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0;
        close(handle);
        return answers;
    }
    static void WaitFor(int port) {
        for (int attempt = 0; attempt < 6000 && !Answers(port); ++attempt) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
    }

    TemporaryFolder folder;
    OwnPort natsPort, etcdPort, peerPort;
    std::optional<ChildProcess> nats;
    ChildProcess etcd{{"etcd", "--data-dir", (folder / "etcd").string(), "--listen-client-urls", etcdPort.Url(),
                       "--advertise-client-urls", etcdPort.Url(), "--listen-peer-urls", peerPort.Url(),
                       "--initial-advertise-peer-urls", peerPort.Url(), "--initial-cluster",
                       "default=" + peerPort.Url()}};
};
