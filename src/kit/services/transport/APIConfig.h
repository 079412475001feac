#pragma once

#include <functional>
#include <map>
#include <string>

#include "kit/services/Fwd.h"

namespace Halvexkit::Network::API {

// Where a request goes, and how.
struct APIEntry {
    std::string uri = "/";        // below the server's address
    std::string method = "POST";  // told in a header: on the wire every request is a POST
    std::string scheme = "https";
    int timeout = 10;         // seconds; the settings may grant more
    bool gzip = false;        // a large body may be packed
    bool ignoreAuth = false;  // needs no login
};

// Every request that may be sent, by the name of its message. Main thread only.
class APIConfig {
public:
    using Entries = std::map<std::string, APIEntry, std::less<>>;

    // Filled at the first look: with the kit's own rows, then with those of the extension that the settings name, or of
    // all extensions.
    static const Entries& APIEntries();
    static const APIEntry* Find(std::string_view request);  // none when there is no such row

    static void Load();  // adds the kit's own rows, once
};

// The extensions. Each adds its rows once.
class LeaderboardAPIConfig : public APIConfig {
public:
    static void Load();
};
class PersonasAPIConfig : public APIConfig {
public:
    static void Load();
};
class AshvaneAPIConfig : public APIConfig {  // no rows: it says which analytics events are passed on to others
public:
    static void Load();
};

}  // namespace Halvexkit::Network::API
