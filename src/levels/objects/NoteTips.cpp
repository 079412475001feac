/*
 * Walks the parts listed in `ContentNotes`, picks those that are interactive objects, and records
 * both of their authored button texts together with the place where each one stands in the
 * content.
 */
#include "levels/objects/NoteTips.h"

#include "engine/assets/ContentNotes.h"
#include "engine/base/PerWorld.h"
#include "levels/objects/InteractiveObject.h"

namespace Ashvane {

void NoteTips(Engine::Faults&) {
    auto& notes = Engine::PerWorld<Engine::ContentNotes>();
    for (const Engine::ContentNotes::Part& part : notes.Parts) {
        if (dynamic_cast<const InteractiveObject*>(part.Thing.Get()) == nullptr) continue;
        for (const char* const member : {"InteractiveTips", "ExtraInteractiveTips"}) {
            const Engine::Json& text = part.Authored[member];
            notes.Texts.push_back({text.ValueText(), text.Where()});
        }
    }
}

}  // namespace Ashvane
