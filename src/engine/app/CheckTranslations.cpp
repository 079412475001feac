/*
 * Compares the English texts found in the content with each language's table, in both directions.
 * FindTexts gathers the texts from the notes once, then every translation asset is checked against
 * them: for texts that it lacks, for letters that the typeface must have, and for lines that
 * nothing uses. The notes must be complete by then, so this runs after the assets are loaded.
 */
#include "engine/app/CheckTranslations.h"

#include <algorithm>
#include <map>
#include <string>
#include <string_view>

#include <fmt/format.h>

#include "engine/assets/AssetStore.h"
#include "engine/assets/ContentNotes.h"
#include "engine/assets/Held.h"
#include "engine/base/PerWorld.h"
#include "engine/ui/Text.h"
#include "engine/ui/Translation.h"
#include "engine/ui/Typeface.h"

namespace Ashvane::Engine {

namespace {

// Keys such as "J" are the same in all languages. Labels with digits are examples of what code writes there.
bool HasWords(std::string_view text) {
    // Only lowercase letters from a to z count as a sign of words: `Play` is kept, while `OK` and
    // `Level 3` are not.
    return std::ranges::any_of(text, [](char letter) { return letter >= 'a' && letter <= 'z'; }) &&
           std::ranges::none_of(text, [](char letter) { return letter >= '0' && letter <= '9'; });
}

// The texts to translate, each with the first place where it stands.
std::map<std::string, std::string> FindTexts() {
    const ContentNotes& notes = PerWorld<ContentNotes>();
    std::map<std::string, std::string> texts;
    // emplace keeps the first entry for a text, so a place from notes.Texts wins over that of a
    // Text component with the same content.
    for (const ContentNotes::Text& text : notes.Texts) texts.emplace(text.Content, text.Place);
    for (const ContentNotes::Part& part : notes.Parts) {
        const Json& content = part.Authored["Content"];
        if (dynamic_cast<const Text*>(part.Thing.Get()) == nullptr) continue;
        texts.emplace(content.ValueText(), content.Where());
    }
    std::erase_if(texts, [](const auto& text) { return !HasWords(text.first); });
    return texts;
}

}  // namespace

void CheckTranslations(bool isWhole, Faults& faults) {
    const AssetStore& store = PerWorld<AssetStore>();
    const std::map<std::string, std::string> texts = FindTexts();
    for (const std::string& address : store.Addresses("translation")) {
        const auto language = Held<Translation>::Now(address);
        if (!language) continue;  // it can't be read, which was already reported
        const std::string file = store.FileOf(address);
        for (const auto& [text, place] : texts) {
            // The English text itself is the key and must match exactly, so a change to its
            // wording makes the old translation count as missing.
            if (language->ByEnglish.contains(text)) continue;
            faults.AddAt(place, fmt::format("{} isn't translated: add it to {}", Json(text).Text(), file));
        }
        for (const auto& [english, translated] : language->ByEnglish) {
            PerWorld<Typeface>().CheckLetters(translated, file, faults);
            // When some content couldn't be read, its texts are absent from `texts`, and their
            // translations would wrongly look unused.
            if (!isWhole || texts.contains(english)) continue;
            faults.AddAt(file, fmt::format("{} stands nowhere else any more: take its line out", Json(english).Text()));
        }
    }
}

}  // namespace Ashvane::Engine
