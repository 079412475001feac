#pragma once

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Arranges the active child rectangles in cells, row by row from the upper left corner. They keep their size and are
// centred in their cells.
class ListLayout : public Component {
public:
    int Columns = 1;
    Vector2 Cell{100, 100};

    void Arrange();  // the frame's layout step
    float Height() const;

protected:
    void OnEnable() final;
    void OnDisable() final;

private:
    template <class F> void ForEachShown(F&& visit) const;
};

}  // namespace Ashvane::Engine
