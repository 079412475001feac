#pragma once

#include <optional>
#include <string_view>
#include <typeinfo>

#include "engine/base/Error.h"
#include "engine/base/Tracked.h"
#include "engine/scene/SceneObject.h"
#include "ui/ViewFactory.h"

namespace Ashvane {

// How a screen stands with the others. A panel takes the place of the panel before it; a top lies over the panel and
// goes with it; a tip concerns neither. A temporary one ends when it is hidden, the others are kept.
enum class ViewType { TempPanel, TempTop, PersistentPanel, PersistentTop, Tip };

// A screen: what happens on one instance of its template. It lives as long as that.
class ViewBase : public Engine::Tracked {
public:
    ViewBase(ViewFactory::ViewId viewId, Engine::SceneObject& root) : ViewId(viewId), Root(root) {}

    const ViewFactory::ViewId ViewId;
    Engine::SceneObject& Root;
    std::optional<ViewFactory::ViewId> LastView;  // the panel before this screen, to which `BackPrePanel` leads

    virtual ViewType ReturnType() const = 0;
    bool IsPanel() const { return ReturnType() == ViewType::TempPanel || ReturnType() == ViewType::PersistentPanel; }
    bool IsTop() const { return ReturnType() == ViewType::TempTop || ReturnType() == ViewType::PersistentTop; }
    bool IsKept() const { return ReturnType() != ViewType::TempPanel && ReturnType() != ViewType::TempTop; }

    // Where later panels step back to in place of this one.
    virtual ViewFactory::ViewId WayBack() const { return ViewId; }

    // The view system calls these, which knows what else has to go. Only what isn't the current panel may hide itself.
    void Show(std::optional<ViewFactory::ViewId> lastView = {});
    void Hide();

protected:
    virtual void OnShow() {}
    virtual void OnHide() {}   // may come twice
    virtual void Destroy() {}  // of a temporary screen, before its objects end

    // A component below the root, by the object's path, or by its name alone at any depth; "" is the root itself. Where
    // the template has none, that is logged, and an unseen one is made: a broken template breaks nothing but its own
    // picture.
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
