#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <thread>

#include "core/net/HttpClientUtil.h"
#include "platform/data/Files.h"
#include "platform/loop/Engine.h"
#include "tests/core/HttpTestServer.h"
#include "tests/core/PassUntil.h"
#include "tests/core/TestCertificate.h"
#include "tests/core/TestSettings.h"

using namespace Marrowvale;
using namespace Utils;
using testing::HasSubstr;

namespace {

class HttpTest : public testing::Test {
protected:
    // Runs frames until the condition is true. Returns false if that takes too long.
    template <class Condition>
    bool Until(Condition condition) {
        return PassUntil(engine, condition);
    }
    HttpResponse Get(const std::string& url, const std::filesystem::path& file) {
        HttpRequest request(url);
        request.file = file;
        Platform::Task<HttpResponse> task = Fetch(engine, std::move(request));
        task.Start();
        EXPECT_TRUE(Until([&] { return task.IsDone(); }));
        return task.Result();
    }

    Platform::Engine engine;
    Platform::CoroutineUtil coroutines{engine, "routines"};
    TemporaryFolder folder;
};

TEST_F(HttpTest, SendsARequestAndReportsItsOutcome) {
    HttpTestServer server([](const HttpTestServer::Request& request) -> HttpTestServer::Response {
        if (request.target == "/missing") return {404, "not here"};
        if (request.target == "/short") return {200, "cut short", {}, 3};
        std::string text = request.method + " " + request.body;
        for (const char* name : {"host", "authorization", "content-type", "x-own"}) {
            if (const auto header = request.headers.find(name); header != request.headers.end())
                text += "|" + header->second;
        }
        return {200, text};
    });
    HttpClientUtil client(engine, coroutines);
    std::vector<std::string> outcomes;
    const auto note = [&](bool success, const HttpResponse& response) {
        outcomes.push_back(std::to_string(success) + " " + std::to_string(response.status) + " " + response.body);
    };
    const auto send = [&](HttpRequestHandler request) {
        request.Callback = note;
        client.Request(std::move(request));
        EXPECT_TRUE(Until([&] { return client.Count() == 0; }));
        return std::exchange(outcomes, {}).at(0);
    };
    const std::string host = server.Url("").substr(7);
    EXPECT_EQ(send({.Uri = server.Url()}), "1 200 GET |" + host);
    EXPECT_EQ(send({.Uri = server.Url(), .RequestMethod = HttpRequestMethod::POST, .Data = "{}", .User = "u"}),
              "1 200 POST {}|" + host + "|application/json;charset=UTF-8");
    EXPECT_EQ(send({.Uri = server.Url(),
                    .RequestMethod = HttpRequestMethod::PUT,
                    .Data = "body",
                    .RequestHeaders = {{"HOST", "evil"}, {"X-Own", "1"}},
                    .User = "user",
                    .Password = "pass"}),
              "1 200 PUT body|" + host + "|Basic dXNlcjpwYXNz|1");
    EXPECT_EQ(send({.Uri = server.Url(),
                    .RequestMethod = HttpRequestMethod::POST,
                    .Data = "a=b",
                    .RequestHeaders = {{"content-type", "text/plain"}}}),
              "1 200 POST a=b|" + host + "|text/plain");
    EXPECT_EQ(send({.Uri = server.Url("/missing")}), "0 404 not here");
    EXPECT_EQ(send({.Uri = server.Url("/short")}).substr(0, 5), "0 200");
    EXPECT_EQ(send({.Uri = "http://127.0.0.1:1/"}), "0 0 ");
    EXPECT_THROW(client.Request({.Uri = "no address"}), std::invalid_argument);
}

TEST_F(HttpTest, CancelledRequestsAreNeverReported) {
    HttpTestServer server([](const auto&) -> HttpTestServer::Response { return {200, "slow", {}, 1, true}; });
    HttpClientUtil client(engine, coroutines);
    bool timedOut = false;
    const auto never = [](bool, const HttpResponse&) { FAIL(); };
    EXPECT_EQ(client.Request({.Uri = server.Url("/a"), .Callback = never}), 1);
    EXPECT_EQ(client.Request({.Uri = server.Url("/b"), .Callback = never}), 2);
    EXPECT_TRUE(Until([&] { return server.Requests().size() == 2; }));
    client.CancelRequest(1);
    client.CancelRequest(1);
    EXPECT_EQ(client.Count(), 1);
    client.Request(
        {.Uri = server.Url("/c"), .Callback = [&](bool success, const auto&) { timedOut = !success; }, .Timeout = 1});
    EXPECT_TRUE(Until([&] { return timedOut; }));
    EXPECT_EQ(client.Count(), 1);
}

TEST_F(HttpTest, SilentServerCausesATimeout) {
    HttpTestServer server([](const auto&) -> HttpTestServer::Response { return {200, "slow", {}, 1, true}; });
    HttpRequest request(server.Url());
    request.patience = 1;
    Platform::Task<HttpResponse> task = Fetch(engine, std::move(request));
    task.Start();
    ASSERT_TRUE(Until([&] { return task.IsDone(); }));
    EXPECT_EQ(task.Result().end, HttpResponse::End::NoResponse);
}

TEST_F(HttpTest, BuildsUrls) {
    const HttpClientUtil::QueryParameters some{{"a b", "c&d"}, {"empty", ""}, {"a b", "ü"}}, none{{"x", ""}};
    EXPECT_EQ(HttpClientUtil::GetUri("http://h/p//"), "http://h/p");
    EXPECT_EQ(HttpClientUtil::GetUri("http://h//", "/a/b/"), "http://h/a/b");
    EXPECT_EQ(HttpClientUtil::GetUri("http://h", "a", &some), "http://h/a?a%20b=c%26d&a%20b=%C3%BC");
    EXPECT_EQ(HttpClientUtil::GetUri("http://h", "a", &none), "http://h/a?");
    EXPECT_THROW(HttpClientUtil::GetUri("http://"), std::invalid_argument);
}

TEST_F(HttpTest, InterruptedDownloadIsResumed) {
    std::string content;
    for (int i = 0; i < 100000; ++i) content += std::to_string(i) + ",";
    bool cuts = true;
    HttpTestServer server([&](const HttpTestServer::Request& request) {
        if (request.target == "/whole") return HttpTestServer::Response{200, content};
        auto response = HttpTestServer::Serve(request, content);
        if (std::exchange(cuts, false)) response.cutAfter = 1000;
        return response;
    });
    const auto file = folder / "download";
    const auto progress = std::make_shared<HttpProgress>();
    EXPECT_EQ(Get(server.Url(), file).end, HttpResponse::End::NoResponse);
    EXPECT_EQ(Platform::ReadFile(file), content.substr(0, 1000));

    HttpRequest request(server.Url());
    request.file = file;
    Platform::Task<HttpResponse> rest = Fetch(engine, request, progress);
    rest.Start();
    EXPECT_TRUE(Until([&] { return rest.IsDone(); }));
    EXPECT_EQ(rest.Result().status, 206);
    EXPECT_EQ(Platform::ReadFile(file), content);
    EXPECT_EQ(progress->received, static_cast<int64_t>(content.size()));
    EXPECT_EQ(progress->total, static_cast<int64_t>(content.size()));

    // A server that doesn't support range requests sends the whole file again, which must replace the old content. An
    // error must not change the file.
    EXPECT_EQ(Get(server.Url("/whole"), file).status, 200);
    EXPECT_EQ(Platform::ReadFile(file), content);
    EXPECT_EQ(Get(server.Url(), file).status, 416);
    EXPECT_EQ(Platform::ReadFile(file), content);
    EXPECT_THAT(Get(server.Url(), folder / "no" / "folder").error, HasSubstr("No such file"));
}

TEST_F(HttpTest, EngineCanBeDestroyedDuringARequest) {
    HttpTestServer server([](const auto&) -> HttpTestServer::Response { return {200, "slow", {}, 1, true}; });
    auto short_lived = std::make_unique<Platform::Engine>();
    auto task = Fetch(*short_lived, HttpRequest(server.Url()));
    task.Start();
    EXPECT_TRUE(Until([&] { return server.Requests().size() == 1; }));
    short_lived.reset();
    EXPECT_FALSE(task.IsDone());
}

TEST_F(HttpTest, TrustsTheCertificateInTheSettings) {
    namespace ssl = boost::asio::ssl;
    using boost::asio::ip::tcp;
    const TestCertificate certificate;
    ssl::context context(ssl::context::tls_server);
    context.use_certificate_chain_file(certificate.file);
    context.use_private_key_file(certificate.key, ssl::context::pem);
    boost::asio::io_context io;
    tcp::acceptor acceptor(io, {boost::asio::ip::address_v4::loopback(), 0});
    const auto get = [&] {
        std::thread server([&] {
            ssl::stream<tcp::socket> line(acceptor.accept(), context);
            boost::system::error_code refused;
            line.handshake(ssl::stream_base::server, refused);
            if (refused) return;
            std::string request;
            boost::asio::read_until(line, boost::asio::dynamic_buffer(request), "\r\n\r\n", refused);
            boost::asio::write(line, boost::asio::buffer("HTTP/1.1 204 OK\r\n\r\n", 19), refused);
        });
        const auto port = std::to_string(acceptor.local_endpoint().port());
        const HttpResponse response = Get("https://localhost:" + port, {});
        server.join();
        return response.status;
    };
    UseTestSettings();
    EXPECT_EQ(get(), 0);
    certificate.PutIntoSettings();
    EXPECT_EQ(get(), 204);
}

}  // namespace
