#pragma once

namespace Ashvane::Engine::Files {

enum class Place;
struct Outcome;

}  // namespace Ashvane::Engine::Files
