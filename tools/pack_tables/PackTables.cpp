#include "PackTables.h"

#include <fmt/format.h>

#include "AuthoredTables.h"
#include "Checker.h"
#include "Rules.h"
#include "engine/data/Json.h"
#include "engine/files/Files.h"

using namespace Ashvane::Engine;

void AddAssets(const std::string& catalogue, AssetKinds& assets, Faults& faults) {
    const std::optional<std::string> text = Files::Read(catalogue);
    if (!text) faults.Texts.push_back(fmt::format("{}: there is no such file", catalogue));
    const Json entries = Json::Parse(text.value_or("[]"), catalogue, faults);
    for (const Json& entry : entries.Items()) assets[entry["address"].ValueText()] = entry["kind"].ValueText();
}

std::string PackTables(const std::string& folder, const AssetKinds& assets, Faults& faults) {
    const AuthoredTables authored = AuthoredTables::Read(folder, faults);
    if (faults) return {};
    Checker check(authored, assets, faults);
    CheckReferences(check);
    CheckFights(check);
    CheckHeroes(check);
    CheckWishes(check);
    CheckRooms(check);
    CheckDramas(check);
    return authored.Packed;
}
