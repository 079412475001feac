#pragma once

namespace Halvexkit {

enum class HapticTypes { Selection, Success, Warning, Failure, Light, Medium, Heavy, None };

}  // namespace Halvexkit
