#pragma once

#include <openssl/types.h>

namespace Marrowvale {

// Has connections over TLS trust the certificate that the settings bring, besides those that the system trusts.
void TrustServerCertificate(SSL_CTX* context);

}  // namespace Marrowvale
