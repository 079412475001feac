#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/data/Json.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

// Keys that other folders of the engine add to authored objects: "model" brings a renderer and joints, "models"
// replaces those of a template, "area" names a navigation area. Called while the tree is built, before any field is
// read.
class ObjectKeys {
public:
    using Handler = void (*)(const Json& value, SceneObject& object, Faults& faults);

    void Add(std::string key, Handler handler) { m_Handlers[std::move(key)] = handler; }
    // Objects with this key have a transform of this kind, and the key's value holds its fields: such as "rect" and
    // "RectTransform".
    void AddTransformKind(std::string key, std::string kind) { m_TransformKinds[std::move(key)] = std::move(kind); }

private:
    friend class TreeReader;
    std::map<std::string, Handler, std::less<>> m_Handlers;
    std::map<std::string, std::string, std::less<>> m_TransformKinds;
};

// Builds the objects of a template or scene file without waking them. All objects and components are created before the
// first field is read, so fields can refer to any of them. All trees of a file are read by one reader.
class TreeReader {
public:
    explicit TreeReader(Faults& faults) : m_Faults(faults) {}
    std::unique_ptr<SceneObject> Read(const Json& object);

private:
    struct Fields {
        const Json* From;
        Component* Into;
        SceneObject* Instance;  // the root of the template instance that an override belongs to
    };

    std::unique_ptr<SceneObject> Build(const Json& object, int layer);
    std::unique_ptr<SceneObject> MakeObject(const Json& object, int layer);
    std::unique_ptr<SceneObject> Instance(const Json& object);
    bool MayCopy(const SceneObject& original, const Json& from);
    void AddComponents(const Json& entries, SceneObject& object, std::size_t own);
    void AddOverrides(const Json& set, SceneObject& instance);
    void ReadPose(const Json& object, SceneObject& into);
    void CheckKeys(const Json& object);
    void ReadFields();

    Faults& m_Faults;
    bool m_IsWhole = true;      // false when a model or template is missing, so that objects may be too
    bool m_IsTooLarge = false;  // templates bring too much into the file
    std::vector<Fields> m_Fields;
};

}  // namespace Ashvane::Engine
