#pragma once

#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/loop/Observable.h"

namespace Platform {
class Engine;
}

// Data about guild members who ask each other for help.
namespace Marrowvale::Guild {

// The structs from here to SendExtraArgs are the contents of chat messages about help and packages, in JSON.
struct HelpVerifyor {
    HelpVerifyor(std::string helper, std::string asker, std::string request)
        : sender_uid(std::move(helper)), target_uid(std::move(asker)), requestMessageKey(std::move(request)) {}

    std::string sender_uid, target_uid, requestMessageKey;
    FIELDS(sender_uid, target_uid, requestMessageKey)
};
struct PackageReqVerifyor {
    PackageReqVerifyor(std::string package, std::string request)
        : packageKey(std::move(package)), requestMessageKey(std::move(request)) {}

    std::string packageKey, requestMessageKey;
    FIELDS(packageKey, requestMessageKey)
};
struct PackageGetVerifyor {
    PackageGetVerifyor(std::string key, std::string target, std::string request)
        : key(std::move(key)), target_uid(std::move(target)), requestMessageKey(std::move(request)) {}

    std::string key, target_uid, requestMessageKey;
    FIELDS(key, target_uid, requestMessageKey)
};
struct ReqExtraArgs {
    std::string sender_uid, target_uid, requestMessageKey;
    FIELDS(sender_uid, target_uid, requestMessageKey)
};
// Identifies the chat entry that a member has responded to.
struct SendExtraArgs {
    std::string requestMessageKey;
    int32_t receiveCount = 0;
    FIELDS(requestMessageKey, receiveCount)
};

// A guild member's request for help.
struct GetHelpMembers {
    std::string message_id;
    int64_t request_timestamp = 0;
    std::string sender_uid;
    std::string nickname;
    int32_t user_pic = 0;
    std::string message_key;
    FIELDS(message_id, request_timestamp, sender_uid, nickname, user_pic, message_key)
};
struct SetHelpMembers {
    std::string key, request_timestamp;
    FIELDS(key, request_timestamp)
};
struct GetHelpInfoRequest {
    int64_t request_timestamp = 0;
    std::string sender_uid;

    std::string ToString() const { return std::to_string(request_timestamp) + ":" + sender_uid; }
    FIELDS(request_timestamp, sender_uid)
};

// A request for help, in the form in which screens display it.
struct GuildEnergyData {
    GuildEnergyData() = default;
    explicit GuildEnergyData(const GetHelpMembers& member)
        : MessageId(member.message_id),
          Name(member.nickname),
          Uid(member.sender_uid),
          TimeStamp(member.request_timestamp),
          UserPic(member.user_pic),
          Able(true) {}

    std::string MessageId, Name, Uid;
    int64_t TimeStamp = 0;
    int32_t UserPic = 0, Level = 0;
    bool Able = false;
};

// The requests for help that haven't been answered yet. They are kept only in memory.
class GuildHelpListController {
public:
    explicit GuildHelpListController(Platform::Engine&) {}

    std::vector<GetHelpMembers> GetHelps;
    Platform::Observable<int32_t> GetHelpCnt;  // updated only when a request is removed

    void CleanUp();
    void ClearGetHelpMembers() { CleanUp(); }
    std::vector<int64_t> GetHelpMembersTimestamp() const;
    std::vector<std::string> GetReqHelpList() const;
    void RemoveGetHelpMembers(const GuildEnergyData& member);
};

}  // namespace Marrowvale::Guild
