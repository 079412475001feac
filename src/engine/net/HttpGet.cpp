// HttpGet of HttpCall.h.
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

namespace Ashvane::Engine {

namespace {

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
            get->Result.Fail(
                std::make_exception_ptr(Error(call.Failure().empty() ? "the request timed out" : call.Failure())));
        }
    }

    std::vector<std::unique_ptr<Get>> m_Running;
};

void ReadFile(const std::string& path, Promise<HttpReply>& result) {
    if (std::optional<std::string> content = Files::Read(path)) {
        result.SetNow({200, std::move(*content), {}});
    } else {
        result.Fail(std::make_exception_ptr(Error(fmt::format("{} can't be read", path))));
    }
}

}  // namespace

Pending<HttpReply> HttpGet(std::string urlOrPath) {
    constexpr std::string_view file = "file:///";
    if (urlOrPath.starts_with(file)) urlOrPath.replace(0, file.size(), "/");
    if (urlOrPath.find("://") != std::string::npos) return PerWorld<Gets>().Start(std::move(urlOrPath));
    Promise<HttpReply> result;
    MainThread::Post([path = std::move(urlOrPath), result]() mutable { ReadFile(path, result); });
    return result.Result();
}

}  // namespace Ashvane::Engine
