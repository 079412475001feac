#pragma once

#include <optional>
#include <string_view>
#include <typeinfo>

#include "engine/base/Error.h"
#include "engine/base/Tracked.h"
#include "engine/scene/SceneObject.h"
#include "ui/ViewFactory.h"

namespace Ashvane {

// How a screen relates to the others. A panel replaces the panel before it. A top lies above the current panel and
// closes with it. A tip doesn't affect other screens. Temporary screens are destroyed when they are hidden, the others
// are kept.
enum class ViewType { TempPanel, TempTop, PersistentPanel, PersistentTop, Tip };

// The code of a screen, for one instance of its template. It is destroyed with that instance.
class ViewBase : public Engine::Tracked {
public:
    ViewBase(ViewFactory::ViewId viewId, Engine::SceneObject& root) : ViewId(viewId), Root(root) {}

    const ViewFactory::ViewId ViewId;
    Engine::SceneObject& Root;
    std::optional<ViewFactory::ViewId> LastView;  // the previous panel, to which `BackPrePanel` leads

    virtual ViewType ReturnType() const = 0;
    bool IsPanel() const { return ReturnType() == ViewType::TempPanel || ReturnType() == ViewType::PersistentPanel; }
    bool IsTop() const { return ReturnType() == ViewType::TempTop || ReturnType() == ViewType::PersistentTop; }
    bool IsKept() const { return ReturnType() != ViewType::TempPanel && ReturnType() != ViewType::TempTop; }

    // The screen to which later panels return instead of this one.
    virtual ViewFactory::ViewId WayBack() const { return ViewId; }

    // For ViewSystem, which also hides other screens when it has to. A screen that isn't the current panel may hide
    // itself.
    void Show(std::optional<ViewFactory::ViewId> lastView = {});
    void Hide();

protected:
    virtual void OnShow() {}
    virtual void OnHide() {}   // may be called twice in a row
    virtual void Destroy() {}  // for temporary screens, before their objects are destroyed

    // Finds a component below the root by the object's path, or by its name alone at any depth; "" is the root itself.
    // If the template lacks it, that is logged, and an invisible object takes its place, so that the screen's code
    // still works.
    template <class T> T& Find(std::string_view path) const {
        Engine::SceneObject& object = FindObject(path);
        if (T* const found = object.Get<T>()) return *found;
        TellMissing(path, Engine::ReadableName(typeid(T).name()));
        return object.Add<T>();
    }
    Engine::SceneObject& FindObject(std::string_view path) const;

private:
    void TellMissing(std::string_view path, std::string_view what) const;
};

}  // namespace Ashvane
