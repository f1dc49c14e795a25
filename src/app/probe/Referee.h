#pragma once

#include <boost/asio/io_context.hpp>
#include <thread>

#include "cluster/ICluster.h"
#include "server/tennis-protos/create_match.pb.h"

namespace App {

// Replaces the match servers in tests where matches don't have to be played. Ends each match at once, and always lets
// the first team win.
class Referee {
public:
    static constexpr const char* Id = "referee";

    explicit Referee(const Cluster::JoinCluster& join);
    Referee(const Referee&) = delete;
    ~Referee();

private:
    void End(const protos::CreateMatchArg& match, const std::string& route);

    const std::shared_ptr<Cluster::Remotes> remotes = Cluster::Remotes::Create();
    std::unique_ptr<Cluster::ICluster> cluster;
    boost::asio::io_context io;
    std::thread thread;
};

}  // namespace App
