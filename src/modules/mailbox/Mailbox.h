#pragma once

#include <map>
#include <vector>

#include "core/device/Preferences.h"
#include "core/net/HttpClientUtil.h"
#include "core/util/OrderedMap.h"
#include "modules/mailbox/Mail.h"
#include "platform/loop/Event.h"

namespace Marrowvale {

// The mails that the mailbox service has sent to the player. Failed requests are repeated until the service responds.
// To remember which mails the player has read, the device stores the time of the latest one for each type of mail.
class Mailbox {
public:
    using Mails = std::vector<Mail>;
    using Parameters = Utils::OrderedMap<std::string, std::string>;

    // customParameters are added to each request. They replace default parameters with the same name.
    Mailbox(Platform::Engine& engine, std::string baseUrl, std::string mailboxPath, Parameters customParameters);
    Mailbox(const Mailbox&) = delete;
    ~Mailbox() { retry.Stop(); }

    // Fired when mails have been received.
    Platform::Event<const Mails&> OnMailUpdate;
    void LoadMails();
    const Mails& GetMails() const { return mails; }
    void ReadMails(const Mails& read);
    void MarkClaimed(const std::string& mailId);  // lasts only until mails are received again

    Parameters GetParams(const Parameters& others = {}) const;
    int32_t SecondsToRetry() const { return secondsToRetry; }

private:
    static constexpr int32_t DefaultRetryWait = 1;

    void HandleMailJson(const std::string& json);
    void OnFailure(const HttpResponse& response);
    // Returns the time of the latest mail that the player has read, for each type of mail in `list`.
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
