#include "kit/assets/settings/PretreatmentStreamDelegate.h"

#include "engine/base/Log.h"
#include "engine/data/Kinds.h"

DESCRIBE(Halvexkit::Asset::PretreatmentStreamDelegate, ());

namespace Halvexkit::Asset {

void PretreatmentStreamDelegate::ExecutePretreatment() {
    Engine::Log::Write(Engine::LogLevel::Error, "PretreatmentStreamDelegate.ExecutePretreatment");
}

}  // namespace Halvexkit::Asset

namespace Ashvane {

using Halvexkit::Asset::PretreatmentStreamDelegate;
CONTENT_KIND(Engine::Asset, PretreatmentStreamDelegate);

}  // namespace Ashvane
