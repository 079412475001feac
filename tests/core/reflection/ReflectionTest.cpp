/*
 * Checks how members of a described type are found by name, and when a cache has to ask for them
 * again. Wolf gets its fields from DESCRIBE and its method from the ListedMembers specialisation,
 * whose Of also counts its calls. A lookup that the cache answers itself leaves that count at 0.
 */
#include <gtest/gtest.h>

#include "core/reflection/TypeReflectionCache.h"

namespace Ashvane {

struct Beast {
    int Teeth = 0;
};
struct Wolf : Beast {
    float Hunger = 0;
    int Howl() { return 7; }
};

}  // namespace Ashvane

DESCRIBE(Ashvane::Beast, (), Teeth);
DESCRIBE(Ashvane::Wolf, (Ashvane::Beast), Hunger);

namespace Ashvane {

template <> struct ListedMembers<Wolf> {
    static inline int Questions = 0;
    static std::vector<MemberDescription> Of(MemberKind kind) {
        Questions++;
        if (kind != MemberKind::Method) return {};
        return {{"Howl", &Wolf::Howl}};
    }
};

namespace {

const TypeDescription& Type = TypeDescription::Of<Wolf>();

// Returns the count and sets it to 0 in one step. The counter is static and outlives a test, so a
// test calls this once before the part that it measures.
int Asked() { return std::exchange(ListedMembers<Wolf>::Questions, 0); }

TEST(ReflectionTest, MembersAreReachedByName) {
    Wolf wolf;
    MemberDescription found;
    TypeReflectionCache cache(Type, MemberLookup::All, ECacheFlags::None);
    ASSERT_TRUE(cache.TryGetField("Teeth", found));
    wolf.*(*found.As<int Beast::*>()) = 42;
    EXPECT_EQ(wolf.Teeth, 42);
    // The pointer is given out for its exact type; Teeth is an int, so asking for a float gives
    // null.
    EXPECT_EQ(found.As<float Beast::*>(), nullptr);
    ASSERT_TRUE(cache.TryGetMethod("Howl", found));
    EXPECT_EQ((wolf.*(*found.As<int (Wolf::*)()>()))(), 7);
    EXPECT_FALSE(TypeReflectionCache(Type, MemberLookup::DeclaredOnly, ECacheFlags::All).TryGetField("Teeth", found));
    EXPECT_EQ(Type.Name(), "Wolf");
}

TEST(ReflectionTest, OnlyUnknownMembersAreLookedUp) {
    MemberDescription found;
    TypeReflectionCache cache(Type, MemberLookup::All, ECacheFlags::Field);
    Asked();
    EXPECT_TRUE(cache.TryGetField("Hunger", found));
    EXPECT_FALSE(cache.TryGetField("Howl", found));
    EXPECT_EQ(Asked(), 0);
    EXPECT_TRUE(cache.TryGetMethod("Howl", found));
    EXPECT_TRUE(cache.TryGetMethod("Howl", found));
    EXPECT_EQ(Asked(), 1);
    EXPECT_FALSE(cache.TryGetProperty("Howl", found));
    cache.Clear();
    EXPECT_TRUE(cache.TryGetField("Hunger", found));
    // One question comes from the property lookup, the other from the fields that Clear dropped.
    EXPECT_EQ(Asked(), 2);
}

TEST(ReflectionTest, ManyTypesKeepTheirCachesApart) {
    MemberDescription found;
    ManyTypesReflectionCache caches(MemberLookup::All);
    EXPECT_TRUE(caches.TryGetField(Type, "Hunger", found));
    // Hunger is cached for Wolf by now, which must not answer for its base.
    EXPECT_FALSE(caches.TryGetField(TypeDescription::Of<Beast>(), "Hunger", found));
    Asked();
    EXPECT_TRUE(caches.TryGetField(Type, "Hunger", found));
    EXPECT_EQ(Asked(), 0);
}

}  // namespace
}  // namespace Ashvane
