#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <typeinfo>
#include <unordered_map>
#include <vector>

#include "engine/data/Faults.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

[[noreturn]] void ThrowNoKind(const std::type_info& type);

// Numbers the kinds of one base class in the order they are added. The part of Kinds that doesn't depend on the class.
class KindNames {
public:
    bool Add(std::string_view kind, const std::type_info& type);  // false when it is there already
    int Find(std::string_view kind) const;                        // -1 when unknown, here and below
    int Of(const std::type_info& type) const;
    // The number of the entry's "kind"; an unknown or missing kind is a fault.
    int Choose(const Json& entry, Faults& faults) const;

private:
    std::map<std::string, int, std::less<>> m_ByKind;
    std::vector<const std::type_info*> m_Types;
    mutable std::unordered_map<const std::type_info*, int> m_ByType;
};

}  // namespace Ashvane::Engine
