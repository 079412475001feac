/*
 * Loads files as raw bytes; text takes the same path and is then made valid UTF-8.
 */
#include "engine/assets/DataAssets.h"

#include "engine/assets/AssetFile.h"
#include "engine/base/Text.h"

namespace Ashvane::Engine {

void BytesAsset::Load(const AssetFile& file, Faults& faults) { Bytes = file.Bytes(faults); }

void TextAsset::Load(const AssetFile& file, Faults& faults) {
    BytesAsset::Load(file, faults);
    Bytes = ValidUtf8(Bytes);
}

}  // namespace Ashvane::Engine
