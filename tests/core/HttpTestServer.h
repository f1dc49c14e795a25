#pragma once

#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A web server for a single test, on a free port of this machine. The handler is called on the server's threads.
class HttpTestServer {
public:
    struct Request {
        std::string method, target, body;
        std::map<std::string, std::string> headers;  // names in lower case
    };
    struct Response {
        int status = 200;
        std::string body;
        std::map<std::string, std::string> headers = {};
        size_t cutAfter = std::string::npos;  // sends only this many bytes of the body, then closes the connection
        bool stalls = false;                  // keeps the connection open instead of closing it
    };
    using Handler = std::function<Response(const Request&)>;

    explicit HttpTestServer(Handler handler);
    HttpTestServer(const HttpTestServer&) = delete;
    ~HttpTestServer();

    std::string Url(const std::string& path = "/") const { return "http://127.0.0.1:" + std::to_string(port) + path; }
    // Returns all requests so far, in the order in which they arrived. Each one has the form "GET /path".
    std::vector<std::string> Requests();

    // Responds with the whole content, or with the part of it that the request asks for.
    static Response Serve(const Request& request, const std::string& content);

private:
    void Accept();
    void Answer(int connection);

    Handler handler;
    int listener;
    int port = 0;
    int ending[2];  // closing this pipe stops all threads
    std::thread acceptor;
    std::mutex mutex;
    std::vector<std::thread> answers;
    std::vector<std::string> requests;
};
