#pragma once

namespace Ashvane {

class AudioElement;
class AudioSystem;

}  // namespace Ashvane
