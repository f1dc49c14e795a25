#pragma once

#include "backend/connector/Allowance.h"
#include "backend/topics/matches/Matches.h"
#include "platform/data/Fields.h"

namespace Backend {

// What players get for nothing: for videos, codes and letters, and what is offered to them for a short time.
class Claims {
public:
    explicit Claims(const Services& services);

    // How many of the shop's videos the player has watched, and until when they count.
    static boost::json::object DescribeVideos(const Services& services, const Player& player);
    // The player's letters, as his mailbox reads them.
    boost::json::array MailsOf(const std::string& publicId, const std::string& language);

private:
    using Body = Routes::Body;

    struct Note {
        static constexpr const char* Topic = "claims";
        // Videos of the shop, by their tag: how many in the time that the first one has opened.
        struct Videos {
            int32_t count = 0;
            int64_t until = 0;  // Unix seconds

            FIELDS(count, until)
            // What counts now, when a time that began now would end then. Whatever lasts longer was begun while the
            // back-end's clock was wrong.
            Videos At(int64_t now, int64_t end) const { return until > now && until <= end ? *this : Videos(); }
        };
        Utils::OrderedMap<std::string, Videos> videos;
        std::vector<std::string> claimed;  // letters and codes
        std::string refundedMatch;

        FIELDS(videos, claimed, refundedMatch)
        bool Claim(const std::string& what);
        // False when there were enough. A time that begins now ends then.
        bool Watch(const std::string& tag, int32_t limit, int64_t now, int64_t end);
    };

    Reply RefuseReward(const Player& player, const Body& body);
    Reply ClaimVideo(Player& player, const Body& body);
    // For a video that the note counts.
    Reply Reward(Player& player, const Note& note, const Metagame::PackRewardInfo& reward);
    Reply ClaimLostMatchVideo(Player& player, const Body& body);
    Reply WatchFreeVideo(Player& player, const Body& body);
    Reply ClaimCode(Player& player, const Body& body);
    std::optional<Metagame::PackRewardInfo> FindCode(const std::string& code) const;
    Reply ClaimMail(Player& player, const Body& body);
    Reply BuyOffer(Player& player, const Body& body);

    const Services& services;
    Allowance wrongCodes, wrongCodesOfAddress;
};

}  // namespace Backend
