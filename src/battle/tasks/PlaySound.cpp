#include <fmt/format.h>

#include "battle/tasks/MonsterActionTask.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

class PlaySound : public MonsterActionTask {
public:
    std::string SoundName;

    std::string FindMistake(const TreeUser& user) const override;

private:
    void Execute() override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::PlaySound, (), SoundName);

namespace Ashvane {

CONTENT_KIND(Engine::TreeNode, PlaySound);

void PlaySound::Execute() {
    SystemController::AudioSystem->Play2DSound(SoundName);
    End(true);
}

std::string PlaySound::FindMistake(const TreeUser&) const {
    const bool known = AddressableUtility::AddressableResourceExists(SoundName);
    return known ? "" : fmt::format("there is no sound \"{}\"", SoundName);
}

}  // namespace Ashvane
