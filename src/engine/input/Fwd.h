#pragma once

namespace Ashvane::Engine {

class InputState;
enum class Key;

}  // namespace Ashvane::Engine
