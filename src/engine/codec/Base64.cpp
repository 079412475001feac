/*
 * Converts bytes to Base64 text and back, taking three bytes as four digits. Both directions rest
 * on one alphabet: the encoder indexes it, and the decoder uses a reverse table built from it at
 * compile time. Decoding refuses what encoding wouldn't write, so no two texts decode to the same
 * bytes.
 */
#include "engine/codec/Base64.h"

#include <algorithm>
#include <array>
#include <cstdint>

namespace Ashvane::Engine::Codec {

namespace {

constexpr std::string_view Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// -1 marks characters outside the alphabet. "=" is one of them, so it is refused anywhere but in
// the padding.
constexpr std::array<std::int8_t, 256> Values = [] {
    std::array<std::int8_t, 256> values{};
    values.fill(-1);
    for (std::size_t i = 0; i < Alphabet.size(); i++) values[static_cast<unsigned char>(Alphabet[i])] = std::int8_t(i);
    return values;
}();

}  // namespace

std::string ToBase64(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (std::size_t at = 0; at < bytes.size(); at += 3) {  // three bytes are four digits of six bits
        const std::size_t count = std::min<std::size_t>(bytes.size() - at, 3);
        std::uint32_t bits = 0;
        for (std::size_t i = 0; i < 3; i++)
            bits = bits << 8 | (i < count ? static_cast<unsigned char>(bytes[at + i]) : 0);
        // `count` bytes fill `count` + 1 digits: "A" gives the bits 0x410000 and the text "QQ==".
        for (std::size_t i = 0; i < 4; i++) text += i <= count ? Alphabet[bits >> (18 - 6 * i) & 63] : '=';
    }
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    if (text.size() % 4 != 0) return std::nullopt;
    const std::size_t missing = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    std::uint32_t bits = 0;
    for (std::size_t i = 0; i < text.size(); i++) {
        const int value = i < text.size() - missing ? Values[static_cast<unsigned char>(text[i])] : 0;
        if (value < 0) return std::nullopt;
        bits = bits << 6 | std::uint32_t(value);
        // Digits of earlier groups lie above bit 23, where the casts drop them, so `bits` needs no
        // reset.
        if (i % 4 == 3) bytes.append({char(bits >> 16), char(bits >> 8), char(bits)});
    }
    for (std::size_t i = 0; i < missing; i++) {  // the "=" stand for missing bytes
        // Refuses stray bits in the last digit: "QR==" would leave 0x10 here.
        if (bytes.back() != 0) return std::nullopt;
        bytes.pop_back();
    }
    return bytes;
}

}  // namespace Ashvane::Engine::Codec
