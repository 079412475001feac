/*
 * Checks what the engine learns about its device, using a throw-away folder tree in place of the
 * real system. The fixture writes files such as proc/cpuinfo below Root, a LinuxMachine given the
 * same Root reads them, and the test compares the result. Tests that go through free functions
 * such as Facts() create a WorldState first, and one of them puts its own Machine in use.
 */
#include "engine/device/Machine.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/PerWorld.h"
#include "engine/device/LinuxMachine.h"
#include "engine/device/SocialLogin.h"
#include "support/FreshFolder.h"

namespace Ashvane::Engine {

namespace {

class MachineTest : public testing::Test {
protected:
    // The path has to be relative, because `Root / path` drops Root for an absolute one and would
    // reach the real system. A second call for the same path replaces the text.
    void Write(const std::string& path, const std::string& text) {
        std::filesystem::create_directories((Root / path).parent_path());
        std::ofstream(Root / path) << text;
    }

    // Must stay above Root, which is initialised from it.
    const FreshFolder Folder;
    const std::filesystem::path Root = Folder.Path();
};

TEST_F(MachineTest, ReadsFactsFromTheFilesOfTheSystem) {
    // The first of two model names counts, and 1249.876 is cut to 1249, not rounded.
    Write("proc/cpuinfo", "processor\t: 0\nmodel name\t: Fast One\ncpu MHz\t\t: 1249.876\n\nmodel name\t: Other\n");
    // 4194304 kB / 1024 = 4096 MB.
    Write("proc/meminfo", "MemTotal:        4194304 kB\nMemFree: 1 kB\n");
    Write("sys/devices/virtual/dmi/id/sys_vendor", "Maker\n");
    Write("sys/devices/virtual/dmi/id/product_name", "Box 3\n");
    Write("etc/machine-id", "0123456789abcdef0123456789abcdef\n");
    const DeviceFacts facts = LinuxMachine(Root).ReadFacts();
    EXPECT_EQ(facts.Processor, "Fast One");
    EXPECT_EQ(facts.ProcessorMegahertz, 1249);
    EXPECT_EQ(facts.MemoryMegabytes, 4096);
    EXPECT_EQ(facts.Model, "Maker Box 3");
    EXPECT_EQ(facts.UniqueId.size(), 32u);
    EXPECT_EQ(facts.UniqueId, LinuxMachine(Root).ReadFacts().UniqueId);
    EXPECT_EQ(facts.UniqueId.find("0123456789"), std::string::npos) << "the system's own id stays here";

    // 3600000 kHz / 1000 = 3600 MHz. It takes precedence over the 1249 that cpuinfo still holds.
    Write("sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq", "3600000\n");
    Write("etc/machine-id", "ffffffffffffffffffffffffffffffff\n");
    const DeviceFacts other = LinuxMachine(Root).ReadFacts();
    EXPECT_EQ(other.ProcessorMegahertz, 3600);
    EXPECT_NE(other.UniqueId, facts.UniqueId);
}

TEST_F(MachineTest, FollowsTheWayOutOfTheMachine) {
    LinuxMachine machine(Root);
    EXPECT_EQ(machine.ReadReachability(), Network::None);
    const std::string head = "Iface\tDestination\tGateway \tFlags\tRefCnt\tUse\tMetric\tMask\n";
    // The destination isn't zero, so this route serves one network and leads no further.
    Write("proc/net/route", head + "eth0\t0000A8C0\t00000000\t0001\t0\t0\t0\t00FFFFFF\n");
    EXPECT_EQ(machine.ReadReachability(), Network::None) << "only neighbours";
    // Destination and mask of zero make a default route. The interface's name then decides the
    // kind of network.
    Write("proc/net/route", head + "wwan0\t00000000\t0100A8C0\t0003\t0\t0\t0\t00000000\n");
    EXPECT_EQ(machine.ReadReachability(), Network::Carrier);
    const std::string nowhere(32, '0');
    const std::string rest = " 00 " + nowhere + " 00 " + nowhere + " 00000400 00000001 00000000 ";
    // A default route through the loopback device leads nowhere, so the answer is still that of
    // the IPv4 table.
    Write("proc/net/ipv6_route", nowhere + rest + "00200200       lo\n");
    EXPECT_EQ(machine.ReadReachability(), Network::Carrier);
    // wwan0 is still the default in the IPv4 table, but wlan0 wins.
    Write("proc/net/ipv6_route", nowhere + rest + "00450003    wlan0\n");
    EXPECT_EQ(machine.ReadReachability(), Network::Local);
}

TEST_F(MachineTest, NamesLanguagesInEnglish) {
    const std::pair<const char*, const char*> cases[] = {
        {"en_US_POSIX", "English"},      {"de_AT", "German"},         {"zh_CN", "ChineseSimplified"},
        {"zh_TW", "ChineseTraditional"}, {"zh", "ChineseSimplified"}, {"nb_NO", "Norwegian"},
        {"pt_BR", "Portuguese"},
    };
    for (const auto& [locale, name] : cases) EXPECT_EQ(LinuxMachine::LanguageName(locale), name) << locale;
}

TEST_F(MachineTest, AWorldKeepsItsFacts) {
    class Changing : public Machine {
    public:
        // Counts its calls, so a second reading would show as "Reading 2".
        DeviceFacts ReadFacts() override { return {.Model = "Reading " + std::to_string(++Readings)}; }
        Network ReadReachability() override { return Reach; }
        int Readings = 0;
        Network Reach = Network::Local;
    };
    const WorldState world;
    Changing machine;
    Machine::Use(machine);
    EXPECT_EQ(Facts().Model, "Reading 1");
    EXPECT_EQ(Facts().Model, "Reading 1");
    EXPECT_EQ(Reachability(), Network::Local);
    // Unlike the facts, reachability is asked anew each time.
    machine.Reach = Network::None;
    EXPECT_EQ(Reachability(), Network::None);
}

TEST_F(MachineTest, MissingFeaturesFail) {
    const WorldState world;
    EXPECT_TRUE(AdvertisingId().Failed());
    EXPECT_TRUE(SocialLogin::Current().RefreshToken().Failed());
    // Has no result to compare: it passes by returning.
    Vibrate();
}

}  // namespace

}  // namespace Ashvane::Engine
