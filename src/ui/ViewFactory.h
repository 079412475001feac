#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Fwd.h"
#include "ui/Fwd.h"

namespace Ashvane {

// The ids of all screens. Add new ones at the end. UnlockRole has no screen.
#define ASHVANE_SCREENS                                                                                                \
    Login, Loading, GameMain, AbilityChoose, AbilityReplace, AbilityDetail, CommonTips, ChallengeCountDown,            \
        PaintingDialog, Monologue, TranslucencePaintingAside, RoleProfile, AbilityIntensify, Video, BlackMask, Relive, \
        PropDetail, RewardsResult, UnlockRole, HammerAbilityChoose, RebirthLoading, ArtemisTest, BossKilledSentence

// Creates screens by their id.
class ViewFactory {
public:
    enum class ViewId { ASHVANE_SCREENS };

    static std::string Address(ViewId viewId);  // the address of the screen's template: the name of the id
    static bool Knows(ViewId viewId);
    static std::vector<ViewId> Known();                                                       // ids that have a class
    static std::unique_ptr<ViewBase> GenerateView(ViewId viewId, Engine::SceneObject& root);  // none without a class

    using Maker = std::unique_ptr<ViewBase> (*)(ViewId viewId, Engine::SceneObject& root);
    static void Add(ViewId viewId, Maker maker);
};

}  // namespace Ashvane

// Registers the class of a screen with one line in its source, inside namespace Ashvane. The build collects these
// lines, as it does those of `CONTENT_KIND`.
//
//     SCREEN(Login, LoginView);
#define SCREEN(Id, Type)                                                                                          \
    void AddKind_##Type();                                                                                        \
    void AddKind_##Type() {                                                                                       \
        ViewFactory::Add(ViewFactory::ViewId::Id,                                                                 \
                         [](ViewFactory::ViewId viewId, Engine::SceneObject& root) -> std::unique_ptr<ViewBase> { \
                             return std::make_unique<Type>(viewId, root);                                         \
                         });                                                                                      \
    }
