#include "PackTables.h"

#include "AuthoredTables.h"
#include "Checker.h"
#include "Rules.h"

PackedTables PackTables(const std::string& folder, Ashvane::Engine::Faults& faults) {
    const AuthoredTables authored = AuthoredTables::Read(folder, faults);
    Checker check(authored, faults);
    CheckReferences(check);
    if (authored.AreThere) {  // otherwise these would only report consequences of known mistakes
        CheckFights(check);
        CheckHeroes(check);
        CheckWishes(check);
        CheckRooms(check);
        CheckDramas(check);
    }
    return {authored.Unread.empty() ? authored.Packed : "", check.Names().Text()};
}
