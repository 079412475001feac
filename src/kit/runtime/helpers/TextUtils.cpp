/*
 * Formats numbers, sizes and JSON for display, hashes and filters texts, and converts player ids
 * and link parameters. The filters Validate and ValidateEx both go through RemoveEmoji, each with
 * its own expression. The two id functions undo each other only while the configured offset stays
 * the same.
 */
#include "kit/runtime/helpers/TextUtils.h"

#include <optional>

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/codec/Digests.h"
#include "engine/data/Faults.h"
#include "engine/data/Json.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/helpers/HexNumber.h"
#include "kit/runtime/settings/ConfigurationController.h"

namespace Halvexkit::Utils {

namespace {

// One "?" for each 16-bit unit that isn't ASCII.
std::string Ascii(std::string_view text) {
    std::string ascii;
    for (const char byte : text) {
        const auto code = static_cast<unsigned char>(byte);
        if (code < 0x80) ascii += byte;
        if (code >= 0xC0) ascii.append(code >= 0xF0 ? 2 : 1, '?');  // the first byte of a character's UTF-8 sequence
    }
    return ascii;
}

// Calls take(part) for each part of the text between separators.
template <class F> void Split(std::string_view text, char separator, F&& take) {
    // An empty text still gives one empty part, and "a&&b" gives three, the middle one empty.
    while (true) {
        const std::size_t end = text.find(separator);
        take(text.substr(0, end));
        if (end == std::string_view::npos) return;
        text.remove_prefix(end + 1);
    }
}

}  // namespace

std::string FormatNumber(std::int64_t number) { return Engine::Format("{0:N0}", number); }

std::string FormatNumber(float number) { return Engine::Format("{0:N0}", number); }

std::string FormatMoney(float amount) { return Engine::Format("{0:C2}", amount); }

std::string FormatSize(float bytes) {
    constexpr float kilobyte = 1024, megabyte = 1048576;
    if (bytes <= 0) return "0K";
    // 102.4 bytes are a tenth of a kilobyte. Smaller sizes are raised to it, as they could
    // otherwise show as "0.0K". The tests must stay in rising order, since each relies on the ones
    // before.
    if (bytes < 102.4f) return "0.1K";
    if (bytes < megabyte) return Engine::Format("{0:F1}K", bytes / kilobyte);
    return Engine::Format("{0:F1}M", bytes / megabyte);
}

// No zero is put in front: 1207 becomes "7".
std::string GetLevelDisplay(int levelId) { return std::to_string(levelId % 100); }

std::string ConvertJsonString(std::string_view text) {
    Engine::Faults faults;
    const Engine::Json json = Engine::Json::Parse(text, {}, faults);
    // A valid JSON null is also returned as it was given.
    return faults || json.IsNull() ? std::string(text) : json.Text(4);
}

std::string GetMD5Hash(std::string_view text) {
    std::string digits = Engine::Codec::Hex(Engine::Codec::Md5(Ascii(text)));
    for (char& digit : digits) {
        if (digit >= 'a') digit = char(digit - 'a' + 'A');
    }
    return digits;
}

// \p{C} covers more than control characters, for example format characters such as the zero-width
// joiner.
std::string Validate(std::string_view text) { return RemoveEmoji(text, R"([\p{C}\x{10000}-\x{10FFFF}])"); }

std::string RemoveEmoji(std::string_view text, std::string_view pattern) {
    constexpr std::string_view asWritten = "(?-i)";  // `Pattern` ignores case by default
    return Engine::Pattern(std::string(asWritten) + std::string(pattern)).Replace(text, "");
}

// \u takes only four digits, so these classes contain other characters than they seem to. They must not be corrected:
// players' names that were checked with them are stored.
std::string ValidateEx(std::string_view text) {
    // The first expression is read as U+1F30, the range from "0" to U+1F5F, and "F". So "A" stays,
    // while a blank or "-", which come before "0", is removed.
    return RemoveEmoji(RemoveEmoji(text, R"([^\u1F300-\u1F5FF])"), R"([^\u1F910-\u1F918\u1F980-\u1F984\u1F9C0])");
}

std::string PlayerIdToString(std::uint64_t playerId) {
    // Lower case, without prefix or leading zeros: id 250 with an offset of 5 is shown as "ff".
    // The unsigned sum may wrap around, and the subtraction in StringToPlayerId wraps back to the
    // same id.
    return fmt::format("{:x}", playerId + ConfigurationController::Instance().PlayerIdOffset());
}

std::uint64_t StringToPlayerId(std::string_view text) {
    const std::optional<std::uint64_t> shown = HexNumber<std::uint64_t>(text);
    if (!shown) throw Engine::Error("the text is no player's id");
    return *shown - ConfigurationController::Instance().PlayerIdOffset();
}

NameValues ParseQueryString(std::string_view text) {
    NameValues values;
    // The parts below are views into this string, so it has to live until Split has finished.
    const std::string link = Engine::ValidUtf8(text);
    const std::size_t question = link.find('?');
    // Without a "?", the whole text is read as parameters. A "#" isn't treated as an end, so what
    // follows it stays in the last part.
    Split(std::string_view(link).substr(question == std::string::npos ? 0 : question + 1), '&',
          [&](std::string_view part) {
              const std::string name(part.substr(0, part.find('=')));
              const bool pair = part.size() > name.size() && part.find('=', name.size() + 1) == std::string_view::npos;
              // A repeated name keeps its last value. An empty part, as after a final "&", is
              // stored under the name "".
              values[name] = pair ? part.substr(name.size() + 1) : std::string_view();
          });
    DebugUtil::Log("a link brings {0} values", values.size());
    return values;
}

}  // namespace Halvexkit::Utils
