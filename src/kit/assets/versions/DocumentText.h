#pragma once

#include <string>
#include <utility>

#include "engine/data/Form.h"
#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

// A text that is null in a version document when it is empty.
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
