#pragma once

#include <openssl/types.h>

namespace Marrowvale {

// Has this process find the authorities that the system trusts, also where it was built for another maker's, which
// keeps them elsewhere.
void FindTrustedAuthorities();

// Has connections over TLS trust the certificate that the settings bring, besides those that the system trusts.
void TrustServerCertificate(SSL_CTX* context);

}  // namespace Marrowvale
