#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace Ashvane::Engine {

// The raw bytes of a file.
class BytesAsset : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;
    std::string Bytes;
};

// The same for text.
class TextAsset : public BytesAsset {
public:
    void Load(const AssetFile& file, Faults& faults) override;  // replaces invalid UTF-8
};

class FontAsset : public BytesAsset {};

}  // namespace Ashvane::Engine
