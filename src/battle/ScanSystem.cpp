/*
 * Plays a ring that shrinks from the configured radius to zero around a point, with a tint for
 * players who aren't casual. `StartScan` fills the world's scan records and creates a task that
 * moves the radius from frame to frame, while the two screen passes read the same records and hand
 * them to their materials. `Start` adds the passes and ties `EndScan` to the scene loader. The
 * routine hides the ring and the tint when it is done, but the colour overrides of the camera's
 * volume stay as `StartScan` left them until `EndScan` sets them again.
 */
#include "battle/ScanSystem.h"

#include <cmath>
#include <optional>

#include "battle/InputSystem.h"
#include "battle/ScanRendererData.h"
#include "battle/UserIdentificationSystem.h"
#include "cameras/CameraSystem.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "data/DataTableSystem.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Text.h"
#include "engine/loop/Time.h"
#include "engine/render/Material.h"
#include "engine/render/ScreenPass.h"
#include "engine/render/VolumeSettings.h"
#include "ui/SceneLoadSystem.h"

namespace Ashvane {

using Engine::PerWorld;

namespace {

float ScanRadius() { return Table().GetKeyValue_Global().ScanRadius; }

bool IsCasual() { return UserIdentificationSystem::NowUserType() == UserType::E_UserType_Casual; }

// Switches one kind of override in the profile that the camera's volume holds at present. Without
// a volume, a profile or an override of that kind, nothing happens.
template <class T> void Activate(bool active) {
    const Engine::VolumeSettings* const volume = SystemController::CameraSystem->VolumeSettings();
    T* const record = volume != nullptr && volume->Profile ? volume->Profile->TryGet<T>() : nullptr;
    if (record != nullptr) record->Active = active;
}

void HideScan() {
    PerWorld<PostProcessStaticData>().IsScanEnable = false;
    PerWorld<ScanRendererData>().Active = false;
}

}  // namespace

// Copies the world's scan record to the material on each call, so the routine that moves the ring
// needs no link to the pass.
class ScanRing : public Engine::ScreenPass {
    bool Prepare(Engine::Material& fullScreen) override {
        const auto& scan = PerWorld<ScanRendererData>();
        fullScreen.Set(Engine::NameHash("_Center"),
                       Engine::Vector4{scan.ScanCenter.x, scan.ScanCenter.y, scan.ScanCenter.z, 0});
        fullScreen.Set(Engine::NameHash("_Distance"), scan.ScanDistance);
        fullScreen.Set(Engine::NameHash("_EdgeColor"), scan.EdgeColor);
        return scan.Active;
    }
};

// Tints the whole picture. The tint fades in and out with the ring's radius.
class ScanTint : public Engine::ScreenPass {
    bool Prepare(Engine::Material& fullScreen) override {
        constexpr int Tint = Engine::NameHash("_Tint");
        // The authored tint is read once, before the first `Set` overwrites it. Reading it back
        // each time would multiply an alpha that is already faded.
        if (!m_Authored) m_Authored = fullScreen.Tint(Tint);
        const float left = PerWorld<ScanRendererData>().ScanDistance / ScanRadius();
        Engine::Color tint = *m_Authored;
        // Half a sine wave: at the full radius and at zero the alpha is 0, and at half the radius
        // it is the authored alpha, since sin(0.5 * Pi) is 1.
        tint.a *= std::sin(Engine::Clamp01(left) * Engine::Pi);
        fullScreen.Set(Tint, tint);
        return PerWorld<PostProcessStaticData>().IsScanEnable;
    }

    std::optional<Engine::Color> m_Authored;
};

void ScanSystem::Start() {
    Engine::AddScreenPass("ScanRing", std::make_unique<ScanRing>());
    Engine::AddScreenPass("ScanTint", std::make_unique<ScanTint>());
    SystemController::SceneLoadSystem->AfterSetPlayerEvent += Engine::Bind<&ScanSystem::EndScan>(*this);
    SystemBase::Start();
}

void ScanSystem::StartScan(Engine::Vector3 scanCenter, Engine::Listener<> completeCallback) {
    SystemController::InputSystem->SetPlayerCanNotControl(InputSystem::ControlType::Scan);
    m_ScanStartTime = Engine::Time::Now();
    // Replaces the whole record, so `ScanDistance` falls back to 0 until the routine sets it.
    PerWorld<ScanRendererData>() = {
        .Active = true, .Reverse = 1, .ScanCenter = scanCenter, .EdgeColor = {1, 235 / 255.0f, 4 / 255.0f, 1}};
    if (!IsCasual()) {
        Activate<Engine::LiftGammaGain>(true);
        Activate<Engine::ColorAdjustments>(false);
        PerWorld<PostProcessStaticData>().IsScanEnable = true;
    }
    Task::Create(Scan(std::move(completeCallback)));
}

Engine::Routine ScanSystem::Scan(Engine::Listener<> completeCallback) {
    const float radius = ScanRadius();
    // The time is measured from the start rather than summed up, so uneven frames don't stretch
    // the scan. With a duration of 1 second, the radius is down to three quarters after 0.25
    // seconds.
    for (float time = 0; time <= m_ScanDuration; co_yield Engine::Wait::Frame()) {
        time = Engine::Time::Now() - m_ScanStartTime;
        PerWorld<ScanRendererData>().ScanDistance = Engine::Lerp(radius, 0.0f, time / m_ScanDuration);
    }
    SystemController::InputSystem->SetPlayerCanControl(InputSystem::ControlType::Scan);
    HideScan();
    // Comes last, so that a callback which starts another scan doesn't have it hidden or its input
    // lock lifted by this one.
    completeCallback();
}

void ScanSystem::EndScan() {
    HideScan();
    Activate<Engine::LiftGammaGain>(IsCasual());
    Activate<Engine::ColorAdjustments>(IsCasual());
}

}  // namespace Ashvane
