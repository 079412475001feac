#include "engine/ui/Translation.h"

#include "engine/assets/AssetFile.h"
#include "engine/assets/Held.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Read.h"

namespace Ashvane::Engine {

namespace {

struct PlayersLanguage {
    Held<Translation> Texts;
};

}  // namespace

void Translation::Use(std::string_view language) {
    PerWorld<PlayersLanguage>().Texts = Held<Translation>::Now(language);
}

std::string_view Translation::Of(std::string_view english) {
    const Held<Translation>& texts = PerWorld<PlayersLanguage>().Texts;
    if (!texts) return english;
    const auto found = texts->ByEnglish.find(english);
    return found != texts->ByEnglish.end() ? std::string_view(found->second) : english;
}

void Translation::Load(const AssetFile& file, Faults& faults) { Read(file.Tree(faults), ByEnglish, faults); }

}  // namespace Ashvane::Engine
