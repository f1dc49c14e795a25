#pragma once

#include <boost/asio/ssl/context.hpp>
#include <filesystem>
#include <string>

namespace Backend {

// The TLS certificate that the players' games check when they connect, and its private key. The certificate expires
// after some months. The server's owner then replaces both files, and this class loads them.
class Certificate {
public:
    // Throws a DataError that names the files if the key doesn't belong to the certificate.
    Certificate(std::filesystem::path chain, std::filesystem::path privateKey);

    // Returns the TLS context for the next connection, with the current content of the files. If only one of the files
    // has been replaced so far, still uses the former certificate and key.
    boost::asio::ssl::context& Current();

private:
    struct Files {
        std::string chain, privateKey;

        friend bool operator==(const Files&, const Files&) = default;
    };
    Files Read() const;
    boost::asio::ssl::context ContextOf(const Files& files) const;

    const std::filesystem::path chain, privateKey;
    Files latest;       // as last read, even if they were invalid
    std::string fault;  // the last error that was logged
    boost::asio::ssl::context context;
};

}  // namespace Backend
