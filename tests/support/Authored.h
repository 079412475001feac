#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string_view>

#include "engine/data/Kinds.h"

namespace Ashvane {

// Sets some members of an object, written as in content files: Author(*bullet.Mode, R"({"HitCount": 3})").
template <class Base> void Author(Base& thing, std::string_view json) {
    Engine::Faults faults;
    const auto* const kind = Engine::Kinds<Base>::Of(thing);
    ASSERT_NE(kind, nullptr) << "the world doesn't know its kind";
    kind->Read(Engine::Json::Parse(json, "test", faults), thing, faults, Engine::Fit::Content);
    EXPECT_FALSE(faults) << faults.Texts.front();
}

// Makes an object as content files do: Authored<BulletMovement>(R"({"kind": "BulletMovement_GoStraight", "Speed":
// 10})").
template <class Base> std::unique_ptr<Base> Authored(std::string_view json) {
    Engine::Faults faults;
    std::unique_ptr<Base> thing = Engine::Kinds<Base>::Make(Engine::Json::Parse(json, "test", faults), faults);
    EXPECT_FALSE(faults) << faults.Texts.front();
    return thing;
}

}  // namespace Ashvane
