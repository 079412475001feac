/*
 * Splits and joins delimited texts, maps a fraction onto a range of integers and strips long UTF-8
 * characters. Both decoders share one splitter and differ only in their delimiter.
 */
#include "plugins/helpers/Util.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

#include "kit/services/plugins/Constants.h"

namespace Plexor {

namespace {

// With ',' as the delimiter, "a,,b," gives "a", "", "b" and "". The piece after the last delimiter
// is added even when it is empty.
std::vector<std::string> Split(std::string_view text, char delimiter) {
    std::vector<std::string> pieces;
    if (text.empty()) return pieces;
    for (std::size_t end = text.find(delimiter); end != text.npos; end = text.find(delimiter)) {
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + 1);
    }
    pieces.emplace_back(text);
    return pieces;
}

}  // namespace

std::vector<std::string> Util::DecodeEngineMessage(std::string_view message) {
    return Split(message, Constants::kEngineSendMessageDelimiter);
}

std::vector<std::string> Util::DecodeStructString(std::string_view text) {
    return Split(text, Constants::kStructDelimiter);
}

std::string Util::EncodeStructString(const std::vector<std::string>& parts) {
    std::string text;
    for (const std::string& part : parts) {
        // Compares addresses, not texts, since a later part may equal the first and still needs
        // its delimiter.
        if (&part != &parts.front()) text += Constants::kStructDelimiter;
        text += part;
    }
    return text;
}

// For 0.25 between 10 and 1: low is 1, high is 10, 9 * 0.25 = 2.25 rounds up to 3, and the result
// is 4. The bounds are 64-bit so that their difference can't overflow.
int Util::Float01MapToInteger(float value01, int a, int b) {
    const std::int64_t low = std::min(a, b), high = std::max(a, b);
    const double above = std::ceil(float(high - low) * value01);
    return int(std::clamp<double>(double(low) + above, INT32_MIN, double(high)));
}

std::string Util::RemoveEmojiFromString(std::string_view text) {
    std::string kept;
    for (std::size_t i = 0; i < text.size();) {
        // A lead byte of the form 11110xxx starts a four-byte character, which is skipped whole.
        // Shorter characters are copied byte by byte.
        const bool isLong = (static_cast<unsigned char>(text[i]) & 0xF8) == 0xF0;  // four bytes of UTF-8
        if (!isLong) kept += text[i];
        i += isLong ? 4 : 1;
    }
    return kept;
}

}  // namespace Plexor
