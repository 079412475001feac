#include "kit/runtime/helpers/MaskWord.h"

#include <algorithm>
#include <unordered_map>

#include "engine/base/PerWorld.h"
#include "engine/base/Text.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

namespace {

// By text in lower case: true for a listed word, false for the beginning of one.
struct WordTable {
    std::unordered_map<std::string, bool> Words;
};

struct Character {
    std::string_view Text;
    std::string Lower;
};

std::vector<Character> Characters(std::string_view text) {
    std::vector<Character> characters;
    while (!text.empty()) {
        std::size_t size = 1;
        while (size < text.size() && (text[size] & 0xC0) == 0x80) size++;
        const std::string_view character = text.substr(0, size);
        characters.push_back({character, Engine::Utf16::ToLower(character)});
        text.remove_prefix(size);
    }
    return characters;
}

// The length of the longest listed word that begins here, in characters; 0 for none.
std::size_t WordAt(const std::vector<Character>& text, std::size_t start) {
    const auto& words = Engine::PerWorld<WordTable>().Words;
    std::string piece;
    std::size_t found = 0;
    for (std::size_t end = start; end < text.size(); end++) {
        piece += text[end].Lower;
        const auto known = words.find(piece);
        if (known == words.end()) break;
        if (known->second) found = end + 1 - start;
    }
    return found;
}

}  // namespace

void MaskWord::SetWords(const std::vector<std::string>& words) {
    for (const std::string& word : words) SetWord(word);
}

void MaskWord::SetWord(std::string_view word) {
    if (word.empty()) return;
    auto& words = Engine::PerWorld<WordTable>().Words;
    std::string piece;
    for (const Character& character : Characters(word)) words.try_emplace(piece += character.Lower, false);
    words[piece] = true;
}

bool MaskWord::Check(std::string_view text) {
    const std::vector<Character> characters = Characters(text);
    for (std::size_t at = 0; at < characters.size(); at++) {
        if (WordAt(characters, at) > 0) return false;
    }
    return true;
}

std::string MaskWord::Format(std::string_view text, std::string_view mask) {
    const std::vector<Character> characters = Characters(text);
    std::string result;
    for (std::size_t at = 0; at < characters.size();) {
        const std::size_t length = WordAt(characters, at);
        for (std::size_t i = at; i < at + length; i++) {
            for (int unit = Engine::Utf16::Length(characters[i].Text); unit > 0; unit--) result += mask;
        }
        if (length == 0) result += characters[at].Text;
        at += std::max<std::size_t>(length, 1);
    }
    return result;
}

}  // namespace Halvexkit
