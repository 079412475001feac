#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Halvexkit {

// Finds listed words in a text, ignoring case, and masks them. The list is empty at first. Only change it while no
// other thread uses it.
class MaskWord {
public:
    static void SetWords(const std::vector<std::string>& words);
    static void SetWord(std::string_view word);

    static bool Check(std::string_view text);  // true when the text holds no listed word
    // Replaces each character of the listed words. When several words begin at the same place, the longest is used.
    static std::string Format(std::string_view text, std::string_view mask = "*");
};

}  // namespace Halvexkit
