#include <gtest/gtest.h>

#include <fstream>
#include <iterator>

#include "engine/base/Error.h"
#include "engine/codec/Base64.h"
#include "engine/patch/PatchRuntime.h"
#include "engine/patch/Toll.h"

namespace Ashvane::Engine {
namespace {

// The build creates both files beside the test: its patch, and the key for the patch's signature.
std::string Read(const std::string& name) {
    std::ifstream file(std::string(ASHVANE_PATCH_FOLDER) + "/" + name, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

std::string WhyRefused(const std::string& patch, const std::string& key) {
    try {
        PatchRuntime(key).Load(patch);
    } catch (const Error& error) {
        return error.what();
    }
    return "accepted";
}

TEST(PatchTest, OnlyAWholeSignedPatchOfThisBuildIsAcceptedAndReachesEveryCaller) {
    const std::string patch = Read("Toll.patch");
    const std::string key = Codec::FromBase64(Read("Toll.key").substr(0, 44)).value();
    const auto changed = [&](std::size_t at) {
        std::string copy = patch;
        copy.at(at) ^= 1;
        return copy;
    };
    EXPECT_EQ(WhyRefused(patch.substr(0, 80), key), "the patch is cut off");
    EXPECT_EQ(WhyRefused(changed(0), key), "the patch has format 0, this build reads 1");
    EXPECT_EQ(WhyRefused(changed(10), key), "the patch is for another build");
    const char* const unsigned_ = "the patch isn't signed by the makers of this build";
    EXPECT_EQ(WhyRefused(changed(30), key), unsigned_);
    EXPECT_EQ(WhyRefused(changed(patch.size() / 2), key), unsigned_);
    EXPECT_EQ(WhyRefused(patch, std::string(32, 'k')), unsigned_);
    EXPECT_EQ(WhyRefused(patch, ""), unsigned_);

    Toll toll;
    Event<> payments;
    toll.Watch(payments);
    const std::unique_ptr<Coin> coin = Toll::Change();
    EXPECT_EQ(toll.Due(), 7);
    EXPECT_EQ(coin->Worth(), 1);
    EXPECT_EQ(WhyRefused(patch, key), "accepted");
    EXPECT_EQ(toll.Fee(1), 100);
    EXPECT_EQ(toll.Due(), 401);
    EXPECT_EQ(coin->Worth(), 5);
    EXPECT_EQ(toll.Ignore(payments), 2);
    payments.Raise();
    EXPECT_EQ(toll.Payments, 0);

    int fee = 0;
    Routine raise = Toll::Raise(&fee);
    EXPECT_TRUE(raise.Step());
    EXPECT_FALSE(raise.Step());
    EXPECT_EQ(fee, 20);
}

}  // namespace
}  // namespace Ashvane::Engine
