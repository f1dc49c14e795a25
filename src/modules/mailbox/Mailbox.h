#pragma once

#include <map>
#include <vector>

#include "core/device/Preferences.h"
#include "core/net/HttpClientUtil.h"
#include "core/util/OrderedMap.h"
#include "modules/mailbox/Mail.h"
#include "platform/loop/Event.h"

namespace Marrowvale {

// The player's mails, as the mailbox service last told them. It is asked again and again until it answers. Which mails
// have been read the device remembers, by the latest one of each type.
class Mailbox {
public:
    using Mails = std::vector<Mail>;
    using Parameters = Utils::OrderedMap<std::string, std::string>;

    // Own parameters take the place of those that every request has.
    Mailbox(Platform::Engine& engine, std::string baseUrl, std::string mailboxPath, Parameters customParameters);
    Mailbox(const Mailbox&) = delete;
    ~Mailbox() { retry.Stop(); }

    // Only while somebody listens.
    Platform::Event<const Mails&> OnMailUpdate;
    void LoadMails();
    const Mails& GetMails() const { return mails; }
    void ReadMails(const Mails& read);
    void MarkClaimed(const std::string& mailId);  // until the service tells it

    Parameters GetParams(const Parameters& others = {}) const;
    int32_t SecondsToRetry() const { return secondsToRetry; }

private:
    static constexpr int32_t DefaultRetryWait = 1;

    void HandleMailJson(const std::string& json);
    void OnFailure(const HttpResponse& response);
    // By type, of all that the list has.
    std::map<std::string, int64_t> GetSavedEpochsForList(const Mails& list) const;

    Platform::Engine& engine;
    const std::string baseUrl, mailboxPath;
    const Parameters customParameters;
    Platform::CoroutineUtil coroutines;
    Utils::HttpClientUtil http;
    Platform::RoutineHandle retry;
    int32_t secondsToRetry = DefaultRetryWait;
    bool isLoading = false;
    Mails mails;
};

}  // namespace Marrowvale
