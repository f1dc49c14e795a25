#pragma once

#include <string>

#include "core/device/DeviceProfile.h"

namespace Utils::MailUtil {

// Returns a link that opens an email to the support team. The email contains details about the device. For label and
// fillIn, pass the localised texts "settings_cs_label" and "settings_cs_fill_in_label".
std::string SupportMailLink(const Platform::Application& application, const Marrowvale::DeviceProfile& device,
                            const std::string& label, const std::string& fillIn, const std::string& userId);

}  // namespace Utils::MailUtil
