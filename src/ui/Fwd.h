#pragma once

namespace Ashvane {

class BloodElement;
class ClickableGraphic;
class DamageCanvas;
class DamageElement;
class DynamicCanvasSystem;
class ILevelLoadSchema;
class SceneLoadSystem;
class ShowRoleSystem;
class TimeLineInfo;
class TimeLineSystem;
class VideoSystem;
class ViewBase;
class ViewSystem;

}  // namespace Ashvane
