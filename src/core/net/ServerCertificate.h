#pragma once

#include <openssl/types.h>

namespace Marrowvale {

// Sets SSL_CERT_FILE if necessary, so that OpenSSL finds the certificate authorities that this system trusts. This is
// needed because Linux distributions keep them in different places.
void FindTrustedAuthorities();

// Makes TLS connections trust the certificate from the build settings, in addition to those that the system trusts.
void TrustServerCertificate(SSL_CTX* context);

}  // namespace Marrowvale
