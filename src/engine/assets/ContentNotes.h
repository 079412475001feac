#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/data/Json.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// What the files of the content say, for checks that need to name the place of a mistake. The readers only take notes
// for a check of the content.
struct ContentNotes {
    struct Part {
        Ref<Component> Thing;     // none when its file has faults, so that it couldn't be loaded
        Json Authored;            // its members in the file; `Where()` is their place
        bool IsOverride = false;  // changes a component that another template brings
    };
    struct Name {  // an asset that is loaded only when it is needed
        std::string Address, Place;
        const std::type_info* Class;  // the asset must be of this class, or a template whose root has such a component
    };
    struct Text {  // a text that players read and that isn't the content of a label
        std::string Content, Place;
    };

    bool AreTaken = false;
    std::vector<Part> Parts;
    std::vector<Name> Names;
    std::vector<Text> Texts;
};

}  // namespace Ashvane::Engine
