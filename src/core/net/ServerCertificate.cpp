#include "core/net/ServerCertificate.h"

#include <openssl/pem.h>
#include <openssl/ssl.h>

#include <memory>

#include "core/config/BuildSettings.h"

namespace Marrowvale {

void TrustServerCertificate(SSL_CTX* context) {
    const auto& text = BuildSettings::Current().serverCertificate;
    if (!text) return;
    const std::unique_ptr<BIO, int (*)(BIO*)> bytes(BIO_new_mem_buf(text->data(), static_cast<int>(text->size())),
                                                    BIO_free);
    const std::unique_ptr<X509, void (*)(X509*)> certificate(PEM_read_bio_X509(bytes.get(), nullptr, nullptr, nullptr),
                                                             X509_free);
    if (certificate) X509_STORE_add_cert(SSL_CTX_get_cert_store(context), certificate.get());
}

}  // namespace Marrowvale
