/*
 * Lets a hub figure hand the player over to its hero and keeps the figure's name plate above its
 * head. OnWake subscribes to role changes and requests the plate, which arrives later through
 * InitHeadUI, so the other methods check for it first. RoleChangedCallback decides whether the
 * figure is shown, and showing or hiding it runs OnEnable and OnDisable, which take the plate and
 * the position marker along. Using the figure either opens the style screen or asks
 * LocalPlayerSystem for the new role.
 */
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "cameras/CameraSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/helpers/GlobalDefine.h"
#include "core/helpers/Utility.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/data/Kinds.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Text.h"
#include "kit/bridge/BISystem.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/DescribeInteractiveObject.h"
#include "ui/DynamicCanvasSystem.h"
#include "ui/PositionNotifier.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

// A figure in the hub through which the player changes to another hero. The current hero's figure is hidden. Artemis's
// figure opens the choice of the style first, as long as that choice is due.
class ChangeRole : public InteractiveObject {
public:
    int RoleId = 0;
    float TitleOffsetHeight = 2.5f;  // height of the name above the ground, in metres

    ObjectType GetObjectType() const override { return ObjectType::Operation; }
    InteractiveType GetInteractiveIconType() const override { return InteractiveType::Npc; }
    bool IsCanTriggerNow() const override { return RoleId != PlayedRole(); }
    // While the style choice is due, a use only opens a screen, so the figure has to outlast it.
    bool IsDestroyWhenInteractive() const override { return !AsksForStyle(); }

    void OnTriggered() override {
        InteractiveObject::OnTriggered();
        // The mark is part of the plate and is null until InitHeadUI has run.
        if (m_InterractableMark) m_InterractableMark->SetActive(true);
        SystemController::BISystem->SendGameEvent(GameEventType::ArtemisInteractActive);
    }
    void OnTriggerCancel() override {
        InteractiveObject::OnTriggerCancel();
        if (m_InterractableMark) m_InterractableMark->SetActive(false);
    }
    void InvokeInteractiveEvent() override {
        if (AsksForStyle()) {
            IsInteractiveDisable = false;  // the figure can be used again after the choice
            return SystemController::ViewSystem->Show(ViewFactory::ViewId::ArtemisTest);
        }
        const PlayerActor* const hero = Hero();
        if (hero == nullptr) return;
        // The new role is requested with the position of the hero who is being replaced, so that
        // hero must still exist here.
        SystemController::LocalPlayerSystem->SetNowRole(RoleId, hero->Position(), true);
        SystemController::BISystem->SendGameEvent(GameEventType::FirstSwitchHero);
    }

protected:
    void OnWake() override {
        InteractiveObject::OnWake();
        // Subscribed on waking and kept while the figure is hidden; otherwise a hidden figure
        // would miss the change that should bring it back.
        SystemController::LocalPlayerSystem->RoleChangedEvent.Add(
            Engine::Bind<&ChangeRole::RoleChangedCallback>(*this));
        AddressableUtility::GetGameObject("InteractableRoleHeadUI", Engine::Bind<&ChangeRole::InitHeadUI>(*this));
    }
    // No change of role may come after loading, so the first visibility is settled with the role
    // already played.
    void OnStart() override { RoleChangedCallback(PlayedRole()); }
    void OnEnable() override {
        InteractiveObject::OnEnable();
        if (m_HeadUI) m_HeadUI->SetActive(true);
        // Added on each enable and destroyed on each disable, so repeated hiding doesn't pile up
        // notifiers.
        m_PositionNotifier = &Object().Add<PositionNotifier>();
        m_PositionNotifier->SetData(NotifyObjectType::Npc, GetTransform());
    }
    void OnDisable() override {
        InteractiveObject::OnDisable();
        if (m_PositionNotifier) Engine::Destroy(*m_PositionNotifier);
        if (m_HeadUI) m_HeadUI->SetActive(false);
        // Clears the lock of the last use, so that the figure works when it is shown again.
        IsInteractiveDisable = false;
    }
    void OnFrame() override {
        const Engine::Camera* const camera = SystemController::CameraSystem->GetPlayerCamera();
        if (!m_HeadUI || camera == nullptr) return;
        // The plate lives on a canvas, not under the figure, so its place is projected anew every
        // frame. A figure at (3, 0, 5) with the default height gives the point (3, 2.5, 5).
        const Engine::Vector3 head = GetTransform().Position() + Engine::Vector3{0, TitleOffsetHeight, 0};
        const Engine::Vector2 place = Utility::GetCanvasPositionFromWorldPosition(
            *camera, SystemController::DynamicCanvasSystem->GetDynamicCanvasRectTransform(), head);
        m_HeadUI->GetTransform().SetLocalPosition({place.x, place.y, 0});
    }
    void OnDestroy() override {
        // The plate hangs under the canvas and wouldn't go away together with the figure.
        if (m_HeadUI) AddressableUtility::Release(m_HeadUI.Get());
    }

private:
    bool AsksForStyle() const { return RoleId == GlobalDefine::ArtemisID && GameLevelSystem::IsStyleChoiceDue(); }
    static int PlayedRole() { return SystemController::LocalPlayerSystem->NowRoleId(); }

    // A locked Artemis stays hidden whoever is played. Otherwise a figure with RoleId 2 hides when
    // role 2 is reported and shows for role 1, while an invalid role leaves it as it is.
    void RoleChangedCallback(int roleId) {
        const bool isLocked =
            RoleId == GlobalDefine::ArtemisID && !SystemController::ArchiveSystem->GetNowUserArchive().IsNotFirstJump;
        if (isLocked) {
            Object().SetActive(false);
        } else if (roleId != GlobalDefine::Invalid) {
            Object().SetActive(roleId != RoleId);
        }
    }

    void InitHeadUI(Engine::SceneObject* plate) {
        if (plate == nullptr) return;
        m_HeadUI = plate;
        SystemController::DynamicCanvasSystem->AddChild(plate->GetTransform());
        // Only a starting value: OnFrame replaces it as soon as there is a camera.
        plate->GetTransform().SetLocalPosition({1, 1, 1});
        plate->GetTransform().SetLocalScale({1, 1, 1});
        const Engine::SceneObject* const name = plate->Child("Name");
        const Tables::Role* const role = Table().RoleByID.Find(RoleId);
        if (name != nullptr && role != nullptr && name->Get<Engine::Text>())
            name->Get<Engine::Text>()->Content = role->Name;
        m_InterractableMark = plate->Child("OPFlag");
        if (m_InterractableMark) m_InterractableMark->SetActive(false);
        // The figure may have been hidden while the plate was loading, when OnDisable had no plate
        // to hide yet.
        if (!ActiveAndEnabled()) plate->SetActive(false);
    }

    Engine::Ref<Engine::SceneObject> m_HeadUI, m_InterractableMark;
    Engine::Ref<PositionNotifier> m_PositionNotifier;
};

DESCRIBE(ChangeRole, (InteractiveObject), RoleId, TitleOffsetHeight);

CONTENT_KIND(Engine::Component, ChangeRole);

}  // namespace Ashvane
