/*
 * Keeps the current account and a list of former ones in the preferences, under keys that belong
 * to one environment. The constructor loads the current token and public id, and Save replaces
 * them both in memory and in the preferences. StartOver and ReturnTo put the current account at
 * the front of the list before they clear or replace it.
 */
#include "metagame/connection/Player.h"

#include <algorithm>

#include "model/account/SocialAuthId.h"
#include "platform/data/JsonRecord.h"
#include "platform/data/JsonText.h"

namespace Metagame {

namespace {

std::string FormerAccountsKey(const std::string& environmentId) { return environmentId + "_formerAccounts"; }

}  // namespace

Player::Player(Marrowvale::Preferences& preferences, std::string id)
    : preferences(&preferences),
      environmentId(std::move(id)),
      accessToken(preferences.GetString(AccessTokenKey(environmentId))),
      publicId(preferences.GetString(PublicIdKey(environmentId))) {}

std::string Player::NakamaAuthId() const { return SocialAuthId(accessToken, publicId); }

bool Player::Save(const std::string& newAccessToken, const std::string& newPublicId) {
    accessToken = newAccessToken;
    publicId = newPublicId;
    preferences->SetString(AccessTokenKey(environmentId), accessToken);
    preferences->SetString(PublicIdKey(environmentId), publicId);
    return preferences->Save();
}

bool Player::Clear() {
    preferences->DeleteKey(AccessTokenKey(environmentId));
    preferences->DeleteKey(PublicIdKey(environmentId));
    return preferences->Save();
}

std::vector<Player::Former> Player::FormerAccounts() const {
    // The default gives an empty list when nothing has been stored yet.
    const std::string text = preferences->GetString(FormerAccountsKey(environmentId), "[]");
    return Utils::Convert<std::vector<Former>>(Platform::Json::Parse(text));
}

// Doesn't save the preferences itself. StartOver and ReturnTo do so in their last step, together
// with the change of the current account.
void Player::SetFormerAccounts(const std::vector<Former>& accounts) {
    preferences->SetString(FormerAccountsKey(environmentId), Platform::Json::Write(Platform::Json::ToJson(accounts)));
}

bool Player::StartOver() {
    std::vector<Former> accounts = FormerAccounts();
    accounts.insert(accounts.begin(), {accessToken, publicId});
    SetFormerAccounts(accounts);
    return Clear();
}

bool Player::ReturnTo(const Former& former) {
    std::vector<Former> accounts = FormerAccounts();
    // With C as the current account and the list B, A, returning to A leaves C, B.
    std::erase_if(accounts, [&](const Former& other) { return other.publicId == former.publicId; });
    accounts.insert(accounts.begin(), {accessToken, publicId});
    SetFormerAccounts(accounts);
    return Save(former.accessToken, former.publicId);
}

}  // namespace Metagame
