#include "engine/video/VideoPlayer.h"

#include <gmock/gmock.h>

#include "SmallFilm.h"
#include "engine/app/World.h"
#include "engine/assets/Assets.h"
#include "engine/audio/VorbisReader.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Objects.h"
#include "engine/video/OggSound.h"
#include "engine/video/PictureDecoder.h"
#include "engine/video/Videos.h"
#include "support/SmallContent.h"

namespace Ashvane::Engine {
namespace {

using testing::Contains;
using testing::HasSubstr;

class VideoTest : public testing::Test {
protected:
    static constexpr int Nothing = -1;

    VideoClip* Open(const std::string& film) {
        Content.Add("Film", "video clip", film);
        Now = std::make_unique<World>(Content.Path());
        const auto request = Assets::Load<VideoClip>("Film");
        Now->Frames(2);
        SceneObject& object = CreateObject("Video");
        Sound = &object.Add<AudioSource>();
        Player = &object.Add<VideoPlayer>();
        Player->Clip = request.Result();
        Player->Sound = Sound;
        return request.Result();
    }
    ~VideoTest() override {
        if (Player && Player->Clip) Assets::Release(Player->Clip.Get());
    }
    int Grey() const {  // in the centre of the picture
        DrawList paint;
        Videos::Draw(paint);
        if (paint.Batches().empty()) return Nothing;
        const Pixels* const shown = paint.Batches().back().Picture.Get();
        return shown != nullptr ? int(shown->Row(SmallFilm::Height / 2)[SmallFilm::Width / 2] & 0xFF) : 0;
    }

