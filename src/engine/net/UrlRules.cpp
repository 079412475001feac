#include "engine/net/UrlRules.h"

#include <arpa/inet.h>
#include <curl/curl.h>
#include <fmt/format.h>

#include <memory>

#include "engine/base/Text.h"

namespace Ashvane::Engine {

namespace {

bool IsThisMachine(const std::string& host) {
    in_addr address{};
    if (inet_pton(AF_INET, host.c_str(), &address) == 1) return ntohl(address.s_addr) >> 24 == 127;
    return host == "localhost" || host == "[::1]";
}

}  // namespace

UrlParts PartsOf(const std::string& url) {
    const std::unique_ptr<CURLU, void (*)(CURLU*)> parts(curl_url(), curl_url_cleanup);
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK) return {};
    const auto part = [&](CURLUPart which) {
        char* text = nullptr;
        curl_url_get(parts.get(), which, &text, CURLU_DEFAULT_PORT);
        const std::unique_ptr<char, void (*)(void*)> owner(text, curl_free);
        return std::string(text != nullptr ? text : "");
    };
    const std::string query = part(CURLUPART_QUERY);
    return {Utf16::ToLower(part(CURLUPART_SCHEME)), Utf16::ToLower(part(CURLUPART_HOST)), part(CURLUPART_PORT),
            part(CURLUPART_PATH) + (query.empty() ? "" : "?" + query)};
}

std::string PercentEncoded(std::string_view text) {
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    std::string encoded;
    for (const char c : text) {
        if (plain.find(c) != plain.npos) {
            encoded += c;
        } else {
            encoded += fmt::format("%{:02X}", static_cast<unsigned char>(c));
        }
    }
    return encoded;
}

std::string Escaped(const std::string& url) {
    std::string escaped;
    for (const char c : url) escaped += c > ' ' && c < 0x7F ? std::string(1, c) : PercentEncoded({&c, 1});
    return escaped;
}

std::string WhyRefused(const std::string& url, const std::string& from) {
    const UrlParts place = PartsOf(url);
    if (place.Scheme == "https") return {};
    if (place.Scheme != "http") return "the address is neither https nor http";
    if (!from.empty() && PartsOf(from).Scheme == "https") return "a redirect leads from https to http";
    if (!IsThisMachine(place.Host)) return "plain http goes to this machine only";
    return {};
}

bool SameOrigin(const std::string& a, const std::string& b) {
    const UrlParts one = PartsOf(a), other = PartsOf(b);
    return one.Scheme == other.Scheme && one.Host == other.Host && one.Port == other.Port;
}

bool IsOnThisMachine(const std::string& url) { return IsThisMachine(PartsOf(url).Host); }

}  // namespace Ashvane::Engine
