#pragma once

namespace Ashvane::Engine {

class VideoClip;
class VideoPlayer;

}  // namespace Ashvane::Engine
