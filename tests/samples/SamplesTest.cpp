#include <gmock/gmock.h>

#include "app/GameFolders.h"
#include "engine/app/World.h"
#include "engine/assets/Assets.h"
#include "engine/audio/AudioSource.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Objects.h"
#include "engine/video/VideoPlayer.h"
#include "engine/video/Videos.h"

using namespace Ashvane;
using namespace Ashvane::Engine;
using testing::HasSubstr;

namespace {

// Tests the shipped sample scenes.
class SampleTest : public testing::Test {
protected:
    World Now{"content", GameFolders()};

    // Runs the scene until all these lines have been logged in this order, or until the time is over.
    void ExpectLines(const std::string& scene, const std::vector<std::string>& parts, float seconds) {
        LoadScene(scene);
        std::size_t met = 0, line = 0;
        for (float passed = 0; passed < seconds && met < parts.size(); passed += 0.02f) {
            Now.Frame();
            for (; line < Now.Lines().size() && met < parts.size(); line++) {
                if (Now.Lines()[line].find(parts[met]) != std::string::npos) met++;
            }
        }
        EXPECT_EQ(met, parts.size()) << "waits for: " << (met < parts.size() ? parts[met] : "") << "\n"
                                     << testing::PrintToString(Now.Lines());
    }
};

TEST_F(SampleTest, AFigureIsBornHurtAndDies) {
    ExpectLines("Sample_Animator",
                {"plays Birth", "leaves Birth", "enters Locomotion", "plays Hurt", "leaves Hurt", "enters Locomotion",
                 "plays Death", "leaves Death", "enters Dead"},
                10);
}

TEST_F(SampleTest, ABodyIsPushedAlongAWall) {
    ExpectLines("Sample_Push",
                {"Vase slides along something", "Vase enters Gate", "Vase leaves Gate", "Vase is free again"}, 10);
}

TEST_F(SampleTest, AgentsWalkRoundAPillar) {
    ExpectLines("Sample_Agents", {"arrives at", "arrives at", "arrives at", "arrives at", "arrives at"}, 20);
}

TEST_F(SampleTest, AGuardPatrolsSeesChasesAndGivesUp) {
    ExpectLines("Sample_Tree", {"Guard patrols", "Guard sees the hare", "Guard gives up", "Guard patrols"}, 30);
}

TEST_F(SampleTest, AFilmShowsAPictureAndPlaysItsSound) {
    LoadScene("Sample_Film");
    Now.Run(0.5f);
    const auto* const player = FindFirst<VideoPlayer>();
    ASSERT_NE(player, nullptr);
    EXPECT_TRUE(player->Playing());
    EXPECT_TRUE(FindFirst<AudioSource>()->Playing());
    DrawList screen;
    Videos::Draw(screen);
    EXPECT_FALSE(screen.Batches().empty());
}

}  // namespace
