#pragma once

namespace Ashvane {

// Calls visit(name, value) for each variable that a row of a table sets, in the row's order. The last three values are
// whole numbers. Names that stand for no variable are passed, too.
template <class Row, class F> void ForEachVariable(const Row& row, F visit) {
    visit(row.VariableName0, row.VariableValue0);
    visit(row.VariableName1, row.VariableValue1);
    visit(row.VariableName2, row.VariableValue2);
    visit(row.VariableName3, row.VariableValue3);
    visit(row.VariableName4, row.VariableValue4);
    if constexpr (requires { row.VariableName5; }) {
        visit(row.VariableName5, row.VariableValue5);
        visit(row.VariableName6, row.VariableValue6);
        visit(row.VariableName7, row.VariableValue7);
    }
}

}  // namespace Ashvane
