#pragma once

namespace Tables {

class Table;
class TableReader;
struct Prop;
struct Skill;

}  // namespace Tables

namespace Ashvane {

class ArchiveSystem;
class DataTableSystem;
class LocalizationSystem;
struct LevelReward;
struct RoleInformation;

}  // namespace Ashvane
