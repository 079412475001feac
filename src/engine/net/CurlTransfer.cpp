#include "engine/net/CurlTransfer.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <utility>

#include "engine/net/HeaderName.h"
#include "engine/net/HttpExchange.h"
#include "engine/net/UrlRules.h"

namespace Ashvane::Engine {

namespace {

using Clock = std::chrono::steady_clock;
using std::chrono::milliseconds;

milliseconds Milliseconds(float seconds) {
    return milliseconds(std::max<std::int64_t>(std::int64_t(seconds * 1000), 1));
}

// Headers that may be sent to another origin after a redirect: they don't identify the player.
bool IsPublic(std::string_view header) {
    constexpr std::string_view names[] = {"User-Agent", "Accept", "Accept-Encoding", "Range", "If-Range"};
    return std::ranges::any_of(names, [&](std::string_view name) { return SameHeader(header, name); });
}

}  // namespace

CurlTransfer::CurlTransfer(std::shared_ptr<HttpExchange> exchange, const std::string& certificates)
    : m_Exchange(std::move(exchange)),
      m_Certificates(certificates),
      m_SentHeaders(nullptr, [](void* lines) { curl_slist_free_all(static_cast<curl_slist*>(lines)); }),
      m_Handle(nullptr, curl_easy_cleanup),
      m_Deadline(Clock::now() + Milliseconds(m_Exchange->Request.TotalSeconds)),
      m_Method(m_Exchange->Request.Method) {}

bool CurlTransfer::GivenUp() const { return m_Exchange->GivenUp(); }

bool CurlTransfer::StaysPaused() {
    if (m_IsPaused && !m_Exchange->IsFull()) {
        m_IsPaused = false;
        curl_easy_pause(m_Handle.get(), CURLPAUSE_CONT);  // may call OnBody, which may pause again
    }
    return m_IsPaused;
}

bool CurlTransfer::Begin() {
    m_Exchange->Begin();
    const std::string url = Escaped(m_Exchange->Request.Url);
    if (std::string reason = WhyRefused(url); !reason.empty()) {
        m_Exchange->End(HttpState::Error, std::move(reason));
        return false;
    }
    Ask(url);
    return true;
}

// Sends the request to this address. Each address gets a handle of its own: libcurl keeps a pointer to the last header
// of a reply, and when the next reply of the same handle begins with a space, it continues that header after freeing
// it.
void CurlTransfer::Ask(const std::string& url) {
    const auto left = std::chrono::duration_cast<milliseconds>(m_Deadline - Clock::now());
    m_Url = url;
    m_HeaderBytes = 0;
    m_Handle.reset(curl_easy_init());
    SetUp();
    SetMethod();
    SetHeaders();
    curl_easy_setopt(m_Handle.get(), CURLOPT_URL, url.c_str());
    curl_easy_setopt(m_Handle.get(), CURLOPT_TIMEOUT_MS, long(std::max<std::int64_t>(left.count(), 1)));
    // libcurl sends a request again by itself when a kept connection closes before the reply, although the server may
    // have carried out the request. Requests that must not be repeated therefore get a new connection.
    const bool mayRepeat = m_Method == "GET" || m_Method == "HEAD";
    curl_easy_setopt(m_Handle.get(), CURLOPT_FRESH_CONNECT, mayRepeat ? 0L : 1L);
}

void CurlTransfer::SetUp() {
    CURL* const handle = m_Handle.get();
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    // Without this, a request that ends during its name lookup waits for it, and all others wait as well.
    curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_NOPROXY, "localhost,127.0.0.1,::1");
    curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, m_Fault.data());
    curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, &CurlTransfer::OnHeader);
    curl_easy_setopt(handle, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &CurlTransfer::OnBody);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT_MS, long(Milliseconds(m_Exchange->Request.ConnectSeconds).count()));
    curl_easy_setopt(handle, CURLOPT_FORBID_REUSE, m_Exchange->Request.KeepAlive ? 0L : 1L);
    if (!m_Certificates.empty()) curl_easy_setopt(handle, CURLOPT_CAINFO, m_Certificates.c_str());
}

void CurlTransfer::SetMethod() {
    CURL* const handle = m_Handle.get();
    const std::string& body = m_Exchange->Request.Body;
    if (m_Method == "HEAD") {
        curl_easy_setopt(handle, CURLOPT_NOBODY, 1L);
    } else if (m_Method == "GET" && (body.empty() || m_Redirects > 0)) {
        curl_easy_setopt(handle, CURLOPT_HTTPGET, 1L);
    } else {
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body.size()));
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, body.data());  // libcurl doesn't copy it; the exchange owns it
        curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, m_Method.c_str());
    }
}

void CurlTransfer::SetHeaders() {
    curl_slist* lines = nullptr;
    const auto add = [&](const std::string& line) { lines = curl_slist_append(lines, line.c_str()); };
    HttpHeaders headers = m_Exchange->Request.Headers;
    if (m_AtStranger) std::erase_if(headers, [](const auto& header) { return !IsPublic(header.first); });
    const auto given = [&](std::string_view name) {
        return std::ranges::any_of(headers, [&](const auto& header) { return SameHeader(header.first, name); });
    };
    for (const auto& [name, value] : headers) add(value.empty() ? name + ";" : fmt::format("{}: {}", name, value));
    add("Expect:");  // removes the header: some servers never answer it
    if (!given("Content-Type")) add("Content-Type:");
    // No compression, so that lengths and digests are those of the file.
    if (!given("Accept-Encoding")) add("Accept-Encoding: identity");
    if (!m_Exchange->Request.KeepAlive) add("Connection: close");
    curl_easy_setopt(m_Handle.get(), CURLOPT_HTTPHEADER, lines);
    m_SentHeaders.reset(lines);
}

