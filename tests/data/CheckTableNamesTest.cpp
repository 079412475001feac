#include "data/CheckTableNames.h"

#include <gmock/gmock.h>

#include "engine/app/World.h"
#include "support/SmallContent.h"

namespace Ashvane {
namespace {

TEST(CheckTableNamesTest, TellsWhichCellsNameNoAssetOfTheirKind) {
    Engine::SmallContent content;
    content.Add("Song", "bytes", "la").Add("TableNames", "bytes", R"([
        {"place": "tables/Role.csv:2: Voice", "address": "Song", "kind": "bytes"},
        {"place": "tables/Role.csv:3: Voice", "address": "Son", "kind": "bytes"},
        {"place": "tables/Role.csv:4: Voice", "address": "Son", "kind": "bytes"},
        {"place": "tables/Role.csv:2: Res", "address": "Song", "kind": "template"}])");
    Engine::World world(content.Path(), {});
    Engine::Faults faults;
    CheckTableNames(faults);
    EXPECT_THAT(world.Lines(), testing::ElementsAre("tables/Role.csv:3: Voice: there is no asset \"Son\""));
    EXPECT_THAT(faults.Texts,
                testing::ElementsAre("tables/Role.csv:2: Res: \"Song\" is of the kind bytes, not template"));
}

}  // namespace
}  // namespace Ashvane
