#pragma once

namespace Ashvane::Engine {

class HttpCall;
class HttpExchange;
class HttpTransport;
class RecordingTransport;
enum class HttpState;
struct HttpReply;
struct HttpRequest;

}  // namespace Ashvane::Engine
