#include "backend/connector/Certificate.h"

#include <boost/asio/buffer.hpp>

#include "core/logging/Logger.h"
#include "platform/data/Files.h"

namespace Backend {

namespace ssl = boost::asio::ssl;

Certificate::Certificate(std::filesystem::path chain, std::filesystem::path privateKey)
    : chain(std::move(chain)), privateKey(std::move(privateKey)), latest(Read()), context(ContextOf(latest)) {}

Certificate::Files Certificate::Read() const { return {Platform::ReadFile(chain), Platform::ReadFile(privateKey)}; }

ssl::context Certificate::ContextOf(const Files& files) const {
    ssl::context made(ssl::context::tls_server);
    boost::system::error_code error;
    made.use_certificate_chain(boost::asio::buffer(files.chain), error);
    if (error) throw Platform::DataError(chain.string() + ": this is not a valid certificate: " + error.message());
    made.use_private_key(boost::asio::buffer(files.privateKey), ssl::context::pem, error);
    // Check whether the key belongs to the certificate, because use_private_key reports no error if the two have
    // different types.
    if (error || SSL_CTX_check_private_key(made.native_handle()) != 1)
        throw Platform::DataError(privateKey.string() + ": this key does not belong to " + chain.string());
    return made;
}

ssl::context& Certificate::Current() {
    try {
        Files files = Read();
        if (files == latest) return context;
        latest = std::move(files);
        context = ContextOf(latest);
        fault.clear();
        Logger::LogInfo("New connections use the new certificate in {File}", chain.string());
    } catch (const Platform::DataError& error) {
        if (std::exchange(fault, error.what()) != error.what())
            Logger::LogWarning(error, "The new certificate cannot be used yet, so the former one stays in use");
    }
    return context;
}

}  // namespace Backend
