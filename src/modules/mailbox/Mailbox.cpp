/*
 * Loads the player's mails over HTTP and keeps the valid ones in memory. A successful response
 * replaces the whole list and fires OnMailUpdate, while a failed request schedules the next
 * attempt. Whether a mail is new isn't stored for each mail: it follows from comparing its release
 * time with one saved time for its type. Loading and reading both use these saved times, so the
 * flags survive a restart.
 */
#include "modules/mailbox/Mailbox.h"

#include <algorithm>

#include "core/config/BuildInfo.h"
#include "core/config/Defines.h"
#include "core/device/PlayerProfile.h"
#include "core/device/Region.h"
#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "core/tasks/MainThreadDispatcher.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"
#include "platform/data/ParseNumber.h"

namespace Marrowvale {

namespace {

// The saved times are found only under this exact key. If it changes, mails that were already read
// become new again.
std::string KeyOf(const std::string& type) { return "Marrowvale.Mailbox.lastSeen." + type; }

}  // namespace

Mailbox::Mailbox(Platform::Engine& engine, std::string baseUrl, std::string mailboxPath, Parameters customParameters)
    : engine(engine),
      baseUrl(std::move(baseUrl)),
      mailboxPath(std::move(mailboxPath)),
      customParameters(std::move(customParameters)),
      coroutines(engine, "Mailbox"),
      http(engine, coroutines) {}

Mailbox::Parameters Mailbox::GetParams(const Parameters& others) const {
    const Region& region = *Region::Instance(engine);
    Parameters parameters;
    parameters["game"] = mailboxPath;
    parameters["player"] = ServiceOf<PlayerProfile>(engine).PlayerId();
    parameters["platform"] = Defines::platform;
    parameters["region"] = region.Id();
    parameters["language"] = region.Locale();
    parameters["build_number"] = BuildInfo::Instance(engine)->BuildNumber();
    // Later entries win: customParameters replace the defaults, and the caller's parameters
    // replace both.
    for (const Parameters* more : {&customParameters, &others}) {
        for (const auto& [name, value] : *more) parameters[name] = value;
    }
    return parameters;
}

void Mailbox::LoadMails() {
    // Only one request runs at a time. A call during a request just resets the wait, so that a
    // failure of this request is followed by a quick retry.
    if (isLoading) {
        secondsToRetry = DefaultRetryWait;
        return;
    }
    isLoading = true;
    // A retry may still be waiting if the caller was faster. Without this, it would later send an
    // additional request.
    retry.Stop();
    Utils::HttpClientUtil::QueryParameters query;
    for (const auto& [name, value] : GetParams()) query.emplace_back(name, value);
    http.Request({.Uri = Utils::HttpClientUtil::GetUri(baseUrl, "public/news", &query),
                  .Callback = [this](bool success, const HttpResponse& response) {
                      isLoading = false;
                      if (!success) return OnFailure(response);
                      secondsToRetry = DefaultRetryWait;
                      HandleMailJson(response.body);
                  }});
}

void Mailbox::OnFailure(const HttpResponse& response) {
    ReportError("[LoadMails] GetHttp " + baseUrl + ", error: " + response.error);
    // The current wait is used before it is doubled, so failures in a row wait 1, 2, 4 and then 8
    // seconds. A success resets it to 1.
    retry = MainThreadDispatcher::DispatchAfter(engine, static_cast<float>(secondsToRetry), [this] { LoadMails(); });
    // Wait twice as long after each failure. The maximum of 2^20 seconds prevents an overflow.
    secondsToRetry = std::min(secondsToRetry * 2, 1 << 20);
}

void Mailbox::HandleMailJson(const std::string& json) {
    Mails received;
    try {
        received = Utils::Convert<Mails>(Platform::Json::Parse(json));
    } catch (const Platform::DataError& error) {
        Logger::LogError(error, "[MarrowvaleMailbox] Failed to deserialize mail JSON from {mailJson}", json);
        // Unreadable JSON leaves the previous mails in place. It fires no event and schedules no
        // retry.
        return;
    }
    const auto seen = GetSavedEpochsForList(received);
    mails.clear();
    for (Mail& mail : received) {
        if (!mail.IsValid()) continue;
        // at() finds an entry for each valid mail, because valid mails have a type and `seen`
        // covers every type in the list that isn't empty. With a saved time of 100, a mail from
        // 100 is read and one from 101 is new.
        mail.isNew = seen.at(mail.type) < mail.releaseEpoch;
        mails.push_back(std::move(mail));
    }
    OnMailUpdate(mails);
}

std::map<std::string, int64_t> Mailbox::GetSavedEpochsForList(const Mails& list) const {
    const Preferences& preferences = Preferences::Of(engine);
    std::map<std::string, int64_t> epochs;
    for (const Mail& mail : list) {
        if (mail.type.empty() || epochs.contains(mail.type)) continue;
        const auto saved = Platform::ParseNumber<int64_t>(preferences.GetString(KeyOf(mail.type)));
        // If the saved text isn't a number, 0 makes all mails with a positive release time new.
        epochs[mail.type] = saved.value_or(0);
    }
    return epochs;
}

void Mailbox::MarkClaimed(const std::string& mailId) {
    const auto mail = std::ranges::find(mails, mailId, &Mail::id);
    if (mail != mails.end()) mail->claimed = true;
}

void Mailbox::ReadMails(const Mails& read) {
    auto seen = GetSavedEpochsForList(read);
    for (const Mail& mail : read) {
        // Starting from the saved time, the maximum never moves backwards. With 100 saved, reading
        // mails from 80 and 120 stores 120.
        if (mail.IsValid()) seen[mail.type] = std::max(seen[mail.type], mail.releaseEpoch);
    }
    // Other mails of the same type that aren't newer than the mark also become read, even if they
    // weren't in `read`. Types without a mark keep their flags.
    for (Mail& mail : mails) {
        if (const auto mark = seen.find(mail.type); mark != seen.end()) mail.isNew = mark->second < mail.releaseEpoch;
    }
    Preferences& preferences = Preferences::Of(engine);
    for (const auto& [type, epoch] : seen) preferences.SetString(KeyOf(type), std::to_string(epoch));
    preferences.Save();
}

}  // namespace Marrowvale
