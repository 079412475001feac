#pragma once

#include <string>
#include <utility>

namespace Halvexkit {

// Which advertisement brought the player.
class StorageMarketing {
public:
    const std::string& Creative() const { return m_Creative; }  // its name; empty: nobody knows
    void SetCreative(std::string creative) { m_Creative = std::move(creative); }

private:
    std::string m_Creative;
};

// What the kit's services know of the player.
class StorageCommon {
public:
    StorageMarketing& Marketing() { return m_Marketing; }

private:
    StorageMarketing m_Marketing;
};

}  // namespace Halvexkit
