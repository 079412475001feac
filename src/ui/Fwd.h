#pragma once

namespace Ashvane {

class BloodElement;
class DamageCanvas;
class DamageElement;
class DynamicCanvasSystem;
class SceneLoadSystem;
class ShowRoleSystem;
class TimeLineSystem;
class VideoSystem;
class ViewSystem;

}  // namespace Ashvane
