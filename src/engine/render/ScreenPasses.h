#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/ScreenPass.h"

namespace Ashvane::Engine {

struct FrameData;

class ScreenPasses {
public:
    void Add(std::string_view materialAddress, std::unique_ptr<ScreenPass> pass);
    void Fill(FrameData& frame);

private:
    struct Entry {
        std::unique_ptr<ScreenPass> Pass;
        Material Values;
    };
    std::vector<Entry> m_Entries;
};

}  // namespace Ashvane::Engine
