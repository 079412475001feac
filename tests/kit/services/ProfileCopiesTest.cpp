// Tests which copy of a profile is kept.
#include <gtest/gtest.h>

#include "kit/protocol/schema/profile.pb.h"
#include "kit/services/ServicesWorld.h"
#include "support/FreshFolder.h"

namespace Halvexkit {
namespace {

using Device = KitRun<Engine::NoTransport>;

StorageManager& Storage() { return StorageManager::Instance(); }

Network::API::Protocol::Profile ServerCopy(std::uint64_t version, const std::string& common) {
    Network::API::Protocol::Profile copy;
    copy.set_version(version);
    copy.set_json("{\"StorageCommon\": {" + common + "}}");
    return copy;
}

TEST(ProfileCopiesTest, WhatANewerVersionOfTheAppHasStoredIsKeptAsItCame) {
    const Engine::FreshFolder folder;
    const char* const news[] = {R"("guild":{"name":"Lions","rank":null})", R"("banner":"red")",
                                R"("StorageShop":{"bought":["sword",2]})"};
    const auto countNews = [&] {
        const std::string json = Storage().ToJson();
        return std::ranges::count_if(news, [&](const char* part) { return json.find(part) != json.npos; });
    };
    {
        Device device("", folder.Path());
        device.Start();
        Network::API::Protocol::Profile copy;
        copy.set_version(9);
        copy.set_json(R"({"StorageShop":{"bought":["sword",2]},"StorageCommon":{"NAME":"Ada",)"
                      R"("guild":{"name":"Lions","rank":null},"marketing":{"banner":"red"}}})");
        Storage().ResolveProfileConfict(copy, true);
    }
    Device device("", folder.Path());
    StorageCommon& profile = device.Start();
    EXPECT_EQ(countNews(), 3);
    profile.Name = "Grace";
    Storage().FromJson(Storage().ToJson());
    EXPECT_EQ(profile.Name.Get(), "Grace");
    Storage().ResolveProfileConfict(ServerCopy(10, ""), true);
    EXPECT_EQ(countNews(), 0);
}

}  // namespace
}  // namespace Halvexkit
