#pragma once

#include "engine/assets/Asset.h"
#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

// A picture loaded from a file.
class Texture : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;
    const Pixels& Picture() const { return m_Picture; }
    Vector2 Size() const { return {float(m_Picture.Width()), float(m_Picture.Height())}; }  // in texels

protected:
    Pixels m_Picture{0, 0, true};
};

// A picture for the UI or an effect.
class Sprite : public Texture {
public:
    void Load(const AssetFile& file, Faults& faults) override;

    Vector4 Border;  // left, bottom, right, top: texels that keep their size when the picture is stretched
};

}  // namespace Ashvane::Engine
