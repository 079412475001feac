#pragma once

#include <unordered_map>

namespace Ashvane {

enum class ActorPropertyKey : int {};  // the code that stores a value chooses the number

// Additional values of an actor.
class ActorPropertyTable {
public:
    void Set(ActorPropertyKey key, float value) { m_Table[key] = value; }
    float Get(ActorPropertyKey key, float fallbackValue) const {
        const auto found = m_Table.find(key);
        return found != m_Table.end() ? found->second : fallbackValue;
    }
    void Clear(ActorPropertyKey key) { m_Table.erase(key); }

private:
    std::unordered_map<ActorPropertyKey, float> m_Table;
};

}  // namespace Ashvane
