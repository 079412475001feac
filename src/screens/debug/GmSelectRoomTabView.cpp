/*
 * Lists the rooms that share a theme with the current chapter and loads the chosen one. `m_Rooms`
 * and the options are filled side by side, so the dropdown's value is an index into `m_Rooms`. A
 * jump looks up the chapter's section for the room's type, adjusts where the current room leads,
 * and then loads the new room and closes the panel.
 */
#include <algorithm>
#include <vector>

#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "data/LocalizationSystem.h"
#include "engine/base/Text.h"
#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "levels/GameLevelSystem.h"
#include "screens/debug/GmView.h"
#include "ui/SceneLoadSystem.h"

namespace Ashvane {

// Jumps to another room of this chapter.
class GmSelectRoomTabView : public GmTabViewBase {
public:
    Engine::Ref<Engine::Dropdown> RoomDropDown;
    Engine::Ref<Engine::Button> RoomChangeBtn;

protected:
    void InitData() override { RoomChangeBtn->Clicked.Add(Engine::Bind<&GmSelectRoomTabView::ChangeRoom>(*this)); }
    void OnShow() override;

private:
    static std::string GetRoomTypeName(Tables::LevelType type);
    static const Tables::LevelDistributionSection* SectionOf(const Tables::LevelRoom& room);
    void ChangeRoom();

    std::vector<const Tables::LevelRoom*> m_Rooms;  // in the order of the options
    int m_CurChapterIndex = -1;                     // id of the chapter that `m_Rooms` belongs to
};

DESCRIBE(GmSelectRoomTabView, (), RoomDropDown, RoomChangeBtn);

CONTENT_KIND(Engine::Component, GmSelectRoomTabView);

void GmSelectRoomTabView::OnShow() {
    const int chapterId = SystemController::GameLevelSystem->CurChapterID;
    const Tables::Chapter* const chapter = Table().ChapterByID.Find(chapterId);
    // The list is rebuilt only when the chapter has changed, so opening the tab again in the same
    // chapter keeps the chosen room.
    if (chapter == nullptr || chapterId == m_CurChapterIndex) return;
    m_CurChapterIndex = chapterId;
    m_Rooms.clear();
    RoomDropDown->Options.clear();
    for (const Tables::LevelRoom& room : Table().LevelRoom) {
        if (std::ranges::find(chapter->Themes, room.ThemeID) == chapter->Themes.end()) continue;
        m_Rooms.push_back(&room);
        RoomDropDown->Options.push_back(
            Engine::Format("{0}  -  {1}  -  {2}", room.ID, GetRoomTypeName(room.LevelType), room.SceneRes));
    }
    RoomDropDown->SetValueQuietly(0);
}

std::string GmSelectRoomTabView::GetRoomTypeName(Tables::LevelType type) {
    // Relies on the room names in `TextId` having the same order as the level types, counted from
    // `HomeRoom` and `Home`. A type two places after `Home` gets the text two places after
    // `HomeRoom`.
    return Localized(Tables::TextId(int(Tables::TextId::HomeRoom) + int(type) - int(Tables::LevelType::Home)));
}

const Tables::LevelDistributionSection* GmSelectRoomTabView::SectionOf(const Tables::LevelRoom& room) {
    const int chapter = SystemController::GameLevelSystem->CurChapterID;
    for (const int id : Table().ChapterByID.At(chapter).DistributionSections) {
        const auto* const section = Table().LevelDistributionSectionByID.Find(id);
        // If several sections have the room's type, the first one in the chapter's order is taken.
        if (section != nullptr && section->LevelType == room.LevelType) return section;
    }
    return nullptr;
}

// Enters the room as if it lay behind the current one.
void GmSelectRoomTabView::ChangeRoom() {
    GameLevelSystem& levels = *SystemController::GameLevelSystem;
    const int chosen = RoomDropDown->Value();
    if (chosen < 0 || !levels.CurrentRoom || SystemController::SceneLoadSystem->IsLoading()) return;
    const Tables::LevelRoom& room = *m_Rooms[std::size_t(chosen)];
    const Tables::LevelDistributionSection* const section = SectionOf(room);
    // The checks up to here come before any change, so a refused jump leaves the current room
    // untouched and the panel open.
    if (section == nullptr) return;
    GameLevelRoom& current = *levels.CurrentRoom;
    current.FollowUpChapterID = levels.CurChapterID;
    // Moves the level index into the section's range. With a section from 3 to 5, an index of 2
    // becomes 3, 4 stays, and 7 becomes 5.
    current.FollowUpLevelIndex = Engine::Clamp(current.FollowUpLevelIndex, section->SectionMin, section->SectionMax);
    current.OnRoomChanged();
    levels.LoadLevelByGm(room.ID);
    GmView::Instance()->Close();
}

}  // namespace Ashvane
