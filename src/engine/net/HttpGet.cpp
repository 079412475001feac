// HttpGet and HttpGetNow of HttpCall.h.
#include <fmt/format.h>

#include <algorithm>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "engine/loop/MainThread.h"
#include "engine/net/HttpCall.h"
#include "engine/net/HttpExchange.h"
#include "engine/net/HttpTransport.h"

namespace Ashvane::Engine {

namespace {

constexpr const char* TimedOut = "the request timed out";

// Those under way; they end with the world.
class Gets : public Tracked {
public:
    Pending<HttpReply> Start(std::string url) {
        Get& get = *m_Running.emplace_back(std::make_unique<Get>(std::move(url)));
        const Pending<HttpReply> result = get.Result.Result();
        get.Call.Send(Bind<&Gets::End>(*this));
        return result;
    }

private:
    struct Get {
        explicit Get(std::string url) : Call("GET", std::move(url)) {}
        HttpCall Call;
        Promise<HttpReply> Result;
    };

    void End(HttpCall& call) {
        const auto place = std::ranges::find(m_Running, &call, [](const auto& get) { return &get->Call; });
        const std::unique_ptr<Get> get = std::move(*place);
        m_Running.erase(place);
        if (const HttpReply* reply = call.Reply()) {
            get->Result.SetNow(*reply);
        } else {
            get->Result.FailNow(std::make_exception_ptr(Error(call.Failure().empty() ? TimedOut : call.Failure())));
        }
    }

    std::vector<std::unique_ptr<Get>> m_Running;
};

// The path of what is no address; empty for an address.
std::string PathOf(const std::string& urlOrPath) {
    constexpr std::string_view file = "file:///";
    if (urlOrPath.starts_with(file)) return "/" + urlOrPath.substr(file.size());
    return urlOrPath.find("://") == std::string::npos ? urlOrPath : "";
}

HttpReply ReadFile(const std::string& path) {
    std::optional<std::string> content = Files::Read(path);
    if (!content) throw Error(fmt::format("{} can't be read", path));
    return {200, std::move(*content), {}};
}

}  // namespace

Pending<HttpReply> HttpGet(std::string urlOrPath) {
    std::string path = PathOf(urlOrPath);
    if (path.empty()) return PerWorld<Gets>().Start(std::move(urlOrPath));
    Promise<HttpReply> result;
    MainThread::Post([path = std::move(path), result]() mutable {
        try {
            result.SetNow(ReadFile(path));
        } catch (const Error&) {
            result.FailNow(std::current_exception());
        }
    });
    return result.Result();
}

HttpReply HttpGetNow(const std::string& urlOrPath, float totalSeconds) {
    if (const std::string path = PathOf(urlOrPath); !path.empty()) return ReadFile(path);
    HttpRequest request;
    request.Method = "GET";
    request.Url = urlOrPath;
    request.Headers = {{"User-Agent", UserAgent()}};
    request.ConnectSeconds = request.TotalSeconds = totalSeconds;
    const auto exchange = std::make_shared<HttpExchange>(std::move(request), Listener<>());
    HttpTransport::Current().Start(exchange);
    if (!exchange->WaitForEnd(totalSeconds)) exchange->GiveUp();
    HttpExchange::News news = exchange->Take();
    if (news.State != HttpState::Finished) throw Error(news.Failure.empty() ? TimedOut : news.Failure);
    news.Reply->Body = std::move(news.Body);
    return std::move(*news.Reply);
}

}  // namespace Ashvane::Engine
