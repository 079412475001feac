#pragma once

#include <string>
#include <vector>

#include "kit/runtime/Manager.h"
#include "kit/services/account/SignIn.h"

namespace Ashvane::Engine {

struct SocialReply;

}  // namespace Ashvane::Engine

namespace Halvexkit {

// The social network: sign-in, the player's friends, requests and shares. Main thread only.
class FacebookManager : public Manager<FacebookManager> {
public:
    struct FacebookFriendInfoModel {
        std::string Id, Name, AvatarUrl;
        int AvatarHeight = 0, AvatarWidth = 0;  // pixels
        bool Is_sihouette = false;              // the friend has only the network's default picture
    };
    using Friends = std::vector<FacebookFriendInfoModel>;

    FacebookManager();

    bool IsLoggedIn() const { return m_SignIn.IsLoggedIn(); }
    const Plexor::UserInfo* GetUserInfo() { return m_SignIn.GetUserInfo(Permissions()); }
    const Plexor::UserInfo* Login(SignIn::Callback callback) {
        return m_SignIn.Login(Permissions(), std::move(callback));
    }
    void ReauthFacebookToken(SignIn::Callback callback) { m_SignIn.ReauthToken(Permissions(), std::move(callback)); }
    void LogOut(SignIn::Callback callback) { m_SignIn.Logout(std::move(callback)); }

    // The first lists the player's friends with this game, the second those that can be invited. Without a valid access
    // token `action` isn't called: an event asks for the player's consent to renew the token.
    void GetFBFriendInGame(Engine::Listener<const Friends&> action);
    void GetFBFriendInvitable(Engine::Listener<const Friends&> action);
    // `action` gets 100 when the player's data may be read, 1 when that right has been renewed, and 0 when it hasn't.
    void RequestFBData(Engine::Listener<int> action);

    // Sends to the first id only; returns false although it is sent.
    bool SendRequest(const std::vector<std::string>& facebookIds);
    bool AppRequest(const std::string& message);
    bool MessangerShare(const std::string& linkUrl, const std::string& imageUrl, const std::string& pageId,
                        const std::string& title, const std::string& subTitle, const std::string& buttonText);
    // `linkCaption` and `mediaSource` aren't used: the network's dialog doesn't show them.
    bool FeedShare(const std::string& link, const std::string& linkName, const std::string& linkCaption,
                   const std::string& linkDescription, const std::string& picture, const std::string& mediaSource);

    // Reports the error, and may ask the player to authorise the game again.
    void CheckGraphAPIError(const Engine::SocialReply& reply);
    void OnFacebookAuthExpire() {}  // the server has refused the network's token

    // True: asks for a new authorisation only after a changed password; false: after every refusal.
    bool ReauthFacebookAccessTokenCareCode = true;

private:
    static std::vector<int> Permissions();
    void FindFriends(const std::string& path, Engine::Listener<const Friends&> action);
    void AskForFriends(const std::string& path, Engine::Listener<const Friends&> action);

    SignIn m_SignIn;
};

}  // namespace Halvexkit
