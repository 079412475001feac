/*
 * Lets headers name the audio classes without including their definitions.
 */
#pragma once

namespace Ashvane::Engine {

class AudioClip;
class AudioDevice;
class AudioSource;

}  // namespace Ashvane::Engine
