/*
 * Reads variables from JSON in their short forms or as objects, and writes them through their
 * described members. Input of the wrong kind is reported in `faults`.
 */
#include "engine/base/PerWorld.h"
#include "engine/data/Read.h"
#include "variables/DescribeVariables.h"
#include "variables/NamedVariables.h"

namespace Ashvane::Engine {

void Form<Variable>::Read(const Json& from, Variable& into, Faults& faults, Fit fit) {
    const std::string text = from.IsText() ? from.ValueText() : "";
    if (from.IsNumber()) {
        float value = 0;
        ReadValue(from, value, faults);
        // Replaces the whole variable, so a GUID that it had before is dropped too.
        into = value;
    } else if (text.size() > 1 && text.front() == '$') {
        // "$Damage" is read as if it were {"m_GUID": "Damage"}. A lone "$" names nothing and is
        // reported as a wrong value below.
        Json bound;
        bound.Set("m_GUID", text.substr(1));
        ReadMembers(bound, MembersToRead(into), faults, fit);
        if (fit == Fit::Content) PerWorld<NamedVariables>().Names.push_back({text.substr(1), from.Where()});
    } else if (from.IsObject()) {
        ReadMembers(from, MembersToRead(into), faults, fit);
    } else {
        AddWrongValue(from, "a number or \"$Name\"", faults);
    }
}

Json Form<Variable>::Write(const Variable& from, bool withNulls) {
    return WriteMembers(MembersToWrite(from), withNulls);
}

void Form<VariableDefine>::Read(const Json& from, VariableDefine& into, Faults& faults, Fit fit) {
    if (from.IsText()) {
        // Also sets Enable to true and Value to 0, whatever `into` held.
        into = {.Name = from.ValueText(), .GUID = from.ValueText()};
    } else {
        ReadMembers(from, MembersToRead(into), faults, fit);
    }
    // Covers both forms: an empty text gives an empty GUID as well.
    if (into.GUID.empty()) faults.Add(from, "a variable without GUID, which nothing can be bound to");
}

Json Form<VariableDefine>::Write(const VariableDefine& from, bool withNulls) {
    return WriteMembers(MembersToWrite(from), withNulls);
}

}  // namespace Ashvane::Engine
