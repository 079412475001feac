#pragma once

#include <string_view>

#include "core/systems/SystemBase.h"
#include "engine/assets/Held.h"
#include "engine/render/PostProfile.h"

namespace Ashvane {

enum class UserType { E_UserType_None, E_UserType_HardCore, E_UserType_Casual };  // the save holds the number

struct UserSourceType {  // words in the names of advertisements
    static constexpr std::string_view HardCore = "hardcore", Casual = "casual";
};

// Distinguishes players by the advertisement that brought them to the game, and chooses the look of the rooms
// accordingly. Both only happen when they are called for.
class UserIdentificationSystem : public SystemBase {
public:
    void CheckUserSourceType();  // sets the type in the save, unless the save has one already
    void UpdateRenderStyle();

    static UserType NowUserType();
    static UserType SourceType(std::string_view creative);  // the advertisement's name

private:
    void ShowProfile(Engine::PostProfile* profile);

    Engine::Held<Engine::PostProfile> m_Profile;
};

}  // namespace Ashvane
