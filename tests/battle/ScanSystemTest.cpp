#include "battle/ScanSystem.h"

#include <gtest/gtest.h>

#include "battle/FightingGround.h"
#include "battle/InputSystem.h"
#include "battle/ScanRendererData.h"
#include "battle/UserIdentificationSystem.h"
#include "cameras/CameraSystem.h"
#include "data/ArchiveSystem.h"
#include "engine/render/VolumeSettings.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"
#include "ui/SceneLoadSystem.h"

namespace Ashvane {
namespace {

class ScanSystemTest : public testing::Test, public Engine::Tracked {
public:
    void OnDone() { m_Done++; }

protected:
    ScanSystemTest() {
        m_Profile.LiftGammaGain.emplace();
        m_Profile.ColorAdjustments.emplace().Active = true;
        SystemController::CameraSystem->VolumeSettings()->Profile = &m_Profile;
    }
    void Scan() { SystemController::ScanSystem->StartScan({1, 0, 2}, Engine::Bind<&ScanSystemTest::OnDone>(*this)); }
    void Is(UserType type) { SystemController::ArchiveSystem->GetNowUserArchive().UserType = int(type); }

    FightingGround m_Ground;
    const ScanRendererData& m_Look = Engine::PerWorld<ScanRendererData>();
    Engine::PostProfile m_Profile;
    int m_Done = 0;
};

TEST_F(ScanSystemTest, AScanTakesASecondAndLocksControl) {
    const InputSystem& input = *SystemController::InputSystem;
    Scan();
    EXPECT_FALSE(input.GetPlayerControlState());
    m_Ground.World.Run(0.5f);
    EXPECT_TRUE(m_Look.Active);
    EXPECT_EQ(m_Look.ScanCenter, (Engine::Vector3{1, 0, 2}));
    EXPECT_NEAR(m_Look.ScanDistance, 15, 1.5f);
    Scan();  // both scans end when the second one does
    m_Ground.World.Run(0.8f);
    EXPECT_EQ(m_Done, 0);
    m_Ground.World.Run(0.3f);
    EXPECT_EQ(m_Done, 2);
    EXPECT_FALSE(m_Look.Active);
    EXPECT_TRUE(input.GetPlayerControlState());
}

TEST_F(ScanSystemTest, AScanChangesThePictureByTypeOfPlayer) {
    const auto enterRoom = [] { SystemController::SceneLoadSystem->AfterSetPlayerEvent.Invoke(); };
    const bool& graded = m_Profile.LiftGammaGain->Active;
    const bool& adjusted = m_Profile.ColorAdjustments->Active;
    Is(UserType::E_UserType_Casual);
    Scan();
    EXPECT_FALSE(graded);
    EXPECT_TRUE(adjusted);
    enterRoom();
    EXPECT_TRUE(graded && adjusted);

    Is(UserType::E_UserType_HardCore);
    Scan();
    m_Ground.World.Run(1.2f);
    EXPECT_TRUE(graded && !adjusted);  // until the hero enters the next room
    enterRoom();
    EXPECT_FALSE(graded || adjusted);
}

TEST_F(ScanSystemTest, TheTypeOfPlayerIsReadOnceFromTheAdvertisement) {
    UserIdentificationSystem& identification = *SystemController::UserIdentificationSystem;
    std::vector<std::unique_ptr<Halvexkit::StorageBase>> records;
    records.push_back(std::make_unique<Halvexkit::StorageCommon>());
    Halvexkit::StorageManager& profile = Halvexkit::StorageManager::Instance();
    profile.Init(std::move(records));
    auto& marketing = profile.GetStorage<Halvexkit::StorageCommon>().Marketing;
    const struct {
        const char* Creative;
        UserType Type;
    } cases[] = {{"", UserType::E_UserType_None},
                 {"Video_HardCore_03", UserType::E_UserType_HardCore},
                 {"casual_a", UserType::E_UserType_Casual},
                 {"brand_b", UserType::E_UserType_Casual}};
    for (const auto& [creative, type] : cases) {
        Is(UserType::E_UserType_None);
        marketing.Creative = creative;
        identification.CheckUserSourceType();
        EXPECT_EQ(UserIdentificationSystem::NowUserType(), type) << creative;
    }
    marketing.Creative = "hardcore";
    identification.CheckUserSourceType();
    EXPECT_EQ(UserIdentificationSystem::NowUserType(), UserType::E_UserType_Casual);
    identification.UpdateRenderStyle();
    m_Ground.World.Frames(3);
    const auto& shown = SystemController::CameraSystem->VolumeSettings()->Profile;
    EXPECT_EQ(shown->Address, "CasualScenePosVolume");
}

}  // namespace
}  // namespace Ashvane
