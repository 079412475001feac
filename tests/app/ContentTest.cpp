#include <gtest/gtest.h>

#include "app/GameFolders.h"
#include "engine/app/CheckContent.h"
#include "engine/app/World.h"

using namespace Ashvane;

TEST(Content, LoadsWholeAndIsGivenBack) {
    const Engine::World now("content", GameFolders());
    EXPECT_TRUE(Engine::CheckContent({}));
}
