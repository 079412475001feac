#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <regex>

#include "app/GameFolders.h"
#include "engine/app/CheckContent.h"
#include "engine/app/Start.h"
#include "engine/app/World.h"
#include "engine/files/Files.h"

using namespace Ashvane;

TEST(Content, LoadsWholeAndIsGivenBack) {
    const Engine::World now("content", GameFolders());
    Engine::Faults faults;
    Engine::AddFaultsOfBuild(faults);
    EXPECT_TRUE(Engine::CheckContent(faults));
}

// The content check can't read the code, so it relies on a list of these names.
TEST(Content, SoundsAndEffectsThatCodeNamesAreChecked) {
    const std::string list = Engine::Files::Read("src/app/CheckNamesInCode.cpp").value();
    const std::regex name("\"(?:AU|EF)_\\w+\"");
    int found = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
        if (file.path().extension() != ".cpp") continue;
        const std::string text = Engine::Files::Read(file.path()).value();
        for (std::sregex_iterator match(text.begin(), text.end(), name), end; match != end; ++match, found++) {
            EXPECT_NE(list.find(match->str()), list.npos) << match->str() << " in " << file.path();
        }
    }
    EXPECT_GT(found, 0);
}
