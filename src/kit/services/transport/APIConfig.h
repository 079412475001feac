#pragma once

#include <functional>
#include <map>
#include <string>

#include "kit/services/Fwd.h"

namespace Halvexkit::Network::API {

// The route of a request.
struct APIEntry {
    std::string uri = "/";        // path on the server
    std::string method = "POST";  // sent in a header: on the wire every request is a POST
    std::string scheme = "https";
    int timeout = 10;         // seconds; a longer time in the settings wins
    bool gzip = false;        // large bodies are compressed
    bool ignoreAuth = false;  // the request needs no login
};

// The routes of all requests, by the name of the message. Main thread only.
class APIConfig {
public:
    using Entries = std::map<std::string, APIEntry, std::less<>>;

    // Filled at the first call with the kit's own rows and those of the extension that the settings name. Without a
    // name, all extensions are added.
    static const Entries& APIEntries();
    static const APIEntry* Find(std::string_view request);  // none for an unknown request

    static void Load();  // adds the kit's own rows, once
};

// The extensions. Calling `Load` again has no effect.
class LeaderboardAPIConfig : public APIConfig {
public:
    static void Load();
};
class PersonasAPIConfig : public APIConfig {
public:
    static void Load();
};
class AshvaneAPIConfig : public APIConfig {  // adds no rows, but names the analytics events for outside services
public:
    static void Load();
};

}  // namespace Halvexkit::Network::API
