#pragma once

#include <string>

#include "core/device/DeviceProfile.h"

namespace Utils::MailUtil {

// The link that opens a mail to the support, which tells what it has to know of this device. The texts are the
// localised "settings_cs_label" and "settings_cs_fill_in_label".
std::string SupportMailLink(const Platform::Application& application, const Marrowvale::DeviceProfile& device,
                            const std::string& label, const std::string& fillIn, const std::string& userId);

}  // namespace Utils::MailUtil
