#pragma once

#include <string_view>

namespace Ashvane {

// A layer that the game names. Without such a layer in the project, the index is -1 and the mask is bit 31.
struct LayerDefine {
    explicit LayerDefine(std::string_view name);

    int Index;
    int Mask;

    static const LayerDefine& Default();
    static const LayerDefine& UI();
    static const LayerDefine& Player();
    static const LayerDefine& Monster();
    static const LayerDefine& Interactor();
    static const LayerDefine& Pillar();
    static const LayerDefine& Bullet();
    static const LayerDefine& Ground();
};

}  // namespace Ashvane
