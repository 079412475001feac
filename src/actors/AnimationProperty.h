#pragma once

#include <string>
#include <string_view>

#include "engine/base/Text.h"
#include "engine/data/Fwd.h"

namespace Ashvane {

// The name of an animator state or parameter. Files hold the name, the animator uses its hash.
class AnimationProperty {
public:
    AnimationProperty() = default;
    AnimationProperty(std::string name) : m_Name(std::move(name)), m_Hash(Engine::NameHash(m_Name)) {}

    static AnimationProperty FromJson(const Engine::Json& from, Engine::Faults& faults);
    Engine::Json ToJson() const;

    const std::string& Name() const { return m_Name; }
    int Hash() const { return m_Hash; }
    operator int() const { return m_Hash; }
    bool IsName(std::string_view name) const { return m_Name == name; }

private:
    std::string m_Name;
    int m_Hash = 0;
};

}  // namespace Ashvane
