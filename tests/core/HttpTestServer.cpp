#include "tests/core/HttpTestServer.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <sstream>

HttpTestServer::HttpTestServer(Handler handler) : handler(std::move(handler)) {
    listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t length = sizeof address;
    if (bind(listener, reinterpret_cast<sockaddr*>(&address), length) != 0 || listen(listener, 16) != 0 ||
        pipe(ending) != 0) {
        throw std::runtime_error("the test's web server cannot start");
    }
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &length);
    port = ntohs(address.sin_port);
    acceptor = std::thread([this] { Accept(); });
}

HttpTestServer::~HttpTestServer() {
    close(ending[1]);
    acceptor.join();
    for (std::thread& answer : answers) answer.join();
    close(ending[0]);
    close(listener);
}

void HttpTestServer::Accept() {
    pollfd waiting[] = {{listener, POLLIN, 0}, {ending[0], POLLIN, 0}};
    while (poll(waiting, 2, -1) >= 0 && !waiting[1].revents) {
        const int connection = accept(listener, nullptr, nullptr);
        if (connection >= 0) answers.emplace_back([this, connection] { Answer(connection); });
    }
}

void HttpTestServer::Answer(int connection) {
    std::string text;
    Request request;
    size_t missing = std::string::npos;  // bytes of the body that haven't arrived yet
    char buffer[65536];
    pollfd waiting[] = {{connection, POLLIN, 0}, {ending[0], POLLIN, 0}};
    while (missing > 0 && poll(waiting, 2, -1) >= 0 && !waiting[1].revents) {
        const ssize_t count = recv(connection, buffer, sizeof buffer, 0);
        if (count <= 0) break;
        text.append(buffer, static_cast<size_t>(count));
        const size_t end = text.find("\r\n\r\n");
        if (end == text.npos) continue;
        std::istringstream lines(text.substr(0, end));
        std::string line;
        lines >> request.method >> request.target;
        std::getline(lines, line);
        while (std::getline(lines, line)) {
            const size_t colon = line.find(": ");
            std::string name = line.substr(0, colon);
            std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
            request.headers[name] = line.substr(colon + 2, line.find('\r') - colon - 2);
        }
        request.body = text.substr(end + 4);
        const auto length = request.headers.find("content-length");
        missing = (length == request.headers.end() ? 0 : std::stoul(length->second)) - request.body.size();
    }
    if (missing == 0) {
        {
            const std::lock_guard lock(mutex);
            requests.push_back(request.method + " " + request.target);
        }
        const Response response = handler(request);
        std::string answer = "HTTP/1.1 " + std::to_string(response.status) + " Status\r\nConnection: close\r\n";
        for (const auto& [name, value] : response.headers) answer += name + ": " + value + "\r\n";
        answer += "Content-Length: " + std::to_string(response.body.size()) + "\r\n\r\n";
        if (request.method != "HEAD") answer += response.body.substr(0, response.cutAfter);
        for (size_t sent = 0; sent < answer.size();) {
            const ssize_t count = send(connection, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
            if (count <= 0) break;
            sent += static_cast<size_t>(count);
        }
        if (response.stalls) poll(&waiting[1], 1, -1);
    }
    close(connection);
}

std::vector<std::string> HttpTestServer::Requests() {
    const std::lock_guard lock(mutex);
    return requests;
}

HttpTestServer::Response HttpTestServer::Serve(const Request& request, const std::string& content) {
    const auto range = request.headers.find("range");
    if (range == request.headers.end()) return {200, content};
    const size_t begin = std::stoul(range->second.substr(6));
    if (begin >= content.size()) return {416, ""};
    const std::string bounds = std::to_string(begin) + "-" + std::to_string(content.size() - 1);
    return {206, content.substr(begin), {{"Content-Range", "bytes " + bounds + "/" + std::to_string(content.size())}}};
}
