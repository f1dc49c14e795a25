#pragma once

#include <gtest/gtest.h>

#include <cstdlib>

#include "core/config/BuildSettings.h"
#include "platform/data/Files.h"
#include "tests/core/TemporaryFolder.h"

// A self-signed certificate for localhost.
struct TestCertificate {
    TestCertificate() {
        const std::string command =
            "openssl req -x509 -newkey rsa:2048 -nodes -subj /CN=localhost -addext "
            "subjectAltName=DNS:localhost -keyout " +
            key + " -out " + file + " 2>/dev/null";
        EXPECT_EQ(std::system(command.c_str()), 0);
    }
    // Makes new connections trust this certificate.
    void PutIntoSettings() const {
        auto settings = Marrowvale::BuildSettings::Current();
        settings.serverCertificate = Platform::ReadFile(file);
        Marrowvale::BuildSettings::SetCurrent(settings);
    }

    TemporaryFolder folder;
    const std::string file = folder / "certificate", key = folder / "key";
};
