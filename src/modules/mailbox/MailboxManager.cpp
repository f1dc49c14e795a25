/*
 * Divides the mails of one Mailbox into inbox and news, and tells listeners when the result may
 * have changed. The type of a mail alone decides where it belongs, and each query filters the
 * current list again, so there are no counters to keep up to date. Received mails reach listeners
 * through the subscription, while reading and claiming fire the event directly.
 */
#include "modules/mailbox/MailboxManager.h"

#include <algorithm>

#include "core/time/DateTime.h"

namespace Marrowvale {

MailboxManager::MailboxManager(Platform::Engine& engine, const IRuntimeConfigurationUtil& configuration,
                               std::string mailboxUrl, const std::string& language)
    : configuration(configuration), mailbox(engine, std::move(mailboxUrl), "tennis", {{"language", language}}) {}

void MailboxManager::Initialize() {
    // A second call would otherwise subscribe and request again.
    if (updates) return;
    updates = mailbox.OnMailUpdate.Add([this](const Mails&) { UpdatedMetadata(); });
    RequestMetadata();
}

void MailboxManager::RequestMetadata() {
    if (configuration.RemoteConfiguration().EnableMailbox) mailbox.LoadMails();
}

bool MailboxManager::IsInboxType(const std::string& type) const {
    static const std::vector<std::string> DefaultInboxMailTypes = {"claim:resource", "claim:message"};
    // A configured list replaces the default types completely, even if it is empty. Types must
    // match exactly.
    const auto& own = configuration.RemoteConfiguration().MailboxInboxMailTypes;
    return std::ranges::count(own ? *own : DefaultInboxMailTypes, type) > 0;
}

IMailboxManager::Mails MailboxManager::Select(bool fromInbox, bool unreadOnly) const {
    Mails selected;
    // The result is a copy, so it stays unchanged while Mailbox updates its own flags. Claimed
    // mails aren't filtered out and count as unread until they are read.
    std::ranges::copy_if(mailbox.GetMails(), std::back_inserter(selected), [&](const Mail& mail) {
        return IsInboxType(mail.type) == fromInbox && (mail.isNew || !unreadOnly);
    });
    return selected;
}

int32_t MailboxManager::UnreadNewsCount() const {
    const int64_t weekAgo = ToEpoch(DeviceUtcNow() - std::chrono::days(7));
    return static_cast<int32_t>(
        std::ranges::count_if(Select(false, true), [&](const Mail& mail) { return mail.releaseEpoch >= weekAgo; }));
}

int32_t MailboxManager::UnreadInboxCount() const { return static_cast<int32_t>(Select(true, true).size()); }

void MailboxManager::MarkClaimed(const std::string& mailId) {
    mailbox.MarkClaimed(mailId);
    UpdatedMetadata();
}

void MailboxManager::Read(const Mails& mails) {
    mailbox.ReadMails(mails);
    UpdatedMetadata();
}

}  // namespace Marrowvale
