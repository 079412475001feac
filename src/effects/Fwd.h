#pragma once

namespace Ashvane {

class VFXInstance;
class VFXSystem;

}  // namespace Ashvane
