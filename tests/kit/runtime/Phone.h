#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>

#include "engine/base/Error.h"
#include "engine/device/RecordingBridge.h"

namespace Halvexkit {

// A phone with scripted answers that records the calls, such as "initialize" and "vibrate".
class Phone : public Ashvane::Engine::RecordingBridge {
public:
    using Value = Ashvane::Engine::NativeValue;

    Phone() {
        Use(*this);
        Answer = [this](const Question& question) -> Value {
            if (Broken.contains(question.Name)) throw Ashvane::Engine::Error(question.Name + " fails over there");
            const auto known = Answers.find(question.Name);
            return known != Answers.end() ? known->second : nullptr;
        };
    }

    std::vector<std::string> Calls(std::size_t from = 0) const {
        std::vector<std::string> names;
        for (std::size_t i = from; i < Asked.size(); i++) names.push_back(Asked[i].Name);
        return names;
    }

    const std::shared_ptr<Ashvane::Engine::NativeObject> Activity = std::make_shared<Ashvane::Engine::NativeObject>();
    std::map<std::string, Value> Answers{{"currentActivity", Activity}};
    std::set<std::string> Broken;
};

}  // namespace Halvexkit
