#include "kit/runtime/helpers/DateText.h"

#include <unicode/datefmt.h>
#include <unicode/smpdtfmt.h>
#include <unicode/timezone.h>

#include <memory>

#include "engine/base/Error.h"

namespace Halvexkit {

namespace {

std::string Written(icu::DateFormat* format, LocalTime time) {
    if (format == nullptr) throw Engine::Error("dates can't be written on this system");
    format->setTimeZone(*icu::TimeZone::getGMT());  // `time` is local already, so the library must not convert it
    icu::UnicodeString text;
    std::string bytes;
    format->format(double(time.time_since_epoch().count()), text).toUTF8String(bytes);
    return bytes;
}

// Converts the pattern to that of the ICU library, in which all other letters must be quoted.
std::string Translated(std::string_view pattern) {
    std::string result;
    for (std::size_t at = 0; at < pattern.size();) {
        const char letter = pattern[at];
        const std::size_t end = std::min(pattern.find_first_not_of(letter, at), pattern.size());
        const std::size_t count = end - at;
        at = end;
        if (letter == 'f') {
            result.append(count, 'S');
        } else if (letter == 't') {
            result += 'a';
        } else if (letter == 'd' && count > 2) {
            result.append(count, 'E');
        } else if (std::string_view("yMdHhms").find(letter) != std::string_view::npos) {
            result.append(count, letter);
        } else if (letter == '\'') {
            result.append(2 * count, letter);
        } else {
            result += '\'' + std::string(count, letter) + '\'';
        }
    }
    return result;
}

}  // namespace

std::string DateText(LocalTime time) {
    const std::unique_ptr<icu::DateFormat> format(
        icu::DateFormat::createDateTimeInstance(icu::DateFormat::kShort, icu::DateFormat::kMedium));
    return Written(format.get(), time);
}

std::string DateText(LocalTime time, std::string_view pattern) {
    UErrorCode status = U_ZERO_ERROR;
    icu::SimpleDateFormat format(icu::UnicodeString::fromUTF8(Translated(pattern)), status);
    return Written(U_SUCCESS(status) ? &format : nullptr, time);
}

}  // namespace Halvexkit
