#pragma once

#include <memory>
#include <utility>

#include "engine/scene/SceneObject.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/events/SubjectAggregation.h"

namespace Halvexkit {

// Events that concern a single scene object. A copy of the object has none of its subscribers.
class ObjectSubject : public Engine::Component {
public:
    template <class T> std::shared_ptr<IEventHandler<T>> Subscribe(Engine::Listener<const T&> action) {
        return m_Container.Subscribe<T>(std::move(action));
    }
    template <class T> bool Subscribe(IEventHandler<T>& handler) { return m_Container.Subscribe<T>(handler); }
    template <class T> bool Unsubscribe(const IEventHandler<T>& handler) { return m_Container.Unsubscribe<T>(handler); }
    template <class T> T Notification() const { return m_Container.Trigger<T>(); }

private:
    SubjectAggregation m_Container;
};

// The same for a scene object that may be null or have no ObjectSubject. These functions then log a warning and do
// nothing.
namespace ObjectSubjectExtension {

inline ObjectSubject* SubjectOf(const Engine::SceneObject* object) {
    if (object == nullptr) {
        DebugUtil::LogWarning("events of an object that is none");
        return nullptr;
    }
    ObjectSubject* const subject = object->Get<ObjectSubject>();
    if (subject == nullptr) DebugUtil::LogWarning("the object {0} has no events", object->Name);
    return subject;
}

template <class T> T Notification(const Engine::SceneObject* object) {
    const ObjectSubject* const subject = SubjectOf(object);
    return subject != nullptr ? subject->Notification<T>() : T();
}
template <class T> bool Subscribe(const Engine::SceneObject* object, IEventHandler<T>& handler) {
    ObjectSubject* const subject = SubjectOf(object);
    return subject != nullptr && subject->Subscribe<T>(handler);
}
template <class T> bool Unsubscribe(const Engine::SceneObject* object, const IEventHandler<T>& handler) {
    ObjectSubject* const subject = SubjectOf(object);
    return subject != nullptr && subject->Unsubscribe<T>(handler);
}

}  // namespace ObjectSubjectExtension

}  // namespace Halvexkit
