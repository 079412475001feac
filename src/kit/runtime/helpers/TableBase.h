#pragma once

namespace Halvexkit {

// A row of the kit's own tables.
class TableBase {
public:
    virtual ~TableBase() = default;
    virtual int GetID() const { return 0; }
};

}  // namespace Halvexkit
