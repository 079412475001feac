/*
 * Checks that the translation check names texts without a translation and, if asked to,
 * translations without a text.
 */
#include "engine/app/CheckTranslations.h"

#include <gmock/gmock.h>

#include "engine/app/World.h"
#include "engine/assets/ContentNotes.h"
#include "engine/base/PerWorld.h"
#include "support/SmallContent.h"

namespace Ashvane::Engine {
namespace {

TEST(CheckTranslations, ALanguageHasAllTextsAndNoOthers) {
    SmallContent content;
    content.Add("German", "translation", R"({"Skip": "Weiter", "Start": "Los"})");
    const World world(content.Path());
    // Each text with the place it comes from. "Level 1" and "J" have no translation either, yet
    // only "Begin" may be reported.
    PerWorld<ContentNotes>().Texts = {{"Begin", "Title"}, {"Skip", "Film"}, {"Level 1", "Card"}, {"J", "Keys"}};
    Faults faults;
    CheckTranslations(false, faults);
    EXPECT_THAT(faults.Texts, testing::ElementsAre("Title: \"Begin\" isn't translated: add it to German"));
    CheckTranslations(true, faults);
    // The second call adds to the same faults, so its own report is the last one.
    EXPECT_EQ(faults.Texts.back(), "German: \"Start\" stands nowhere else any more: take its line out");
}

}  // namespace
}  // namespace Ashvane::Engine
