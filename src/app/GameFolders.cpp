#include "app/GameFolders.h"

#include "app/ComingKinds.h"
#include "samples/Samples.h"

namespace Ashvane {

const std::vector<void (*)()>& GameFolders() {
    static const std::vector<void (*)()> folders{
        AnnounceComingKinds,
        AddSampleKinds,
    };
    return folders;
}

}  // namespace Ashvane
