// HttpGet and HttpGetNow of HttpCall.h.
#include <fmt/format.h>

#include <memory>
#include <optional>

#include "engine/base/Error.h"
#include "engine/files/Files.h"
#include "engine/loop/MainThread.h"
#include "engine/net/HttpCall.h"
#include "engine/net/HttpExchange.h"
#include "engine/net/HttpTransport.h"

namespace Ashvane::Engine {

namespace {

constexpr const char* TimedOut = "the request timed out";

// The path when the argument is a file; "" for a URL.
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

Pending<HttpReply> GetPage(std::string url) {
    HttpRequest request;
    request.Method = "GET";
    request.Url = std::move(url);
    HttpResult result = co_await HttpSend(std::move(request));
    if (result.State != HttpState::Finished) throw Error(result.Failure.empty() ? TimedOut : result.Failure);
    co_return std::move(result.Reply);
}

}  // namespace

Pending<HttpReply> HttpGet(std::string urlOrPath) {
    std::string path = PathOf(urlOrPath);
    if (path.empty()) return GetPage(std::move(urlOrPath));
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

HttpReply HttpGetNow(const std::string& url, float totalSeconds) {
    HttpRequest request;
    request.Method = "GET";
    request.Url = url;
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
