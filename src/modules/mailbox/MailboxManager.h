#pragma once

#include "core/config/IRuntimeConfigurationUtil.h"
#include "modules/mailbox/Mailbox.h"

namespace Marrowvale {

// Gives screens access to the player's mails. Mails that the player can claim are in the inbox, even if they contain no
// reward. All others are news.
class IMailboxManager {
public:
    using Mails = Mailbox::Mails;

    virtual ~IMailboxManager() = default;
    Platform::Event<> UpdatedMetadata;  // fired when mails have been received, read or claimed

    virtual int32_t UnreadNewsCount() const = 0;  // counts only news from the last seven days
    virtual int32_t UnreadInboxCount() const = 0;
    int32_t UnreadCount() const { return UnreadNewsCount() + UnreadInboxCount(); }
    virtual Mails NewsMails() const = 0;
    virtual Mails InboxMails() const = 0;
    virtual void ReadNews() = 0;
    virtual void ReadInbox() = 0;
    virtual void MarkClaimed(const std::string& mailId) = 0;
    virtual void Initialize() = 0;
    virtual void RequestMetadata() = 0;
};

class MailboxManager final : public IMailboxManager {
public:
    // `language` is the language in which the service sends the mails. `engine` and `configuration` must outlive this
    // object.
    MailboxManager(Platform::Engine& engine, const IRuntimeConfigurationUtil& configuration, std::string mailboxUrl,
                   const std::string& language);

    int32_t UnreadNewsCount() const override;
    int32_t UnreadInboxCount() const override;
    Mails NewsMails() const override { return Select(false, false); }
    Mails InboxMails() const override { return Select(true, false); }
    void ReadNews() override { Read(Select(false, true)); }
    void ReadInbox() override { Read(Select(true, true)); }
    void MarkClaimed(const std::string& mailId) override;
    void ReadAll() { Read(mailbox.GetMails()); }
    void Initialize() override;
    void RequestMetadata() override;

private:
    Mails Select(bool fromInbox, bool unreadOnly) const;
    bool IsInboxType(const std::string& type) const;
    void Read(const Mails& mails);

    const IRuntimeConfigurationUtil& configuration;
    Mailbox mailbox;
    Platform::Subscription updates;
};

// An empty mailbox, for scenes that don't show any messages.
class NullMailboxManager final : public IMailboxManager {
public:
    int32_t UnreadNewsCount() const override { return 0; }
    int32_t UnreadInboxCount() const override { return 0; }
    Mails NewsMails() const override { return {}; }
    Mails InboxMails() const override { return {}; }
    void ReadNews() override {}
    void ReadInbox() override {}
    void MarkClaimed(const std::string&) override {}
    void Initialize() override {}
    void RequestMetadata() override {}
};

}  // namespace Marrowvale
