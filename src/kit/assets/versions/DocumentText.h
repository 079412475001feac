#pragma once

#include <string>
#include <utility>

#include "engine/data/Form.h"
#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

// A text that a version document writes as null while it says nothing.
struct DocumentText : std::string {
    DocumentText() = default;
    DocumentText(std::string text) : std::string(std::move(text)) {}
    DocumentText(const char* text) : std::string(text) {}

    static DocumentText FromJson(const Engine::Json& from, Engine::Faults& faults) {
        if (!from.IsText() && !from.IsNull()) faults.Add(from, "this must be a text");
        return from.ValueText();
    }
    Engine::Json ToJson() const { return empty() ? Engine::Json() : Engine::Json(std::string(*this)); }
};

}  // namespace Halvexkit::Asset
