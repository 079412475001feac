#pragma once

#include "data/rows/Rows.h"

namespace Tables {

// Calls visit(column) for each column that players read. Its texts are in English, and `DataTableSystem` translates
// them.
template <class F> void ForEachShownColumn(F&& visit) {
    visit(&Authority::Name);
    visit(&DramaSentence::Text);
    visit(&Flagstone::GodName);
    visit(&Flagstone::GodTitle);
    visit(&Global::QualityName);
    visit(&GodWish::Name);
    visit(&GodWish::Description);
    visit(&GodWish::DisplayVariableName);
    visit(&Monster::Name);
    visit(&Prop::Alias);
    visit(&Role::Name);
    visit(&Role::Backstory);
}

}  // namespace Tables
