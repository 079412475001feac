/*
 * Keeps variables as shared pointers in a vector whose first m_Count entries are in use.
 * `Initialize` and `Copy` fill entries through `Append`, the lookups and modifier methods go over
 * the used ones only, and `Dispose` sets the count back so that the pooled container can be filled
 * again. After `CopyReferenceFrom`, a variable may belong to several containers, so a change
 * through one shows in the others.
 */
#include "variables/VariableContainer.h"

#include <algorithm>

#include "core/pools/ObjectPool.h"

namespace Ashvane {

void VariableContainer::Initialize(std::span<const VariableDefine> defines) {
    for (const VariableDefine& define : defines) {
        // The assignment overwrites name, GUID, value and modifiers of a reused entry.
        if (define.Enable) Append() = VariableRef(define);
    }
}

VariableContainer& VariableContainer::Copy() const {
    VariableContainer& copy = ObjectPool<VariableContainer>::Get();
    for (const Shared& variable : Variables()) copy.Append() = *variable;
    return copy;
}

void VariableContainer::Dispose() {
    for (Shared& variable : Variables()) {
        // Clearing it would take the modifiers from the other container too, and reusing it would
        // overwrite its values there.
        if (variable.use_count() > 1) variable.reset();  // another container still shares the variable
        if (variable != nullptr) variable->ClearModifiers();
    }
    m_Count = 0;
}

// Reuses the container's spare variables: every bullet copies its ability's variables, and this avoids allocations.
VariableRef& VariableContainer::Append() {
    if (m_Count == m_Variables.size()) m_Variables.emplace_back();
    Shared& shared = m_Variables[m_Count++];
    // Null in a new entry, or where `Dispose` gave up a shared variable.
    if (shared == nullptr) shared = std::make_shared<VariableRef>();
    return *shared;
}

VariableRef* VariableContainer::FindByName(std::string_view name) const {
    const auto found =
        std::ranges::find(Variables(), name, [](const Shared& each) -> std::string_view { return each->Name(); });
    return found != Variables().end() ? found->get() : nullptr;
}

// Returns the entry itself rather than the variable, because `CopyReferenceFrom` needs the shared
// pointer. It is valid until the vector grows.
const VariableContainer::Shared* VariableContainer::FindByGUID(std::string_view guid) const {
    const auto found =
        std::ranges::find(Variables(), guid, [](const Shared& each) -> std::string_view { return each->GUID(); });
    return found != Variables().end() ? &*found : nullptr;
}

float VariableContainer::GetByGUID(std::string_view guid, float fallbackValue) const {
    const Shared* const found = FindByGUID(guid);
    return found != nullptr ? (*found)->Value() : fallbackValue;
}

bool VariableContainer::GetByName(std::string_view name, float& value, float fallbackValue) const {
    const VariableRef* const found = FindByName(name);
    value = found != nullptr ? found->Value() : fallbackValue;
    return found != nullptr;
}

bool VariableContainer::GetSourceByName(std::string_view name, float& value, float fallbackValue) const {
    const VariableRef* const found = FindByName(name);
    value = found != nullptr ? found->SourceValue() : fallbackValue;
    return found != nullptr;
}

bool VariableContainer::SetByName(std::string_view name, float value) {
    // An empty name could otherwise match a variable that was declared without one.
    VariableRef* const found = name.empty() || name == InvalidName ? nullptr : FindByName(name);
    if (found != nullptr) found->SetValue(value);
    return found != nullptr;
}

void VariableContainer::CopyValueFrom(const VariableContainer& source) {
    for (const Shared& variable : Variables()) {
        // The modified value becomes the plain one here: 10 with a doubling modifier in `source`
        // is stored as 20, and this variable's own modifiers then apply to the 20.
        if (const Shared* const from = source.FindByGUID(variable->GUID())) variable->SetValue((*from)->Value());
    }
}

void VariableContainer::CopyReferenceFrom(const VariableContainer& source) {
    for (Shared& variable : Variables()) {
        // The entry keeps its place, so the order of declaration still decides between equal
        // names.
        if (const Shared* const from = source.FindByGUID(variable->GUID())) variable = *from;
    }
}

void VariableContainer::AddModifier(std::string_view name, const VariableModifier& modifier) {
    for (const Shared& variable : Variables()) {
        if (variable->Is(name)) variable->AddModifier(modifier);
    }
}

void VariableContainer::RemoveModifier(std::string_view name, const VariableModifier& modifier) {
    for (const Shared& variable : Variables()) {
        if (variable->Is(name)) variable->RemoveModifier(modifier);
    }
}

}  // namespace Ashvane
