#pragma once

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Puts the active rectangles below its object into cells, row by row from its upper left corner. They keep their size
// and stand in the middle of their cell.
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
