#include "data/LocalizationSystem.h"

#include <gtest/gtest.h>

#include "core/systems/SystemController.h"
#include "data/DataSystems.h"
#include "data/rows/DescribeRows.h"
#include "data/tables/TableWriter.h"
#include "engine/device/Machine.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Text.h"
#include "support/SmallContent.h"

namespace Ashvane {
namespace {

struct MachineThatSpeaks : Engine::Machine {
    Engine::DeviceFacts ReadFacts() override { return {.Language = Language}; }
    Engine::Network ReadReachability() override { return Engine::Network::None; }
    std::string Language;
};

TEST(LocalizationSystem, SpeaksChineseInSimplifiedLettersAndElseEnglish) {
    Tables::Monster warden;
    warden.ID = 309, warden.Name = "The Warden";
    Tables::TableWriter writer;
    writer.WriteTable("Monster", std::vector{warden});
    writer.WriteTable("Localization", std::vector<Tables::Localization>{
                                          {2, "旧", "Old"}, {2, "破盾", "Shield broken"}, {3, "", "Crushed {0}"}});
    Engine::SmallContent content;
    content.Add("TableData", "bytes", writer.Take());
    content.Add("ChineseSimplified", "translation", R"({"The Warden": "守门人", "Begin": "开始"})");
    const std::string chinese = "破盾", english = "Shield broken";
    for (const auto& [language, text] : {std::pair("ChineseSimplified", chinese), std::pair("Chinese", chinese),
                                         std::pair("ChineseTraditional", english), std::pair("French", english)}) {
        DataWorld world(content.Path());
        MachineThatSpeaks machine;
        machine.Language = language;
        Engine::Machine::Use(machine);
        SystemController::ScheduleAllSystem();
        world.Frames(5);
        const LocalizationSystem& texts = *SystemController::LocalizationSystem;
        EXPECT_EQ(texts.GetText(2), text) << language;
        EXPECT_EQ(texts.GetText(3), text == chinese ? "" : "Crushed {0}");
        EXPECT_EQ(Localized(Tables::TextId::Slammed), texts.GetText(3)) << "there is no value for its place";
        EXPECT_EQ(texts.GetText(4), std::nullopt);
        EXPECT_EQ(Table().MonsterByID.At(309).Name, text == chinese ? "守门人" : "The Warden");
        auto& label = Engine::CreateObject("Label").Add<Engine::Text>();
        label.Content = "Begin";
        EXPECT_EQ(label.Preferred().x == 2 * label.FontSize, text == chinese) << "as wide as two Chinese letters";
    }
}

}  // namespace
}  // namespace Ashvane
