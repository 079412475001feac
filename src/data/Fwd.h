#pragma once

namespace Tables {

class Table;
class TableReader;

}  // namespace Tables