bool CurlTransfer::GoesOn(int curlCode) {
    if (curlCode != CURLE_OK) {
        EndBadly(curlCode);
        return false;
    }
    if (IsRedirect()) return SendOn();
    TakeBody({});  // makes sure that the head was reported when the body is empty
    m_Exchange->End(HttpState::Finished);
    return false;
}

bool CurlTransfer::SendOn() {
    char* next = nullptr;
    curl_easy_getinfo(m_Handle.get(), CURLINFO_REDIRECT_URL, &next);  // owned by the handle
    const std::string url = next != nullptr ? next : "";
    if (m_Status <= 303 && m_Method != "HEAD") m_Method = "GET";  // 307 and 308 keep the method
    m_AtStranger = m_AtStranger || !SameOrigin(url, m_Url);
    if (std::string reason = WhyNotOn(url); !reason.empty()) {
        m_Exchange->End(HttpState::Error, std::move(reason));
        return false;
    }
    m_Redirects++;
    Ask(url);
    return true;
}

std::string CurlTransfer::WhyNotOn(const std::string& url) const {
    if (m_Redirects == MostRedirects) return "the address leads on too often";
    const bool hasBody = m_Method != "GET" && m_Method != "HEAD" && !m_Exchange->Request.Body.empty();
    if (m_AtStranger && hasBody) return "a redirect leads the request's body elsewhere";
    return WhyRefused(url, m_Url);
}

void CurlTransfer::EndBadly(int curlCode) {
    if (curlCode != CURLE_OPERATION_TIMEDOUT) {
        const char* const words = m_Fault[0] != 0 ? m_Fault.data() : curl_easy_strerror(CURLcode(curlCode));
        m_Exchange->End(HttpState::Error, words);
        return;
    }
    curl_off_t spoken = 0;  // microseconds until the connection was ready; 0: it never was
    curl_easy_getinfo(m_Handle.get(), CURLINFO_PRETRANSFER_TIME_T, &spoken);
    m_Exchange->End(spoken == 0 ? HttpState::ConnectTimedOut : HttpState::TimedOut);
}

bool CurlTransfer::IsRedirect() const {
    if (m_Status != 301 && m_Status != 302 && m_Status != 303 && m_Status != 307 && m_Status != 308) return false;
    return std::ranges::any_of(m_Headers, [](const auto& header) { return SameHeader(header.first, "Location"); });
}

// Takes a line of the reply's head, or of the trailers that may follow a chunked body.
bool CurlTransfer::TakeHeaderLine(std::string_view line) {
    m_HeaderBytes += line.size();
    if (m_HeaderBytes > MostHeaderBytes) {
        m_Exchange->End(HttpState::Error, fmt::format("the reply's headers are longer than {} bytes", MostHeaderBytes));
        return false;
    }
    while (line.ends_with('\n') || line.ends_with('\r')) line.remove_suffix(1);
    if (line.starts_with("HTTP/")) {  // drops the headers of an interim reply or a redirect
        m_Headers.clear();
        const std::string_view status = line.substr(std::min(line.find(' '), line.size() - 1) + 1, 3);
        std::from_chars(status.data(), status.data() + status.size(), m_Status);
        return true;
    }
    // It continues a header that isn't there. Only older versions of libcurl refuse such a reply by themselves.
    if (m_Headers.empty() && !m_HeadGiven && (line.starts_with(' ') || line.starts_with('\t'))) {
        m_Exchange->End(HttpState::Error, "the reply's first header begins with a space");
        return false;
    }
    const std::size_t colon = line.find(':');
    if (colon == std::string_view::npos || m_HeadGiven) return true;
    std::string_view value = line.substr(colon + 1);
    while (value.starts_with(' ') || value.starts_with('\t')) value.remove_prefix(1);
    while (value.ends_with(' ') || value.ends_with('\t')) value.remove_suffix(1);
    m_Headers.emplace_back(line.substr(0, colon), value);
    return true;
}

bool CurlTransfer::TakeBody(std::string_view bytes) {
    if (IsRedirect()) return true;
    if (!std::exchange(m_HeadGiven, true)) m_Exchange->ReceiveHead(m_Status, std::move(m_Headers));
    return m_Exchange->ReceiveBody(bytes);
}

std::size_t CurlTransfer::OnHeader(char* data, std::size_t, std::size_t size, void* transfer) {
    return static_cast<CurlTransfer*>(transfer)->TakeHeaderLine({data, size}) ? size : 0;
}

std::size_t CurlTransfer::OnBody(char* data, std::size_t, std::size_t size, void* transfer) {
    auto& self = *static_cast<CurlTransfer*>(transfer);
    self.m_IsPaused = self.m_Exchange->IsFull();
    if (self.m_IsPaused) return CURL_WRITEFUNC_PAUSE;  // libcurl gives the same bytes again later
    return self.TakeBody({data, size}) ? size : 0;
}

}  // namespace Ashvane::Engine
