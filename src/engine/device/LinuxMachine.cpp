/*
 * Gathers facts about the machine and its network from text files under /proc, /sys and /etc, with
 * uname and ICU for the system's name and the language. Line and Field do most of the reading:
 * they put m_Root before the path and return "" for a missing file, so ReadFacts ends up with an
 * empty text, a fallback or 0 instead of an error. ReadReachability goes through the routing
 * tables itself and keeps the best connection.
 */
#include "engine/device/LinuxMachine.h"

#include <fmt/format.h>
#include <sys/utsname.h>
#include <unicode/locid.h>

#include <algorithm>
#include <charconv>
#include <fstream>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/codec/Digests.h"
#include "engine/codec/Secrets.h"
#include "engine/files/Files.h"

namespace Ashvane::Engine {

namespace {

std::string Trimmed(std::string_view text) {
    constexpr std::string_view blank = " \t\r\n";
    const std::size_t first = text.find_first_not_of(blank);
    // Blank text must end here, because substr throws for a start of npos.
    if (first == std::string_view::npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(blank) - first + 1));
}

// Text without a leading number, or with one too large for int, gives 0. Parsing stops at the
// first other character, so "2893.202" gives 2893.
int Number(const std::string& text) {  // the number at the beginning of the text
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

// Whether a route is an active default route.
bool LeadsOut(const std::string& destination, unsigned flags) {
    constexpr unsigned up = 1;
    // A default route has a destination of zeros only, such as "00000000". The heading of the IPv4
    // table fails this test, as its second word is a column name.
    return (flags & up) != 0 && destination.find_first_not_of('0') == std::string::npos;
}

// "wwan0" and "ppp0" count as Carrier; every name without these prefixes, such as "eth0" or
// "wlan0", counts as Local.
Network KindOf(std::string_view interface) {
    const bool carrier = interface.starts_with("ww") || interface.starts_with("ppp") || interface.starts_with("rmnet");
    return carrier ? Network::Carrier : Network::Local;
}

}  // namespace

DeviceFacts LinuxMachine::ReadFacts() {
    DeviceFacts facts;
    utsname system{};
    uname(&system);
    facts.System = fmt::format("{} {} {}", system.sysname, system.release, system.machine);
    const std::string board = "/sys/devices/virtual/dmi/id/";
    // Trimming also removes the joining space when one file is missing; with both missing the
    // result is empty and "PC" is used.
    facts.Model = Trimmed(Line(board + "sys_vendor") + " " + Line(board + "product_name"));
    if (facts.Model.empty()) facts.Model = "PC";
    facts.Processor = Field("/proc/cpuinfo", "model name");
    // The file gives kilohertz: 4200000 becomes 4200. Systems without this file give 0 and take
    // the value from /proc/cpuinfo, which is in megahertz already.
    facts.ProcessorMegahertz = Number(Line("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq")) / 1000;
    if (facts.ProcessorMegahertz == 0) facts.ProcessorMegahertz = Number(Field("/proc/cpuinfo", "cpu MHz"));
    // MemTotal is in units of 1024 bytes, so "16384000 kB" becomes 16000.
    facts.MemoryMegabytes = Number(Field("/proc/meminfo", "MemTotal")) / 1024;
    facts.UniqueId = UniqueId();
    facts.Language = LanguageName(icu::Locale::getDefault().getName());
    facts.ProductName = ASHVANE_NAME;
    facts.AppVersion = ASHVANE_VERSION;
    facts.AppVersionCode = ASHVANE_VERSION_CODE;
    return facts;
}

Network LinuxMachine::ReadReachability() {
    Network best = Network::None;
    std::string line, interface, destination, gateway;
    unsigned flags = 0;
    std::ifstream routes(m_Root + "/proc/net/route");
    while (std::getline(routes, line)) {
        std::istringstream(line) >> interface >> destination >> gateway >> std::hex >> flags;
        // The maximum depends on the order None, Carrier, Local in the enum: with default routes
        // over both "wwan0" and "eth0" the result is Local.
        if (LeadsOut(destination, flags)) best = std::max(best, KindOf(interface));
    }
    std::ifstream newRoutes(m_Root + "/proc/net/ipv6_route");  // destination, its length, ... flags, interface
    while (std::getline(newRoutes, line)) {
        std::string length, skipped;
        std::istringstream fields(line);
        fields >> destination >> length;
        // Skips source, source length, next hop, metric, reference count and use count, which
        // stand between the destination's length and the flags.
        for (int i = 0; i < 6; i++) fields >> skipped;
        fields >> std::hex >> flags >> interface;
        // The length tells the default route "00" from the single address of zeros, whose length
        // is "80" in hexadecimal. The loopback interface never leads out of the machine.
        if (interface != "lo" && length == "00" && LeadsOut(destination, flags))
            best = std::max(best, KindOf(interface));
    }
    return best;
}

std::string LinuxMachine::LanguageName(const std::string& name) {
    icu::Locale locale(name.c_str());
    const std::string_view language = locale.getLanguage();
    if (language == "zh") {  // without a script in the name, the region decides between simplified and traditional
        UErrorCode status = U_ZERO_ERROR;
        // Fills in the likely script: "zh_TW" gets Hant and becomes traditional, "zh_CN" and plain
        // "zh" get Hans and become simplified.
        locale.addLikelySubtags(status);
        return std::string_view(locale.getScript()) == "Hant" ? "ChineseTraditional" : "ChineseSimplified";
    }
    // ICU has a separate name for each of the two written forms; here they share one.
    if (language == "nb" || language == "nn") return "Norwegian";
    icu::UnicodeString english;
    std::string text;
    icu::Locale(locale.getLanguage()).getDisplayLanguage(icu::Locale::getEnglish(), english).toUTF8String(text);
    return text;
}

std::string LinuxMachine::Line(const std::string& path) const {
    std::ifstream file(m_Root + path);
    std::string line;
    std::getline(file, line);
    return Trimmed(line);
}

std::string LinuxMachine::Field(const std::string& path, std::string_view name) const {
    std::ifstream file(m_Root + path);
    for (std::string line; std::getline(file, line);) {
        const std::size_t colon = line.find(':');
        // The name only has to be the beginning of the line, and the first match wins, so
        // /proc/cpuinfo gives the values of its first processor.
        if (line.starts_with(name) && colon != std::string::npos) return Trimmed(line.substr(colon + 1));
    }
    return {};
}

std::string LinuxMachine::UniqueId() const {
    std::string id = Line("/etc/machine-id");
    if (id.empty()) {  // no machine id: uses an id for this installation of the game
        // This path comes from Files and doesn't depend on m_Root.
        const std::string path = Files::Path(Files::Folder::Persistent, "device-id");
        const Files::ReadOutcome stored = Files::TryRead(path);
        id = stored.Bytes.value_or("");
        if (id.empty()) {
            id = Codec::NewGuid();
            // After a read with trouble the || stops before Write, so a stored id that couldn't be
            // read isn't overwritten. The new id then holds for this call only.
            if (!stored.Trouble.empty() || !Files::Write(path, id).Good)
                Log::Write(LogLevel::Warning, "the id of this installation can't be kept");
        }
    }
    // Other programs can read the machine id too, so only a hash with the game's name is sent to servers.
    return Codec::Hex(Codec::Sha256(ASHVANE_NAME " " + id)).substr(0, 32);
}

}  // namespace Ashvane::Engine
