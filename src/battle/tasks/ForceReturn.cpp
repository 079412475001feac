#include "engine/behaviour/ActionTask.h"
#include "engine/behaviour/BoundForm.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Succeeds or fails depending on a variable.
class ForceReturn : public Engine::ActionTask<void> {
public:
    Engine::Bound<bool> Result;

private:
    void Execute() override { End(Result.Get()); }
};

DESCRIBE(ForceReturn, (), Result);

CONTENT_KIND(Engine::TreeNode, ForceReturn);

}  // namespace Ashvane
