#include <fmt/format.h>
#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <regex>

#include "app/GameFolders.h"
#include "engine/app/CheckContent.h"
#include "engine/app/Start.h"
#include "engine/app/World.h"
#include "engine/assets/AssetStore.h"
#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "support/SmallContent.h"

using namespace Ashvane;

TEST(Content, LoadsWholeAndIsGivenBack) {
    const Engine::World now("content", GameFolders());
    Engine::Faults faults;
    Engine::AddFaultsOfBuild(faults);
    EXPECT_TRUE(Engine::CheckContent(faults));
}

TEST(Content, EachMistakeIsOneLineWithItsPlace) {
    Engine::SmallContent content;
    const auto add = [&](const char* file, const char* component) {
        content.Add(file, "template", fmt::format(R"({{"rect": {{}}, "components": [{}]}})", component));
    };
    add("Slider.json", R"({"kind": "Slider"})");
    add("Vase.json", R"({"kind": "DestructableObject", "DestroyVFX": "AU_Bow_Shot"})");
    add("Button.json", R"({"kind": "PointerFeedback", "Transitions": [], "ClickAudio": "EF_Hit"})");
    add("Label.json", R"({"kind": "Text", "Content": "\u0D9E"})");
    add("Wall.json", R"({"kind": "BoxCollider", "Size": [1, -1, 1]})");
    add("Fine.json", R"({"kind": "Toggle"}, {"kind": "Image"}, {"kind": "Text", "Content": "Kühn\n¡破盾!"})");
    content.Add("Spring.json", "template", R"({"components": [{"kind": "SpringWater"}]})");
    content.Add("Wish.json", "Ability_Passivity", R"({"kind": "Ability_Passivity", "ID": 99})");
    const Engine::World world("content", GameFolders());
    Engine::Faults faults;
    Engine::PerWorld<Engine::AssetStore>().AddCatalogue(Engine::Catalogue::Read(content.Path(), faults));
    EXPECT_FALSE(Engine::CheckContent(faults));
    std::vector<std::string> mistakes = world.Lines();
    std::erase_if(mistakes, [](const std::string& line) { return line.find(".json") == line.npos; });
    EXPECT_THAT(mistakes, testing::UnorderedElementsAre(
                              "Slider.json: /components/0/Filling: it is missing",
                              "Vase.json: /components/0/DestroyVFX: \"AU_Bow_Shot\" is no VFXInstance",
                              "Button.json: /components/0/ClickAudio: \"EF_Hit\" is no AudioClip",
                              "Label.json: /components/0/Content: the typeface has no letter \"\u0D9E\"",
                              "Wall.json: /components/0/Size: a collider can't be smaller than 0",
                              "Fine.json: /components/2/Content: \"Kühn\\n¡破盾!\" isn't translated: add it to "
                              "languages/ChineseSimplified.json",
                              "Wish.json: /ID: no wish, buff, skill or dash has this number"));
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
