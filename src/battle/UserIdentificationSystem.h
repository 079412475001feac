#pragma once

#include <string_view>

#include "core/systems/SystemBase.h"
#include "engine/assets/Held.h"
#include "engine/render/PostProfile.h"

namespace Ashvane {

enum class UserType { E_UserType_None, E_UserType_HardCore, E_UserType_Casual };  // the save's number

struct UserSourceType {  // words in the names of advertisements
    static constexpr std::string_view HardCore = "hardcore", Casual = "casual";
};

// Tells players apart by the advertisement that brought them, and chooses the look of the rooms for them. Whoever wants
// that calls it.
class UserIdentificationSystem : public SystemBase {
public:
    void CheckUserSourceType();  // once: what is in the save already stays
    void UpdateRenderStyle();

    static UserType NowUserType();
    static UserType SourceType(std::string_view creative);  // the advertisement's name

private:
    void ShowProfile(Engine::PostProfile* profile);

    Engine::Held<Engine::PostProfile> m_Profile;
};

}  // namespace Ashvane
