// HttpSend of HttpCall.h.
#include <algorithm>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/PerWorld.h"
#include "engine/net/HttpCall.h"
#include "engine/net/HttpExchange.h"
#include "engine/net/HttpTransport.h"

namespace Ashvane::Engine {

namespace {

// The running requests of HttpSend. They end with the world, together with the coroutines that wait for them.
class Sendings {
public:
    Pending<HttpResult> Start(HttpRequest request) {
        request.Streaming = false;
        Sending& sending = *m_Running.emplace_back(std::make_unique<Sending>());
        sending.Exchange = std::make_shared<HttpExchange>(std::move(request), Bind<&Sending::End>(sending));
        const Pending<HttpResult> result = sending.Result.Result();
        HttpTransport::Current().Start(sending.Exchange);
        return result;
    }

private:
    struct Sending : Tracked {
        std::shared_ptr<HttpExchange> Exchange;
        Promise<HttpResult> Result;

        void End() { PerWorld<Sendings>().End(*this); }
    };

    void End(const Sending& ended) {
        const auto entry = std::ranges::find(m_Running, &ended, &std::unique_ptr<Sending>::get);
        const std::unique_ptr<Sending> sending = std::move(*entry);
        m_Running.erase(entry);
        HttpExchange::News news = sending->Exchange->Take();
        HttpResult result{news.State, {}, std::move(news.Failure)};
        if (news.State == HttpState::Finished && news.Reply != nullptr) {
            result.Reply = std::move(*news.Reply);
            result.Reply.Body = std::move(news.Body);
        }
        sending->Result.SetNow(std::move(result));
    }

    std::vector<std::unique_ptr<Sending>> m_Running;
};

}  // namespace

Pending<HttpResult> HttpSend(HttpRequest request) { return PerWorld<Sendings>().Start(std::move(request)); }

}  // namespace Ashvane::Engine
