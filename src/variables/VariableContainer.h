#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "core/pools/IPoolDisposable.h"
#include "engine/base/Tracked.h"
#include "variables/VariableRef.h"

namespace Ashvane {

// The numbers of one running ability, bullet or trap, in the order of their declaration; of equal names the first
// counts. Taken from and given back to `ObjectPool<VariableContainer>`.
class VariableContainer : public Engine::Tracked, public IPoolDisposable {
public:
    static constexpr std::string_view InvalidName = "0";  // what the tables write for no variable

    void Initialize(std::span<const VariableDefine> defines);  // adds those that are enabled
    VariableContainer& Copy() const;  // as they read now, on their own; whoever asks gives it back to the pool
    void Dispose() override;

    float GetByGUID(std::string_view guid, float fallbackValue) const;
    bool GetByName(std::string_view name, float& value, float fallbackValue = 0) const;
    bool GetSourceByName(std::string_view name, float& value, float fallbackValue = 0) const;  // not modified
    bool SetByName(std::string_view name, float value);                                        // false: there is none

    // From the ability that gave this one, variable by variable with the same GUID.
    void CopyValueFrom(const VariableContainer& source);
    void CopyReferenceFrom(const VariableContainer& source);  // both have one and the same from here on

    // To every variable that the name stands for: see `VariableDefine::IsSameVariable`.
    void AddModifier(std::string_view name, const VariableModifier& modifier);
    void RemoveModifier(std::string_view name, const VariableModifier& modifier);

private:
    using Shared = std::shared_ptr<VariableRef>;

    std::span<const Shared> Variables() const { return {m_Variables.data(), m_Count}; }
    std::span<Shared> Variables() { return {m_Variables.data(), m_Count}; }
    VariableRef* FindByName(std::string_view name) const;
    const Shared* FindByGUID(std::string_view guid) const;
    VariableRef& Append();

    std::vector<Shared> m_Variables;  // behind the count: spare ones of earlier runs
    std::size_t m_Count = 0;
};

}  // namespace Ashvane
