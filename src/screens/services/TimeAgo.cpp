#include "screens/services/TimeAgo.h"

#include <algorithm>

#include "core/time/AppDateTime.h"
#include "model/text/MetagameUtil.h"

namespace Marrowvale {

std::string TimeAgo(const UIViewControllerFactory& screens, DateTime when) {
    const TimeSpan age = std::max(AppDateTime::UtcNow(screens.services.engine) - when, TimeSpan());
    return screens.Say("time_ago_label",
                       {Metagame::MetagameUtil::PrettyStringFromSeconds(age, screens.services.texts)});
}

}  // namespace Marrowvale