    SmallContent Content;
    std::unique_ptr<World> Now;
    Ref<VideoPlayer> Player;
    Ref<AudioSource> Sound;
};

TEST_F(VideoTest, EachPictureShowsAtItsTimeAndTheLastStays) {
    const VideoClip* const clip = Open(SmallFilm::Make({40, 120, 200, 80}));
    ASSERT_NE(clip, nullptr);
    EXPECT_FLOAT_EQ(clip->Length(), 0.4f);
    EXPECT_EQ(Grey(), Nothing);
    Player->Play();
    Now->Frame();  // the film begins in this frame
    EXPECT_NEAR(Grey(), 40, 4);
    Now->Frame(0.15f);
    EXPECT_NEAR(Grey(), 120, 4);
    Player->Pause();
    Now->Frame(0.1f);
    EXPECT_TRUE(Player->Paused());
    EXPECT_NEAR(Grey(), 120, 4);
    Player->Play();
    Now->Frame(0.1f);
    EXPECT_NEAR(Grey(), 200, 4);
    Now->Frame(0.7f);
    EXPECT_TRUE(Player->Playing());
    EXPECT_NEAR(Grey(), 80, 4);
    Player->Stop();
    EXPECT_EQ(Grey(), Nothing);
}

TEST_F(VideoTest, TheSoundKeepsStepWithThePictures) {
    VideoClip* const clip = Open(SmallFilm::Make(std::vector<int>(10, 50), true));
    ASSERT_NE(clip, nullptr);
    ASSERT_NE(clip->Sound(), nullptr);
    EXPECT_NEAR(clip->Sound()->Length(), 1, 0.05f);
    Player->Play();
    Now->Run(0.2f);
    EXPECT_TRUE(Sound->Playing());
    Player->Pause();
    EXPECT_FALSE(Sound->Playing());
    Now->Run(2);
    Player->Play();
    Now->Run(0.2f);
    EXPECT_TRUE(Sound->Playing());
    Player->Stop();
    EXPECT_FALSE(Sound->Playing());
}

TEST_F(VideoTest, AFilmThatIsCutOffPlaysAsFarAsItGoes) {
    const std::string film = SmallFilm::Make({40, 120, 200, 80, 10, 240});
    const VideoClip* const clip = Open(film.substr(0, film.size() - 12));
    ASSERT_NE(clip, nullptr);
    EXPECT_THAT(Now->Lines(), Contains(testing::AllOf(HasSubstr("Film: byte"), HasSubstr("cut off"))));
    EXPECT_FLOAT_EQ(clip->Length(), 0.4f);
    Player->Play();
    Now->Frame();
    Now->Frame(0.45f);
    EXPECT_NEAR(Grey(), 10, 4);
}

TEST_F(VideoTest, DamagedFilmsAreRefusedWithTheirFile) {
    EXPECT_EQ(Open(SmallFilm::Make({40}).substr(0, 90)), nullptr);
    EXPECT_THAT(Now->Lines(), Contains(HasSubstr("Film: byte 90")));
    Player->Play();
    EXPECT_FALSE(Player->Playing());
}

// The film with other bytes behind the first place of `mark`.
std::string Changed(std::string film, std::string_view mark, std::string_view bytes) {
    return film.replace(film.find(mark) + mark.size(), bytes.size(), bytes);
}

TEST_F(VideoTest, HugePicturesAreRefusedBeforeTheyAreDecoded) {
    const std::string size{char(0x80), char(0x3E), char(0x80), char(0x3E)};  // 16,000 x 16,000
    EXPECT_EQ(Open(Changed(SmallFilm::Make({40}), "\x9D\x01\x2A", size)), nullptr);
    EXPECT_THAT(Now->Lines(), Contains(HasSubstr("Film: its pictures have more than 4096 pixels along a side")));
}

TEST(PictureDecoderTest, MeasuresEachPictureOfAPacket) {
    // A VP9 picture of 16,384 x 16,384 that depends on earlier ones.
    const std::string huge("\x87\0\0\0\x7F\xFE\x7F\xFE", 8), index("\xC1\3\x8\xC1");
    EXPECT_EQ(PictureDecoder::LongestSide("V_VP9", huge), 16'384u);
    EXPECT_EQ(PictureDecoder::LongestSide("V_VP9", "xxx" + huge + index), 16'384u);
    EXPECT_EQ(PictureDecoder::LongestSide("V_VP9", ""), 0u);
}

TEST_F(VideoTest, ASoundWithAnAbsurdRateIsntPlayed) {
    const std::string rate(4, char(0xFF));  // 4,294,967,295
    VideoClip* const clip = Open(Changed(SmallFilm::Make({40}, true), std::string("\1vorbis\0\0\0\0\1", 12), rate));
    ASSERT_NE(clip, nullptr);
    EXPECT_EQ(clip->Sound(), nullptr);
    EXPECT_THAT(Now->Lines(), Contains(HasSubstr("Film: its sound isn't heard")));
}

// The decoder of a damaged sound may fail at the first samples, after its headers were read.
TEST(OggSoundTest, DamagedHeadersAreReadAgainWithoutHarm) {
    const std::string bytes = SmallFilm::Make({40}, true);
    Webm film;
    ASSERT_EQ(ReadWebm(bytes, film), "");
    std::vector<std::string_view> packets;
    for (const Webm::Packet& packet : film.Sounds)
        packets.push_back(std::string_view(bytes).substr(packet.Offset, packet.Size));
    int late = 0;
    for (std::size_t bit = 0; bit < film.SoundHeaders.size() * 8; bit += 97) {
        std::string headers = film.SoundHeaders;
        headers[bit / 8] ^= char(1 << bit % 8);
        const std::string file = MakeOggSound(headers, packets);
        VorbisReader reader(file);
        const bool isOpen = reader.Sound();
        std::array<std::int16_t, 100> samples;
        for (int again = 0; again < 2; again++) {
            reader.Read(samples);
            reader.Seek(0);
        }
        EXPECT_EQ(AudioClip().Read(file), reader.Sound()) << bit;
        late += isOpen && !reader.Sound() ? 1 : 0;
    }
    EXPECT_GT(late, 0);
}

// Damaged files are never read past their end.
TEST(WebmTest, DamagedFilmsAreNeverReadPastTheirEnd) {
    const std::string good = SmallFilm::Make({40, 120, 200}, true);
    int whole = 0;
    for (std::size_t place = 0; place < good.size(); place += good.size() / 400 + 1) {
        for (const char damage : {char(0xFF), char(0x01), char(0x80)}) {
            std::string film = good;
            film[place] ^= damage;
            Webm read;
            whole += ReadWebm(film, read).empty() ? 1 : 0;
            const auto bytes = [&](const Webm::Packet& packet) {
                return std::string_view(film).substr(packet.Offset, packet.Size);
            };
            PictureDecoder decoder(read.PictureCodec);
            Pixels picture;
            for (const Webm::Packet& packet : read.Pictures) {
                ASSERT_LE(packet.Offset + packet.Size, film.size());
                if (decoder.Decode(bytes(packet))) decoder.Show(picture);
            }
            std::vector<std::string_view> sounds;
            for (const Webm::Packet& packet : read.Sounds) sounds.push_back(bytes(packet));
            AudioClip sound;
            if (sound.Read(MakeOggSound(read.SoundHeaders, sounds))) EXPECT_GE(sound.Length(), 0);
        }
    }
    EXPECT_GT(whole, 0);
}

}  // namespace
}  // namespace Ashvane::Engine
