#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "core/pools/IPoolDisposable.h"
#include "engine/base/Tracked.h"
#include "variables/VariableRef.h"

namespace Ashvane {

// The variables of one running ability, bullet or trap, in the order of their declaration. Of variables with the same
// name, the first is used. Containers come from `ObjectPool<VariableContainer>`.
class VariableContainer : public Engine::Tracked, public IPoolDisposable {
public:
    static constexpr std::string_view InvalidName = "0";  // stands in the tables for no variable

    void Initialize(std::span<const VariableDefine> defines);  // adds the enabled variables
    // The copy has the current, modified values but no modifiers. The caller releases it to the pool.
    VariableContainer& Copy() const;
    void Dispose() override;

    float GetByGUID(std::string_view guid, float fallbackValue) const;
    bool GetByName(std::string_view name, float& value, float fallbackValue = 0) const;
    bool GetSourceByName(std::string_view name, float& value, float fallbackValue = 0) const;  // without modifiers
    bool SetByName(std::string_view name, float value);  // false when there is no such variable

    // These take over the variables that have the same GUIDs in `source`, such as those of the creator of a bullet.
    void CopyValueFrom(const VariableContainer& source);
    void CopyReferenceFrom(const VariableContainer& source);  // both containers share these variables from now on

    // These affect every variable for which `VariableDefine::IsSameVariable` holds.
    void AddModifier(std::string_view name, const VariableModifier& modifier);
    void RemoveModifier(std::string_view name, const VariableModifier& modifier);

private:
    using Shared = std::shared_ptr<VariableRef>;

    std::span<const Shared> Variables() const { return {m_Variables.data(), m_Count}; }
    std::span<Shared> Variables() { return {m_Variables.data(), m_Count}; }
    VariableRef* FindByName(std::string_view name) const;
    const Shared* FindByGUID(std::string_view guid) const;
    VariableRef& Append();

    std::vector<Shared> m_Variables;  // more than m_Count: the rest are spare ones of earlier uses
    std::size_t m_Count = 0;
};

}  // namespace Ashvane
