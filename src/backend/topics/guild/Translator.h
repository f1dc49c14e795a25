#pragma once

#include <atomic>
#include <boost/asio/io_context.hpp>
#include <boost/asio/thread_pool.hpp>
#include <functional>
#include <string>

namespace Backend {

// Has texts translated by a web service, which takes {"q", "source", "target"} and answers {"translatedText"}, as
// LibreTranslate does.
class Translator {
public:
    // Without an address nobody translates.
    Translator(boost::asio::io_context& io, std::string url) : io(io), url(std::move(url)) {}
    Translator(const Translator&) = delete;
    ~Translator();

    bool IsThere() const { return !url.empty(); }
    // Calls back on the back-end's thread; without a text when the service has failed.
    void Translate(const std::string& text, const std::string& language, std::function<void(std::string)> translated);

private:
    std::string Ask(const std::string& text, const std::string& language) const;

    boost::asio::io_context& io;
    const std::string url;
    std::atomic<bool> isEnding = false;
    boost::asio::thread_pool callers{2};  // a call waits for its reply
};

}  // namespace Backend
