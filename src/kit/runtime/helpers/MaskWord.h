#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Halvexkit {

// Finds listed words in a text, whatever their case, and masks them. The list is empty at first; fill it before other
// threads use it.
class MaskWord {
public:
    static void SetWords(const std::vector<std::string>& words);
    static void SetWord(std::string_view word);

    static bool Check(std::string_view text);  // true when the text holds no listed word
    // The text with each character of a listed word replaced; of several words at one place the longest.
    static std::string Format(std::string_view text, std::string_view mask = "*");
};

}  // namespace Halvexkit
