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
    std::string Method, Url, Body;  // the body is sent when it isn't empty
    HttpHeaders Headers;
    float ConnectSeconds = 20;  // until the server can be spoken to
    float TotalSeconds = 60;    // real time from the sending to the last byte, streamed or not
    bool KeepAlive = true;      // whether the connection may serve later requests
    bool Streaming = false;     // hand over the body piece by piece
    std::size_t FragmentBytes = 1 << 20;

    void SetHeader(std::string name, std::string value);  // replaces, whatever the case; throws when it can't be one
};

struct HttpReply {
    int Status = 0;
    std::string Body;  // empty when streaming
    HttpHeaders Headers;

    std::vector<std::string> Header(std::string_view name) const;  // all values of that name, in any case
    bool Success() const { return (Status >= 200 && Status <= 299) || Status == 304; }
};

// How a request ended. The reply counts when it has finished, whatever its status.
struct HttpResult {
    HttpState State = HttpState::Initial;
    HttpReply Reply;
    std::string Failure;  // may say more of an error
};

}  // namespace Ashvane::Engine
