#pragma once

namespace Ashvane {

class BloodElement;
class DamageCanvas;
class DamageElement;
class DynamicCanvasSystem;
class SceneLoadSystem;
class ShowRoleSystem;
class TimeLineInfo;
class TimeLineSystem;
class VideoSystem;
class ViewSystem;

}  // namespace Ashvane
