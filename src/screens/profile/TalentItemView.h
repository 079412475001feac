#pragma once

#include <vector>

#include "data/GameplayDataVisitor.h"
#include "data/rows/GodWish.h"
#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"

namespace Ashvane {

// A talent in the list. Talents are wishes that belong to an authority.
class TalentItemView : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Ref<Engine::Image> ImageIcon;
    Engine::Ref<Engine::Text> TextName, TextLevel;
    Engine::Ref<Engine::SceneObject> UnlockTip, SelectMark;
    Engine::Listener<TalentItemView&> OnClicked;

    TalentInfo* Talent = nullptr;  // both are none before `SetTalent`
    const Tables::GodWish* TalentCfg = nullptr;
    bool CanUnlock = false;

    void SetTalent(TalentInfo& talent);
    bool IsTalentCanUnlock() const;
    bool IsMaxLevel() const { return Talent->Level == int(TalentCfg->LevelList.size()); }
    std::vector<int> RequiredTalents() const;  // ids of the talents that must be unlocked before this one

    void Select() { SelectMark->SetActive(true); }
    void UnSelect() { SelectMark->SetActive(false); }

    void OnPointerClick(Engine::Pointer&) override;
};

}  // namespace Ashvane
