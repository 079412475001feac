#pragma once

#include <future>

#include "engine/assets/Asset.h"
#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

// A picture loaded from a file. It is decoded on another thread in a world that shows pictures, and never in one that
// doesn't.
class Texture : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;
    const Pixels& Picture() const;           // waits until it is decoded
    Vector2 Size() const { return m_Size; }  // in texels

protected:
    Vector2 m_Size;
    mutable Pixels m_Picture{0, 0, true};

private:
    mutable std::future<Pixels> m_Decoding;  // without a result once that is in m_Picture
};

// A picture for the UI or an effect.
class Sprite : public Texture {
public:
    void Load(const AssetFile& file, Faults& faults) override;

    Vector4 Border;  // left, bottom, right, top: texels that keep their size when the picture is stretched
};

}  // namespace Ashvane::Engine
