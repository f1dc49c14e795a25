#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <boost/json/object.hpp>
#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>

namespace App {

// A connection to the back-end's connector: a line of JSON for each request, reply and push. Everything happens within Update.
class LineConnection {
public:
    using Reply = std::function<void(const std::string& code, const std::string& message, const boost::json::object& payload)>;
    using Push = std::function<void(const boost::json::object& body)>;

    LineConnection(const std::string& address, uint16_t port) : address(address), port(port) {}
    LineConnection(const LineConnection&) = delete;

    // Also once more, after it was lost; what was asked before is not answered then. Throws a boost::system::system_error when
    // nobody is there.
    void Connect();

    void Request(const std::string& route, boost::json::object body, Reply reply);
    // One for each route. An empty one ends it.
    void Subscribe(const std::string& route, Push push) { pushes[route] = std::move(push); }
    void Update();
    bool IsConnected() const { return isConnected; }

private:
    void Read();
    void Write();
    void Take(const std::string& line);

    const std::string address;
    const uint16_t port;
    boost::asio::io_context io;
    std::optional<boost::asio::ip::tcp::socket> socket;
    std::string received;
    std::deque<std::string> lines;
    std::deque<std::string> arrived;  // handled outside the socket's own callbacks
    std::map<int64_t, Reply> replies;
    std::map<std::string, Push> pushes;
    int64_t counter = 0;
    bool isConnected = false;
};

}  // namespace App
