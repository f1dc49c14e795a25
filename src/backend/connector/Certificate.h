#pragma once

#include <boost/asio/ssl/context.hpp>
#include <filesystem>
#include <string>

namespace Backend {

// What players' games check before they come in, with its key. It ends after some months, and whoever runs the back-end
// renews it in the same files.
class Certificate {
public:
    // Throws a DataError that names the files when they are no pair.
    Certificate(std::filesystem::path chain, std::filesystem::path privateKey);

    // For the next connection: what the files hold by then. Until they are a pair again, as the key may come a moment
    // later, the former one serves.
    boost::asio::ssl::context& Current();

private:
    struct Files {
        std::string chain, privateKey;

        friend bool operator==(const Files&, const Files&) = default;
    };
    Files Read() const;
    boost::asio::ssl::context ContextOf(const Files& files) const;

    const std::filesystem::path chain, privateKey;
    Files latest;       // whether they serve or not
    std::string fault;  // that has been told
    boost::asio::ssl::context context;
};

}  // namespace Backend
