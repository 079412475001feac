/*
 * Starts a cut-scene on touch, hands the screen over to it and takes it back afterwards.
 * `OnTriggered` asks for the cut-scene, `OnCreated` hides the hero and the battle screen and locks
 * the controls, and `OnStopped` undoes all this and switches the place off. The two callbacks
 * share the lock and the reference to the running cut-scene.
 */
#include "actors/PlayerActor.h"
#include "battle/ControlLock.h"
#include "battle/LocalPlayerSystem.h"
#include "core/assets/AddressDefine.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "kit/bridge/BISystem.h"
#include "levels/objects/DescribeInteractiveObject.h"
#include "ui/TimeLineSystem.h"
#include "ui/ViewSystem.h"
#include "ui/timelines/TimeLineInfo.h"

namespace Ashvane {

// Plays the cut-scene with the view over the city when the hero steps on this place. Only in the hub, before the first
// jump out of it.
class TimeLineTrigger : public InteractiveObject {
public:
    Engine::Ref<Engine::Transform> EndPoint;  // where the hero stands after the cut-scene; none: where the hero was

    ObjectType GetObjectType() const override { return ObjectType::Trigger; }
    void OnTriggered() override {
        SystemController::TimeLineSystem->Play(AddressDefine::FelixFight1, {}, {}, true, false,
                                               Engine::Bind<&TimeLineTrigger::OnCreated>(*this));
    }

protected:
    // Decided once, on waking: a later change in the archive doesn't switch the place off by
    // itself.
    void OnWake() override { Object().SetActive(IsValid()); }

private:
    static bool IsValid() { return !SystemController::ArchiveSystem->GetNowUserArchive().IsNotFirstJump; }

    void OnCreated(TimeLineInfo* timeLine) {
        PlayerActor* const hero = Hero();
        // Leaves before anything is hidden or locked, because only `OnStopped` would undo it, and
        // that is not subscribed yet.
        if (timeLine == nullptr || hero == nullptr) return;
        m_TimeLine = timeLine;
        hero->DisableRenderer();
        SystemController::ViewSystem->Hide(ViewFactory::ViewId::GameMain);
        m_Lock.Hold();
        SystemController::BISystem->SendGameEvent(GameEventType::TimelineLookFarBegin);
        timeLine->StoppedEvent.Add(Engine::Bind<&TimeLineTrigger::OnStopped>(*this));
    }
    void OnStopped(int) {
        SystemController::BISystem->SendGameEvent(GameEventType::TimelineLookFarEnd);
        if (m_TimeLine) m_TimeLine->Destroy(false);
        SystemController::ViewSystem->Show(ViewFactory::ViewId::GameMain);
        m_Lock.Release();
        // `IsValid` doesn't read this flag, so having seen the cut-scene doesn't by itself keep
        // the place inactive next time.
        SystemController::ArchiveSystem->GetNowUserArchive().HasSeenFirstTimeDrama = true;
        if (PlayerActor* const hero = Hero()) {
            // The hero is moved while still invisible, so the jump to the end point isn't seen.
            if (EndPoint) hero->SetPosition(EndPoint->Position());
            hero->EnableRenderer();
        }
        Object().SetActive(false);
    }

    Engine::Ref<TimeLineInfo> m_TimeLine;
    ControlLock m_Lock{InputSystem::ControlType::TimeLine};
};

DESCRIBE(TimeLineTrigger, (InteractiveObject), EndPoint);

CONTENT_KIND(Engine::Component, TimeLineTrigger);

}  // namespace Ashvane
