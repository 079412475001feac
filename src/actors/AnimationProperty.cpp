/*
 * Reads and writes an `AnimationProperty` as its plain name; on reading, the constructor computes
 * the hash again.
 */
#include "actors/AnimationProperty.h"

#include "engine/data/Read.h"

namespace Ashvane {

AnimationProperty AnimationProperty::FromJson(const Engine::Json& from, Engine::Faults& faults) {
    std::string name;
    Engine::Read(from, name, faults);
    return name;
}

Engine::Json AnimationProperty::ToJson() const { return m_Name; }

}  // namespace Ashvane
