#pragma once

#include <memory>

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

// An authored tree of objects. The original is never woken; instances are copies.
class Template : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;
    void SetOriginal(std::unique_ptr<SceneObject> original) { m_Original = std::move(original); }
    bool HasOriginal() const { return m_Original != nullptr; }  // false while its file is being read
    const SceneObject& Original() const { return *m_Original; }

private:
    std::unique_ptr<SceneObject> m_Original;
};

}  // namespace Ashvane::Engine
