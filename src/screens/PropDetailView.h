#pragma once

#include "engine/ui/Fwd.h"
#include "screens/RowPicture.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// What a prop is called.
class PropDetailView : public ViewBase {
public:
    PropDetailView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    static void Open(int propId);

    void SetProp(int propId);  // without such a row it stays as it is

    ViewType ReturnType() const override { return ViewType::Tip; }

private:
    void Close();

    Engine::Image& m_ImagePropIcon;
    Engine::Text& m_TextPropName;
    RowPicture m_Icon;
};

}  // namespace Ashvane
