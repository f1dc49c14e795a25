#include "core/config/IRuntimeConfigurationUtil.h"
#include "core/time/DateTime.h"
#include "modules/mailbox/MailboxManager.h"
#include "tests/core/HttpTestServer.h"
#include "tests/core/logging/HeardReports.h"
#include "tests/core/logging/LogListener.h"
#include "tests/modules/DeviceTest.h"

using namespace Marrowvale;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class MailboxTest : public DeviceTest {
protected:
    static std::string MailOf(const std::string& id, const std::string& type, int64_t release) {
        return R"({"id": ")" + id + R"(", "type": ")" + type + R"(", "releaseEpoch": )" + std::to_string(release) +
               R"(, "isNew": false, "createdAt": null, "resources": {"soft": {"amount": 5}}})";
    }
    static std::vector<std::string> Ids(const Mailbox::Mails& mails) {
        std::vector<std::string> ids;
        for (const Mail& mail : mails) ids.push_back(mail.id);
        return ids;
    }

    std::atomic<int> refusals = 0;
    std::string answer;
    HttpTestServer server{[this](const HttpTestServer::Request&) -> HttpTestServer::Response {
        if (refusals > 0) return --refusals, HttpTestServer::Response{500};
        return {200, answer};
    }};
    IRuntimeConfigurationUtil configuration;
    const LogListener silence;
};

TEST_F(MailboxTest, SeparatesNewsFromTheInbox) {
    const int64_t now = ToEpoch(DeviceUtcNow());
    answer = "[" + MailOf("old", "news", now - 8 * 86400) + "," + MailOf("fresh", "news", now - 60) + "," +
             MailOf("gift", "claim:resource", now - 90 * 86400) + "," + MailOf("", "news", now) + "]";
    MailboxManager mailbox(engine, configuration, server.Url("/mail"), "de");
    int updates = 0;
    const auto subscription = mailbox.UpdatedMetadata.Add([&] { ++updates; });
    mailbox.Initialize();
    ASSERT_TRUE(Until([&] { return updates == 1; }));
    EXPECT_THAT(server.Requests().at(0), HasSubstr("/mail/public/news?game=tennis"));
    EXPECT_THAT(server.Requests().at(0), HasSubstr("region=AT&language=de"));

    EXPECT_THAT(Ids(mailbox.NewsMails()), ElementsAre("old", "fresh"));
    EXPECT_THAT(Ids(mailbox.InboxMails()), ElementsAre("gift"));
    EXPECT_EQ(mailbox.InboxMails()[0].resources.at("soft").at("amount"), 5);
    EXPECT_EQ(mailbox.UnreadNewsCount(), 1) << "the other mail is too old to count as unread";
    EXPECT_EQ(mailbox.UnreadCount(), 2);

    mailbox.ReadNews();
    EXPECT_EQ(mailbox.UnreadCount(), 1);
    answer = "[" + MailOf("later", "news", now) + "," + MailOf("fresh", "news", now - 60) + "]";
    mailbox.RequestMetadata();
    ASSERT_TRUE(Until([&] { return updates == 3; }));
    EXPECT_EQ(mailbox.UnreadNewsCount(), 1) << "mails that were read must stay read";

    answer = "not a list";
    mailbox.RequestMetadata();
    ASSERT_TRUE(Until([&] { return server.Requests().size() == 3; }));
    for (int i = 0; i < 20; ++i) engine.RunFrame();
    EXPECT_EQ(mailbox.NewsMails().size(), 2u);
}

TEST_F(MailboxTest, RetriesUntilMailsAreLoaded) {
    answer = "[]";
    refusals = 1;
    const HeardReports reports;
    Mailbox mailbox(engine, server.Url(), "tennis", {});
    bool isUpdated = false;
    const auto subscription = mailbox.OnMailUpdate.Add([&](const auto&) { isUpdated = true; });
    mailbox.LoadMails();
    mailbox.LoadMails();  // ignored, because the first request is still running
    ASSERT_TRUE(Until([&] { return mailbox.SecondsToRetry() == 2; }));
    EXPECT_FALSE(isUpdated);
    EXPECT_THAT(reports.texts, ElementsAre(HasSubstr("[LoadMails] GetHttp " + server.Url())));
    ASSERT_TRUE(Until([&] { return isUpdated; }));
    EXPECT_EQ(mailbox.SecondsToRetry(), 1);
    EXPECT_EQ(server.Requests().size(), 2u);
}

}  // namespace
