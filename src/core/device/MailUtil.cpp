#include "core/device/MailUtil.h"

#include "core/config/BuildSettings.h"
#include "core/net/HttpClientUtil.h"

namespace Utils {

std::string MailUtil::SupportMailLink(const Platform::Application& application, const Marrowvale::DeviceProfile& device,
                                      const std::string& label, const std::string& fillIn, const std::string& userId) {
    const std::string subject = "[" + application.productName + "] " + label;
    const std::string body = fillIn + "\r\n\r\n\r\n\r\n\r\n\r\n\r\nSystem Info:\r\n\r\n" +  //
                             "Ver: " + application.version +                                //
                             "\r\nOS: " + device.PlatformName +                             //
                             "\r\nDevice: " + device.Model + " (" + device.Name + ")" +     //
                             "\r\nLanguage: " + device.SystemLanguage +                     //
                             "\r\nUserID: " + userId + "\r\n\r\n";
    return "mailto:" + Marrowvale::BuildSettings::Current().supportAddress + "?subject=" + EscapeUriData(subject) +
           "&body=" + EscapeUriData(body);
}

}  // namespace Utils
