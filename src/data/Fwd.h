#pragma once

namespace Tables {

class Table;
class TableReader;

}  // namespace Tables

namespace Ashvane {

class ArchiveSystem;
class DataTableSystem;
class LocalizationSystem;
struct RoleInformation;

}  // namespace Ashvane
