#pragma once

#include "engine/data/Json.h"
#include "kit/services/Fwd.h"

namespace Halvexkit {

// What a newer version of the app has stored in the profile and this one doesn't know. It is written again as it came.
class UnknownMembers {
public:
    template <class F> void Take(const Engine::Json& stored, F isKnown) {
        for (const auto& [name, value] : stored.Members()) {
            if (!isKnown(name)) m_Members.Set(name, value);
        }
    }
    void AddTo(Engine::Json& written) const {
        for (const auto& [name, value] : m_Members.Members()) written.Set(name, value);
    }
    void Clear() { m_Members = {}; }

private:
    Engine::Json m_Members;
};

}  // namespace Halvexkit
