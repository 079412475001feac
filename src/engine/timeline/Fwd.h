/*
 * Lets headers name the timeline types without including their definitions.
 */
#pragma once

namespace Ashvane::Engine {

class TimelineClip;
class TimelinePlayer;
struct TimelineOutput;

}  // namespace Ashvane::Engine
