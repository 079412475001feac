#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Ashvane::Engine {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

enum class HttpState { Initial, Queued, Processing, Finished, Error, Aborted, ConnectTimedOut, TimedOut };

struct HttpRequest {
    std::string Method, Url, Body;  // an empty body isn't sent
    HttpHeaders Headers;
    float ConnectSeconds = 20;                      // seconds until the connection is ready
    float TotalSeconds = 60;                        // real seconds from Send to the last byte, also when streaming
    bool KeepAlive = true;                          // whether the connection may serve later requests
    bool Streaming = false;                         // gives the body in fragments while it arrives
    std::size_t MostBytes = std::size_t(16) << 20;  // longest body when not streaming; a longer one is an error
    std::size_t FragmentBytes = 1 << 20;

    // Replaces a header of the same name, ignoring case; throws when the text contains a line break.
    void SetHeader(std::string name, std::string value);
};

struct HttpReply {
    int Status = 0;
    std::string Body;  // empty when streaming
    HttpHeaders Headers;

    std::vector<std::string> Header(std::string_view name) const;  // all values of the header, ignoring case
    bool Success() const { return (Status >= 200 && Status <= 299) || Status == 304; }
};

// How a request ended. The reply is valid when State is Finished, whatever its status.
struct HttpResult {
    HttpState State = HttpState::Initial;
    HttpReply Reply;
    std::string Failure;  // details of an error; may be ""
};

}  // namespace Ashvane::Engine
