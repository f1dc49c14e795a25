#pragma once

#include <atomic>
#include <boost/asio/io_context.hpp>
#include <boost/asio/thread_pool.hpp>
#include <functional>
#include <string>

namespace Backend {

// Translates texts with a web service, which receives {"q", "source", "target"} and returns {"translatedText"}, like
// LibreTranslate.
class Translator {
public:
    // If the URL is empty, nothing is translated.
    Translator(boost::asio::io_context& io, std::string url) : io(io), url(std::move(url)) {}
    Translator(const Translator&) = delete;
    ~Translator();

    bool IsThere() const { return !url.empty(); }
    // Calls `translated` on the back-end's thread, with an empty string if the service has failed.
    void Translate(const std::string& text, const std::string& language, std::function<void(std::string)> translated);

private:
    std::string Ask(const std::string& text, const std::string& language) const;

    boost::asio::io_context& io;
    const std::string url;
    std::atomic<bool> isEnding = false;
    boost::asio::thread_pool callers{2};  // each call blocks a thread until its reply
};

}  // namespace Backend
