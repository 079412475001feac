#pragma once

#include "engine/ui/Fwd.h"
#include "screens/RowPicture.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Shows the name and the picture of a prop.
class PropDetailView : public ViewBase {
public:
    PropDetailView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    static void Open(int propId);

    void SetProp(int propId);  // an unknown id changes nothing

    ViewType ReturnType() const override { return ViewType::Tip; }

private:
    void Close();

    Engine::Image& m_ImagePropIcon;
    Engine::Text& m_TextPropName;
    RowPicture m_Icon;
};

}  // namespace Ashvane
