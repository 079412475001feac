#include <gtest/gtest.h>

#include <optional>

#include "engine/device/SocialLogin.h"
#include "kit/runtime/Phone.h"
#include "kit/runtime/events/AccountEvents.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/account/FacebookManager.h"

namespace Halvexkit {
namespace {

// A social network that gives the same reply to every request.
class People : public Engine::SocialLogin {
public:
    People() { Use(*this); }
    Engine::Pending<> RefreshToken() override { return Engine::Promise<>().Result(); }
    Engine::Pending<Engine::SocialReply> Ask(std::string, std::string path, Fields) override {
        Asked.push_back(std::move(path));
        const Engine::Promise<Engine::SocialReply> reply;
        reply.Set(Reply);
        return reply.Result();
    }

    Engine::SocialReply Reply;
    std::vector<std::string> Asked;
};

class FriendsTest : public testing::Test {
protected:
    FriendsTest() {
        EventManager::Instance().Subscribe<ReauthFacebookAccessTokenComfirmEvent>(
            Engine::BindClosure(m_Run, [this](const ReauthFacebookAccessTokenComfirmEvent&) { ++m_Asks; }));
    }
    // The names and pictures of the friends; none if the callback wasn't called.
    std::optional<std::string> Friends() {
        std::optional<std::string> names;
        FacebookManager::Instance().GetFBFriendInGame(
            Engine::BindClosure(m_Run, [&](const FacebookManager::Friends& friends) {
                names.emplace();
                for (const auto& one : friends) *names += one.Name + (one.Is_sihouette ? "? " : " ") + one.AvatarUrl;
            }));
        m_Run.World.Frames(3);
        return names;
    }

    KitRun<Engine::NoTransport> m_Run;
    StorageCommon& m_Player = m_Run.Start();
    People m_People;
    Phone m_Phone;
    int m_Asks = 0;  // how often the player was asked to authorise the game again
};

TEST_F(FriendsTest, AreListedForAPlayerWithABoundAccount) {
    EXPECT_EQ(Friends(), "");
    m_Player.FacebookId = "1";
    EXPECT_EQ(Friends(), std::nullopt);  // the access token isn't valid
    EXPECT_EQ(m_Asks, 1);
    EXPECT_TRUE(m_People.Asked.empty());

    m_Phone.Answers["isFaceBookAccessTokenActive"] = true;
    m_People.Reply.Text = R"({"data": [{"id": "2", "name": "Ada", "picture": {"data":
        {"height": 50, "width": 50, "is_silhouette": true, "url": "a.png"}}}]})";
    EXPECT_EQ(Friends(), "Ada? a.png");
    m_People.Reply.Text = "Welcome to our hotel";
    EXPECT_EQ(Friends(), "");
    m_People.Reply.Error = "no";
    EXPECT_EQ(Friends(), "");
    EXPECT_EQ(m_Asks, 1);
}

TEST_F(FriendsTest, ARefusalMayAskThePlayerToAuthoriseTheGameAgain) {
    const struct {
        const char* Reply;
        bool Asks, AsksWithoutCare;
    } cases[] = {
        {R"({"error": {"type": "OAuthException", "code": 190, "error_subcode": 460}})", true, true},
        {R"({"error": {"type": "OAuthException", "code": 190}})", false, true},
        {R"({"error": {"type": "GraphMethodException", "code": 190, "error_subcode": 460}})", false, false},
        {"{}", false, false},
        {"no JSON", false, false},
    };
    FacebookManager& network = FacebookManager::Instance();
    for (const auto& [reply, asks, asksWithoutCare] : cases) {
        for (const bool cares : {true, false}) {
            network.ReauthFacebookAccessTokenCareCode = cares;
            m_Asks = 0;
            network.CheckGraphAPIError({"refused", reply});
            EXPECT_EQ(m_Asks, int(cares ? asks : asksWithoutCare)) << reply;
        }
    }
}

}  // namespace
}  // namespace Halvexkit
