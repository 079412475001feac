#pragma once

#include <string>
#include <vector>

#include "engine/base/PerWorld.h"
#include "engine/data/Faults.h"
#include "engine/data/Values.h"

namespace Tables {

// The id of a row in content files: `Tables::RowID<Tables::Buff> BuffID;`
template <class Row> struct RowID {
    int Value = 0;
    operator int() const { return Value; }
};

// All row ids that content files have named so far, with their places, for a check against the tables.
template <class Row> struct NamedRows {
    struct Name {
        int ID;
        std::string Place;
    };
    std::vector<Name> Names;
};

}  // namespace Tables

namespace Ashvane::Engine {

template <class Row> struct Form<Tables::RowID<Row>> {
    static void Read(const Json& from, Tables::RowID<Row>& into, Faults& faults, Fit) {
        const std::size_t before = faults.Texts.size();
        ReadValue(from, into.Value, faults);
        if (faults.Texts.size() > before) return;
        PerWorld<Tables::NamedRows<Row>>().Names.push_back({into.Value, from.Where()});
    }
    static Json Write(const Tables::RowID<Row>& from) { return Json(from.Value); }
};

}  // namespace Ashvane::Engine
