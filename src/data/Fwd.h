#pragma once

namespace Tables {

class Table;
class TableReader;
struct Prop;

}  // namespace Tables

namespace Ashvane {

class ArchiveSystem;
class DataTableSystem;
class LocalizationSystem;
struct LevelReward;
struct RoleInformation;

}  // namespace Ashvane
