/*
 * Loads every asset that the store lists, runs checks over what was loaded and counts the
 * mistakes. Some checks add to a Faults list, while others, such as loading and Rig, only log;
 * Told listens to the log and so gathers both kinds once the faults are written out. The order
 * matters: the notes are switched on before loading, and the assets stay held until all checks are
 * done.
 */
#include "engine/app/CheckContent.h"

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <set>
#include <string>
#include <system_error>
#include <utility>

#include <fmt/format.h>

#include "engine/animation/Animator.h"
#include "engine/animation/Rig.h"
#include "engine/app/CheckTranslations.h"
#include "engine/app/Start.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/ContentNotes.h"
#include "engine/assets/Held.h"
#include "engine/assets/Template.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "engine/data/Kinds.h"
#include "engine/files/Files.h"
#include "engine/navigation/Columns.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Typeface.h"

namespace Ashvane::Engine {

namespace {

// Checks that other code added to this world with AddContentCheck. They have to be added before
// CheckContent runs, which calls them in the order of adding.
struct ContentChecks {
    std::vector<void (*)(Faults&)> All;
};

// Collects the mistakes that are logged.
struct Told : Tracked {
    // A set, so a message that is logged several times counts as one mistake.
    std::set<std::string> Lines;

    Told() { Log::Written().Add(Bind<&Told::Keep>(*this)); }
    void Keep(const std::string& text, const std::string& stack, LogLevel level) {
        if (level != LogLevel::Log) Lines.insert(text);
    }
};

// Adds a fault for each reference that the file leaves out. `written` is the component with all of its members, `place`
// that of `authored`.
void CheckReferences(const Json& written, const Json& authored, const std::string& place, Faults& faults) {
    const auto check = [&](const Json& value, const Json& own, const std::string& name) {
        // A value that the file leaves out has no place of its own, so its path is built from the
        // parent's: `Icon` missing below `a/Parts` is reported as `a/Parts/Icon`.
        const std::string below = own.IsNull() ? place + "/" + name : own.Where();
        if (value.IsNull() && own.IsNull()) faults.AddAt(below, "it is missing");  // a wrong name was already reported
        // Goes down even where the file has nothing, so references inside a structure that was
        // left out are found too.
        CheckReferences(value, own, below, faults);
    };
    for (const auto& [name, value] : written.Members()) check(value, authored[name], name);
    // Items use their index as the name, so the third one ends in `/2`.
    for (std::size_t i = 0; i < written.Items().size(); i++) check(written.At(i), authored.At(i), std::to_string(i));
}

// Looks at all three sides for negative values, but holds only the first and third against
// WidestWorld; the height has no upper limit here. A size of 1, -2, 1 gives one fault.
void CheckBox(const Json& size, Faults& faults) {
    const double least = std::min({size.At(0).Number(), size.At(1).Number(), size.At(2).Number()});
    if (least < 0) faults.Add(size, "a collider can't be smaller than 0");
    if (std::max(size.At(0).Number(), size.At(2).Number()) > WidestWorld) {
        faults.Add(size, fmt::format("a collider can't be larger than {} metres", WidestWorld));
    }
}

void CheckPart(const ContentNotes::Part& part, Faults& faults) {
    const Component* const component = part.Thing.Get();
    if (component == nullptr) return;  // its file has faults, which were already reported
    const Json& authored = part.Authored;
    // Overrides are spared the search for missing references; their box sizes and letters are
    // still checked below.
    if (!part.IsOverride) {
        CheckReferences(Kinds<Component>::Write(*component), authored, authored.Where(), faults);
    }
    if (dynamic_cast<const BoxCollider*>(component) != nullptr) CheckBox(authored["Size"], faults);
    if (dynamic_cast<const Text*>(component) != nullptr) {
        const Json& content = authored["Content"];
        PerWorld<Typeface>().CheckLetters(content.ValueText(), content.Where(), faults);
    }
}

// Compares exact classes: a class derived from `wanted` doesn't count. For a template, one
// matching component on its original object is enough; objects below it aren't searched.
bool HasClass(const Asset& asset, const std::type_info& wanted) {
    if (typeid(asset) == wanted) return true;
    const auto* const figure = dynamic_cast<const Template*>(&asset);
    return figure != nullptr && std::ranges::any_of(figure->Original().Components(), [&](const auto& component) {
               const Component& part = *component;
               return typeid(part) == wanted;
           });
}

void CheckNotes(Faults& faults) {
    const ContentNotes& notes = PerWorld<ContentNotes>();
    for (const ContentNotes::Part& part : notes.Parts) CheckPart(part, faults);
    for (const auto& [address, place, wanted] : notes.Names) {
        const auto asset = Held<Asset>::Now(address);
        // An address without an asset is passed over, since there is no class to compare.
        if (!asset || HasClass(*asset.Get(), *wanted)) continue;
        faults.AddAt(place, fmt::format("\"{}\" is no {}", address, ReadableName(wanted->name())));
    }
}

// Rig itself logs parts that an animation moves and the figure lacks.
void CheckAnimations(const Asset& asset) {
    const auto* const figure = dynamic_cast<const Template*>(&asset);
    if (figure == nullptr) return;
    for (const Animator* const animator : figure->Original().Below<Animator>(true)) {
        // The Rig is built only for what its constructor logs, and dropped at once. Told turns
        // these messages into mistakes.
        if (animator->Machine) Rig(animator->Object(), *animator->Machine);
    }
}

// Finds files that no catalogue names, in folders that have named files of the same type. A file with the name of an
// asset isn't among them: another file has replaced it.
void CheckFolders(Faults& faults) {
    const AssetStore& store = PerWorld<AssetStore>();
    std::set<std::filesystem::path> named;
    std::set<std::pair<std::filesystem::path, std::filesystem::path>> sorts;  // pairs of folder and extension
    for (const std::string& address : store.Addresses()) {
        const std::filesystem::path file = store.FileOf(address);
        named.insert(file);
        // Files without a folder add no pair, so the top folder isn't searched. If `ui/a.png` is
        // named, a stray `ui/b.png` is reported, but `ui/b.txt` isn't unless some `.txt` file in
        // `ui` is named.
        if (file.has_parent_path()) sorts.emplace(file.parent_path(), file.extension());
    }
    for (const auto& [folder, extension] : sorts) {
        // With an error code, a folder that can't be opened counts as empty instead of throwing.
        std::error_code none;
        const std::string place = Files::Path(Files::Folder::Content, folder.string());
        for (const auto& entry : std::filesystem::directory_iterator(place, none)) {
            const std::filesystem::path name = entry.path().filename(), file = folder / name;
            if (name.extension() != extension || name == "catalogue.json" || named.contains(file)) continue;
            // An address may be the bare name or the whole path, so `ui/b.png` is looked up both
            // as `b` and as `ui/b.png`.
            if (store.Knows(name.stem().string()) || store.Knows(file.string())) continue;
            faults.AddAt(file.string(), "no catalogue names it");
        }
    }
}

}  // namespace

void AddContentCheck(void (*check)(Faults&)) { PerWorld<ContentChecks>().All.push_back(check); }

bool CheckContent(const Faults& found) {
    // Has to exist before the first asset is loaded, or the mistakes logged by loading would be
    // missed.
    const Told told;
    AssetStore& store = PerWorld<AssetStore>();
    PerWorld<ContentNotes>().AreTaken = true;
    const std::vector<std::string> addresses = store.Addresses();
    std::vector<Asset*> loaded;
    for (const std::string& address : addresses) {
        if (Asset* const asset = store.Hold(address)) loaded.push_back(asset);  // a failed load was logged
    }
    Faults faults;
    for (const Asset* const asset : loaded) CheckAnimations(*asset);
    CheckFolders(faults);
    CheckFirstScenes(faults);
    for (const auto check : PerWorld<ContentChecks>().All) check(faults);
    CheckNotes(faults);  // after the others, which may add names and texts
    // The first argument is worked out before the call, so it covers faults from everything above
    // but none that CheckTranslations adds itself.
    CheckTranslations(!found && told.Lines.empty() && !faults, faults);
    for (const std::string& text : faults.Texts) Log::Write(LogLevel::Error, text);
    // The faults were just logged and are thus in told.Lines already; adding faults.Texts would
    // count them twice. With 2 faults in `found`, 1 message from loading and 3 new faults, all
    // different, the sum is 6.
    const std::size_t mistakes = found.Texts.size() + told.Lines.size();
    // Each successful Hold is matched by one Release, only now, because the checks use the assets
    // and the components in the notes.
    for (Asset* const asset : loaded) store.Release(*asset);
    std::cout << fmt::format("{} assets, {} mistake{}\n", addresses.size(), mistakes, mistakes == 1 ? "" : "s");
    return mistakes == 0;
}

}  // namespace Ashvane::Engine
