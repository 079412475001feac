#pragma once

#include <string>
#include <vector>

#include "kit/runtime/Manager.h"
#include "kit/services/account/SignIn.h"

namespace Ashvane::Engine {

struct SocialReply;

}  // namespace Ashvane::Engine

namespace Halvexkit {

// The social network: signing in there, the player's friends, requests and shares. Main thread only.
class FacebookManager : public Manager<FacebookManager> {
public:
    struct FacebookFriendInfoModel {
        std::string Id, Name, AvatarUrl;
        int AvatarHeight = 0, AvatarWidth = 0;  // pixels
        bool Is_sihouette = false;              // he has no picture of his own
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

    // Friends who play, and those who don't. No answer while the access token is asleep: the player is asked to wake
    // it.
    void GetFBFriendInGame(Engine::Listener<const Friends&> action);
    void GetFBFriendInvitable(Engine::Listener<const Friends&> action);
    // Whether the player's data may be read: 100 it may, 1 renewed, 0 not renewed.
    void RequestFBData(Engine::Listener<int> action);

    bool SendRequest(const std::vector<std::string>& facebookIds);  // to the first one; false, although it is sent
    bool AppRequest(const std::string& message);
    bool MessangerShare(const std::string& linkUrl, const std::string& imageUrl, const std::string& pageId,
                        const std::string& title, const std::string& subTitle, const std::string& buttonText);
    // The network's dialog shows neither the caption nor the media source.
    bool FeedShare(const std::string& link, const std::string& linkName, const std::string& linkCaption,
                   const std::string& linkDescription, const std::string& picture, const std::string& mediaSource);

    void CheckGraphAPIError(const Engine::SocialReply& reply);  // may ask the player to authorise the game again
    void OnFacebookAuthExpire() {}                              // the server says so

    bool ReauthFacebookAccessTokenCareCode = true;  // only for a changed password, else for every refusal

private:
    static std::vector<int> Permissions();
    void FindFriends(const std::string& path, Engine::Listener<const Friends&> action);
    void AskForFriends(const std::string& path, Engine::Listener<const Friends&> action);

    SignIn m_SignIn;
};

}  // namespace Halvexkit
