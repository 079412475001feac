#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace Ashvane::Engine {

// A file as it is, for whoever reads it himself.
class BytesAsset : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;
    std::string Bytes;
};

// The same, when it is text.
class TextAsset : public BytesAsset {
public:
    void Load(const AssetFile& file, Faults& faults) override;  // broken characters are replaced
};

class FontAsset : public BytesAsset {};

}  // namespace Ashvane::Engine
