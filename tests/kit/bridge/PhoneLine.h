#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/net/HttpExchange.h"
#include "engine/net/HttpTransport.h"
#include "kit/bridge/ProfileServer.h"

namespace Ashvane {

// A phone's connection to the server. `Fates` says what happens to the first requests about the profile: '.' is
// answered, 'q' is lost, the answer to 'a' is lost, and the answer to 'l' is 8 seconds late.
class PhoneLine : public Engine::HttpTransport {
public:
    PhoneLine(ProfileServer& server, bool isOnline, std::string fates, std::function<bool()> isDead)
        : IsDead(std::move(isDead)), m_Server(server), m_IsOnline(isOnline), m_Fates(std::move(fates)) {}

    const std::function<bool()> IsDead;  // the phone's process has been killed, so it sends nothing

    std::set<std::string> Answered;  // purchases of which the phone knows that the server has them

    void Start(std::shared_ptr<Engine::HttpExchange> exchange) override {
        exchange->Begin();
        const bool isAboutProfile = exchange->Request.Url.ends_with("/profile");
        const char fate = isAboutProfile ? NextFate() : '.';
        std::optional<Engine::HttpReply> reply;
        if (m_IsOnline && fate != 'q' && !IsDead()) reply = m_Server.Answer(exchange->Request);
        if (!reply || fate == 'a') return exchange->End(Engine::HttpState::Error, "lost");
        Answer answer{std::move(exchange), std::move(*reply), isAboutProfile ? m_Server.Purchases() : Answered};
        fate == 'l' ? m_Late.push_back(std::move(answer)) : Deliver(answer);
    }
    void Pass() {  // once in each second
        std::vector<Answer> waiting;
        for (Answer& answer : std::exchange(m_Late, {})) {
            --answer.Seconds > 0 ? waiting.push_back(std::move(answer)) : Deliver(answer);
        }
        std::ranges::move(waiting, std::back_inserter(m_Late));
    }

private:
    struct Answer {
        std::shared_ptr<Engine::HttpExchange> Exchange;
        Engine::HttpReply Reply;
        std::set<std::string> Purchases;  // on the server at that time
        int Seconds = 8;
    };

    char NextFate() {
        const char fate = m_Fates.empty() ? '.' : m_Fates.front();
        m_Fates.erase(0, 1);
        return fate;
    }
    void Deliver(const Answer& answer) {
        const bool isSuccess = answer.Reply.Header("x-errno").front() == "0";
        if (isSuccess) Answered.insert(answer.Purchases.begin(), answer.Purchases.end());
        answer.Exchange->ReceiveHead(answer.Reply.Status, answer.Reply.Headers);
        if (answer.Exchange->ReceiveBody(answer.Reply.Body)) answer.Exchange->End(Engine::HttpState::Finished);
    }

    ProfileServer& m_Server;
    const bool m_IsOnline;
    std::string m_Fates;
    std::vector<Answer> m_Late;
};

}  // namespace Ashvane
