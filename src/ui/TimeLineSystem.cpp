#include "ui/TimeLineSystem.h"

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "cameras/CameraSystem.h"
#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/scene/Objects.h"
#include "ui/BlackMaskTip.h"
#include "ui/timelines/ForwardToOrigin.h"
#include "ui/timelines/Loop.h"
#include "ui/timelines/TimeLineInfo.h"

namespace Ashvane {

namespace {

// Streams with these texts in their names move an object from outside the cut-scene.
constexpr std::string_view LocalPlayerStream = "*LocalPlayer";
constexpr std::string_view CameraStream = "*Camera";

bool Contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

}  // namespace

void TimeLineSystem::Play(std::string_view timeLineAddress, Engine::Vector3 position, Engine::Quaternion rotation,
                          bool autoPlay, bool showBlackMask, Engine::Listener<TimeLineInfo*> callback) {
    const Order order{std::string(timeLineAddress), autoPlay, showBlackMask, std::move(callback)};
    if (timeLineAddress == AddressDefine::TouchBoard) {
        if (m_TouchBoardObject) {
            m_TouchBoardObject->GetTransform().SetPose(position, rotation);
            m_TouchBoardObject->SetActive(true);
        }
        return LoadComplete(order, m_TouchBoardObject.Get());
    }
    const Engine::IdentityMark owner = order.Callback ? order.Callback.Receiver() : Mark();
    AddressableUtility::GetGameObject(
        timeLineAddress, position, rotation,
        Engine::BindClosure(owner, [this, order](Engine::SceneObject* timeline) { LoadComplete(order, timeline); }));
}

void TimeLineSystem::LoadComplete(const Order& order, Engine::SceneObject* timeline) {
    auto* const player = timeline != nullptr ? timeline->Get<Engine::TimelinePlayer>() : nullptr;
    if (player == nullptr) {
        Engine::Log::Write(Engine::LogLevel::Error, "There is no cut-scene \"" + order.Address + "\" to play");
        AddressableUtility::Release(timeline);
        order.Callback(nullptr);
        return;
    }
    if (order.ShowBlackMask) BlackMaskTip::ShowBlackMask(BlackMaskType::NormalMask, true);
    const std::shared_ptr<TimeLineInfo> info = TimeLineInfo::Create(order.Address, *player);
    Binding(*info, *player);
    if (order.AutoPlay) player->Play();
    order.Callback(info.get());
}

void TimeLineSystem::Binding(TimeLineInfo& info, Engine::TimelinePlayer& player) {
    for (Engine::TimelineOutput& output : player.Outputs()) {
        BindingTrack(player, output);
        for (Engine::TimelineClip* clip : output.Clips) BindClip(info, player, *clip);
    }
}

void TimeLineSystem::BindingTrack(const Engine::TimelinePlayer& player, Engine::TimelineOutput& output) {
    using Engine::TrackKind;
    if (Contains(output.Stream, LocalPlayerStream)) {
        if (output.Kind != TrackKind::Animation) return;
        output.PositionOffset = player.GetTransform().Position();
        output.RotationOffset = player.GetTransform().Rotation();
        const PlayerActor* const hero = Hero();
        output.Target = hero != nullptr ? hero->Object().Get<Engine::Animator>() : nullptr;
    } else if (Contains(output.Stream, CameraStream) && output.Kind == TrackKind::CameraRig) {
        output.Target = SystemController::CameraSystem->GetCameraBrain();
    }
}

void TimeLineSystem::BindClip(TimeLineInfo& info, const Engine::TimelinePlayer& player, Engine::TimelineClip& clip) {
    if (auto* const loop = dynamic_cast<Loop*>(&clip)) loop->Bind(info);
    auto* const turn = dynamic_cast<ForwardToOrigin*>(&clip);
    if (turn == nullptr || !Contains(clip.DisplayName, LocalPlayerStream)) return;
    const PlayerActor* const hero = Hero();
    turn->LocalPlayerTrans = hero != nullptr ? &hero->GetTransform() : nullptr;
    turn->LookAtTrans = &player.GetTransform();
}

void TimeLineSystem::CacheTouchBoardTimeline(int playerId) {
    const Tables::Role* const role = Table().RoleByID.Find(playerId);
    if (role == nullptr) return;
    AddressableUtility::GetGameObject(role->TouchBoardTimeline, Engine::Bind<&TimeLineSystem::KeepTouchBoard>(*this));
}

void TimeLineSystem::KeepTouchBoard(Engine::SceneObject* timeline) {
    if (timeline == nullptr) return;  // the previous cut-scene stays
    AddressableUtility::Release(m_TouchBoardObject.Get());
    m_TouchBoardObject = timeline;
    Engine::Persist(*timeline);
    timeline->SetActive(false);
}

}  // namespace Ashvane
