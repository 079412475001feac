#pragma once

namespace Ashvane::Engine::Files {

enum class Folder;
struct Outcome;

}  // namespace Ashvane::Engine::Files
