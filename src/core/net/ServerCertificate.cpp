/*
 * Widens the set of certificates that OpenSSL accepts, by an environment variable for the whole
 * process and by a store entry for one SSL_CTX. The variable must be set before a context loads
 * OpenSSL's default locations, because it is looked up then.
 */
#include "core/net/ServerCertificate.h"

#include <openssl/pem.h>
#include <openssl/ssl.h>

#include <cstdlib>
#include <filesystem>
#include <memory>

#include "core/config/BuildSettings.h"

namespace Marrowvale {

void FindTrustedAuthorities() {
    if (std::getenv("SSL_CERT_FILE") || std::filesystem::exists(X509_get_default_cert_dir())) return;
    for (const char* file :
         {"/etc/ssl/certs/ca-certificates.crt", "/etc/pki/tls/certs/ca-bundle.crt", "/etc/ssl/ca-bundle.pem",
          "/etc/ssl/cert.pem", "/etc/pki/ca-trust/extracted/pem/tls-ca-bundle.pem"}) {
        if (std::filesystem::exists(file)) return void(setenv("SSL_CERT_FILE", file, 1));
    }
}

void TrustServerCertificate(SSL_CTX* context) {
    const auto& text = BuildSettings::Current().serverCertificate;
    if (!text) return;
    const std::unique_ptr<BIO, int (*)(BIO*)> bytes(BIO_new_mem_buf(text->data(), static_cast<int>(text->size())),
                                                    BIO_free);
    const std::unique_ptr<X509, void (*)(X509*)> certificate(PEM_read_bio_X509(bytes.get(), nullptr, nullptr, nullptr),
                                                             X509_free);
    // The store takes its own reference, so the unique_ptr can release this one. Text that can't
    // be read as a PEM certificate leaves the store unchanged.
    if (certificate) X509_STORE_add_cert(SSL_CTX_get_cert_store(context), certificate.get());
}

}  // namespace Marrowvale
