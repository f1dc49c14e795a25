#pragma once

#include <openssl/types.h>

namespace Marrowvale {

// Makes OpenSSL find the certificate authorities that the system trusts, even if the program was built for another
// Linux distribution that keeps them in a different place. Sets SSL_CERT_FILE if necessary.
void FindTrustedAuthorities();

// Makes TLS connections trust the certificate from the build settings, in addition to those that the system trusts.
void TrustServerCertificate(SSL_CTX* context);

}  // namespace Marrowvale
