#include "engine/net/UrlRules.h"

#include <arpa/inet.h>
#include <curl/curl.h>

#include <memory>

#include "engine/base/Text.h"

namespace Ashvane::Engine {

UrlOrigin OriginOf(const std::string& url) {
    const std::unique_ptr<CURLU, void (*)(CURLU*)> parts(curl_url(), curl_url_cleanup);
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK) return {};
    const auto part = [&](CURLUPart which) {
        char* text = nullptr;
        curl_url_get(parts.get(), which, &text, CURLU_DEFAULT_PORT);
        const std::unique_ptr<char, void (*)(void*)> owner(text, curl_free);
        return Utf16::ToLower(text != nullptr ? text : "");
    };
    return {part(CURLUPART_SCHEME), part(CURLUPART_HOST), part(CURLUPART_PORT)};
}

namespace {

bool IsThisMachine(const std::string& host) {
    in_addr address{};
    if (inet_pton(AF_INET, host.c_str(), &address) == 1) return ntohl(address.s_addr) >> 24 == 127;
    return host == "localhost" || host == "[::1]";
}

}  // namespace

std::string WhyRefused(const std::string& url, const std::string& from) {
    const UrlOrigin origin = OriginOf(url);
    if (origin.Scheme == "https") return {};
    if (origin.Scheme != "http") return "the address is neither https nor http";
    if (!from.empty() && OriginOf(from).Scheme == "https") return "a redirect leads from https to http";
    if (!IsThisMachine(origin.Host)) return "plain http goes to this machine only";
    return {};
}

bool IsOnThisMachine(const std::string& url) { return IsThisMachine(OriginOf(url).Host); }

bool SameOrigin(const std::string& a, const std::string& b) { return OriginOf(a) == OriginOf(b); }

}  // namespace Ashvane::Engine
