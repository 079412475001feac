#include "engine/app/World.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/Objects.h"

namespace Ashvane::Engine {

namespace {

class Witness : public Component {
public:
    std::vector<std::string>* Seen = nullptr;

protected:
    void OnQuit() override { Seen->push_back("quit"); }
    void OnDisable() override { Seen->push_back("disabled"); }
    void OnDestroy() override { Seen->push_back("destroyed"); }
};

TEST(World, TellsEverybodyThatItEndsBeforeAnybodyGoes) {
    std::vector<std::string> seen;
    {
        const World world;
        for (const char* name : {"Here", "There"}) CreateObject(name).Add<Witness>().Seen = &seen;
    }
    EXPECT_THAT(seen, testing::ElementsAre("quit", "quit", "disabled", "destroyed", "disabled", "destroyed"));
}

}  // namespace

}  // namespace Ashvane::Engine
