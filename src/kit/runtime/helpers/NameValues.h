#pragma once

#include <string>

#include "engine/data/OrderedMap.h"

namespace Halvexkit {

using NameValues = Ashvane::Engine::OrderedMap<std::string, std::string>;  // the parameters of a link

}  // namespace Halvexkit
