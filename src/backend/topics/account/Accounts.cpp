#include "backend/topics/account/Accounts.h"

#include "core/security/CryptoUtil.h"
#include "core/util/SimpleJson.h"

namespace Backend {

using boost::json::object;

Accounts::Accounts(const Services& services) : services(services) {
    Routes& routes = services.routes;
    routes.Serve("metagame.accountsHandler.getPlayerCredentialsWithGooglePlay", this, &Accounts::GetByGooglePlay);
    routes.Serve("metagame.accountsHandler.getPlayerCredentialsWithGameCenter", this, &Accounts::GetByGameCenter);
    routes.Serve("metagame.accountsHandler.linkGooglePlayAccount", this, &Accounts::LinkGooglePlay);
    routes.Serve("metagame.accountsHandler.linkGameCenterAccount", this, &Accounts::LinkGameCenter);
    services.payload.Add("accounts", [this](const Player& player) {
        object accounts;
        Rows row = this->services.database.Find("SELECT provider, userId FROM links WHERE player = ?", player.publicId);
        while (row.Next()) accounts[row.Text(0)] = row.Text(1);
        return accounts;
    });
}

std::string Accounts::FindIdentity(const std::string& provider, const Body& body) const {
    const std::string userId = Utils::GetWithDefault(body, "providerUserId", "");
    const std::string token = Utils::GetWithDefault(body, "providerUserToken", "");
    return !userId.empty() && !token.empty() && services.checkSignIn(provider, userId, token) ? userId : "";
}

Reply Accounts::GetCredentials(const std::string& provider, const Body& body) {
    const std::string identity = FindIdentity(provider, body);
    if (identity.empty()) return {Codes::Unauthorized, "The platform has not confirmed the sign-in"};
    Rows link =
        services.database.Find("SELECT player, token FROM links WHERE provider = ? AND userId = ?", provider, identity);
    // If no account is linked, return the code BadRequest, because clients then offer to link the current account.
    if (!link.Next()) return {Codes::BadRequest, "No account is linked"};
    const auto linked = services.players.FindByPublicId(link.Text(0));
    const auto token = linked ? Decipher(*linked, link.Text(1)) : std::nullopt;
    if (!token) return {Codes::NotFound, "The linked account is gone"};
    return object{{"playerPublicId", linked->publicId},
                  {"playerAccessToken", *token},
                  {"name", linked->name},
                  {"trophies", linked->trophies}};
}

std::optional<std::string> Accounts::Decipher(const Player& player, const std::string& link) const {
    auto token = Utils::CryptoUtil::Decrypt(link, services.tokenKey);
    const auto owner = token ? services.players.FindByToken(*token) : std::nullopt;
    return owner && owner->publicId == player.publicId ? token : std::nullopt;
}

// Links the player's account to their identity on another platform. To do so, stores the player's current access token,
// encrypted. Doesn't create a new token, because the player's account in the social service is tied to the current one.
Reply Accounts::Link(const Player& player, const std::string& provider, const Body& body) {
    const std::string identity = FindIdentity(provider, body);
    const auto session = services.sessions.Find(player.publicId);
    if (identity.empty() || !session) return {Codes::Unauthorized, "The platform has not confirmed the sign-in"};
    Rows link =
        services.database.Find("SELECT player FROM links WHERE provider = ? AND userId = ?", provider, identity);
    if (link.Next() && link.Text(0) != player.publicId)
        return {Codes::Conflict, "The sign-in is linked to another account"};
    services.database.Run("DELETE FROM links WHERE provider = ? AND player = ?", provider, player.publicId);
    services.database.Run("INSERT INTO links (provider, userId, player, token) VALUES (?, ?, ?, ?)", provider, identity,
                          player.publicId, Utils::CryptoUtil::Encrypt(session->accessToken, services.tokenKey));
    return {};
}

}  // namespace Backend
