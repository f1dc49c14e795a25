#pragma once

#include "backend/connector/Allowance.h"
#include "backend/topics/matches/Matches.h"
#include "platform/data/Fields.h"

namespace Backend {

// Gives players rewards for videos, codes and messages in the mailbox. Also sells offers that are open for a limited
// time.
class Claims {
public:
    explicit Claims(const Services& services);

    // For the shop's videos and the videos after a lost match, returns how many the player has watched in the current
    // period, and when the period ends.
    static boost::json::object DescribeVideos(const Services& services, const Player& player);
    // Returns the messages in the player's mailbox, the latest first.
    boost::json::array MailsOf(const std::string& publicId, const std::string& language);

private:
    using Body = Routes::Body;

    struct Note {
        static constexpr const char* Topic = "claims";
        // Counts how many videos of one kind the player has watched in the current period. The first video starts a
        // period.
        struct Videos {
            int32_t count = 0;
            int64_t until = 0;  // the end of the period, in Unix seconds

            FIELDS(count, until)
            // Returns this object, or an empty one if its period has ended. `end` is when a period would end if it
            // started now. If `until` is even later, the period was started while the back-end's clock was ahead. In
            // this case, too, returns an empty object.
            Videos At(int64_t now, int64_t end) const { return until > now && until <= end ? *this : Videos(); }
        };
        Utils::OrderedMap<std::string, Videos> videos;
        std::vector<std::string> claimed;  // ids of messages and codes
        std::string refundedMatch;

        FIELDS(videos, claimed, refundedMatch)
        bool Claim(const std::string& what);
        // Counts another video that the player has watched. Returns false if this exceeds the limit. If the video
        // starts a new period, the period lasts until `end`.
        bool Watch(const std::string& tag, int32_t limit, int64_t now, int64_t end);
    };

    Reply RefuseReward(const Player& player, const Body& body);
    Reply ClaimVideo(Player& player, const Body& body);
    // Gives the player the reward for a video. Also saves `note`, in which this video has been counted.
    Reply Reward(Player& player, const Note& note, const Metagame::PackRewardInfo& reward);
    Reply ClaimLostMatchVideo(Player& player, const Body& body);
    Reply WatchFreeVideo(Player& player, const Body& body);
    Reply ClaimCode(Player& player, const Body& body);
    std::optional<std::pair<std::string, Metagame::PackRewardInfo>> FindCode(const std::string& code) const;
    Reply ClaimMail(Player& player, const Body& body);
    Reply BuyOffer(Player& player, const Body& body);

    const Services& services;
    Allowance wrongCodes, wrongCodesOfAddress;
};

}  // namespace Backend
