#include "SilentLookups.h"

#include <dlfcn.h>
#include <netdb.h>

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <string_view>

namespace Ashvane::Engine {

namespace {

// A test that waits for a lookup fails after this time, instead of never.
constexpr std::chrono::seconds Patience{20};

struct {
    std::mutex Lock;
    std::condition_variable Change;
    bool AreSilent = false;
    int Waiting = 0;
} Lookups;

}  // namespace

SilentLookups::SilentLookups() {
    const std::lock_guard lock(Lookups.Lock);
    Lookups.AreSilent = true;
}

SilentLookups::~SilentLookups() {
    std::unique_lock lock(Lookups.Lock);
    Lookups.AreSilent = false;
    Lookups.Change.notify_all();
    Lookups.Change.wait(lock, [] { return Lookups.Waiting == 0; });
}

void SilentLookups::Await(int count) const {
    std::unique_lock lock(Lookups.Lock);
    Lookups.Change.wait_for(lock, Patience, [&] { return Lookups.Waiting >= count; });
}

int SilentLookups::Waiting() const {
    const std::lock_guard lock(Lookups.Lock);
    return Lookups.Waiting;
}

}  // namespace Ashvane::Engine

using namespace Ashvane::Engine;

// Takes the place of the system's function in this program and its libraries.
extern "C" int getaddrinfo(const char* host, const char* service, const addrinfo* hints, addrinfo** found) {
    static const auto system = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    if (host == nullptr || std::string_view(host) != SilentLookups::Host) return system(host, service, hints, found);
    std::unique_lock lock(Lookups.Lock);
    Lookups.Waiting++;
    Lookups.Change.notify_all();
    Lookups.Change.wait_for(lock, Patience, [] { return !Lookups.AreSilent; });
    Lookups.Waiting--;
    Lookups.Change.notify_all();
    return EAI_AGAIN;
}
