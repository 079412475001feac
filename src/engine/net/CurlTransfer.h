#pragma once

#include <array>
#include <chrono>
#include <cstddef>
#include <memory>
#include <string>
#include <string_view>

#include "engine/net/HttpMessages.h"

namespace Ashvane::Engine {

class HttpExchange;

// One request in libcurl, including its redirects. Used only on the transport's thread.
class CurlTransfer {
public:
    CurlTransfer(std::shared_ptr<HttpExchange> exchange, const std::string& certificates);

    void* Handle() const { return m_Handle.get(); }
    bool GivenUp() const;
    // Continues a transfer that had paused, unless too much is still waiting for the caller: true then.
    bool StaysPaused();
    bool Begin();  // false when the request failed at once
    // Called when libcurl has finished: true when a redirect was followed, false when the request has ended.
    bool GoesOn(int curlCode);

private:
    static constexpr int MostRedirects = 5;
    static constexpr std::size_t MostHeaderBytes = 300'000;

    std::string WhyNotOn(const std::string& url) const;

    void Ask(const std::string& url);
    void SetUp();
    void SetMethod();
    void SetHeaders();
    bool SendOn();
    void EndBadly(int curlCode);
    bool IsRedirect() const;
    bool TakeHeaderLine(std::string_view line);  // false, here and below: no more of the reply is wanted
    bool TakeBody(std::string_view bytes);
    static std::size_t OnHeader(char* data, std::size_t, std::size_t size, void* transfer);
    static std::size_t OnBody(char* data, std::size_t, std::size_t size, void* transfer);

    std::shared_ptr<HttpExchange> m_Exchange;
    const std::string m_Certificates;
    std::unique_ptr<void, void (*)(void*)> m_SentHeaders;
    std::array<char, 256> m_Fault{};                  // libcurl's error text
    std::unique_ptr<void, void (*)(void*)> m_Handle;  // declared after what it uses, so that it is destroyed first
    std::chrono::steady_clock::time_point m_Deadline;
    std::string m_Method, m_Url;
    int m_Status = 0, m_Redirects = 0;
    HttpHeaders m_Headers;
    std::size_t m_HeaderBytes = 0;
    bool m_HeadGiven = false;
    bool m_IsPaused = false;
    bool m_AtStranger = false;  // a redirect has led to another scheme, host or port
};

}  // namespace Ashvane::Engine
