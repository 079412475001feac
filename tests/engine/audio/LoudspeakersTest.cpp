/*
 * Tests the sound that Loudspeakers really produces, using an OpenAL loopback device that renders
 * into memory. Hear passes the voices on once per frame and then renders exactly that frame, just
 * as a game would do it in step with its output. The result is compared with the samples that
 * VorbisReader decodes from the same clip, or measured by loudness, peak or steepest step. Open
 * builds the speakers with or without a limiter, and SetUp chooses the one without, so that the
 * samples stay comparable.
 */
#include "engine/audio/Loudspeakers.h"

#include <AL/alc.h>
#include <AL/alext.h>
#include <gmock/gmock.h>

#include <cmath>

#include "engine/assets/AssetFile.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/VorbisReader.h"
#include "engine/base/PerWorld.h"
#include "support/EncodeVorbis.h"

using namespace Ashvane::Engine;

// The thread sanitizer doesn't see the locks of libraries that were built without it.
// NOLINTNEXTLINE(bugprone-reserved-identifier)
extern "C" const char* __tsan_default_suppressions() { return "race:libopenal\nrace:libpulse"; }

namespace {

// A sound file.
std::string Ogg(const VorbisPackets& packets) {
    // Packs the packets into a single logical Ogg stream. The first packet must be marked as the
    // beginning and the last as the end; the last is recognised by its address, so the loop over
    // Sound has to bind by reference.
    ogg_stream_state stream;
    ogg_stream_init(&stream, 1);
    std::string file;
    long long number = 0;
    const auto add = [&](std::string bytes, long long end, bool isLast) {
        ogg_packet packet{
            reinterpret_cast<unsigned char*>(bytes.data()), long(bytes.size()), number == 0, isLast, end, number};
        number++;
        ogg_stream_packetin(&stream, &packet);
        // Flushing after each packet forces its page out at once. A long packet may need several
        // pages, hence the loop.
        for (ogg_page page; ogg_stream_flush(&stream, &page) != 0;) {
            file.append(reinterpret_cast<char*>(page.header), std::size_t(page.header_len));
            file.append(reinterpret_cast<char*>(page.body), std::size_t(page.body_len));
        }
    };
    for (const std::string& head : packets.Heads) add(head, 0, false);
    for (const auto& [bytes, end] : packets.Sound) add(bytes, end, &bytes == &packets.Sound.back().Bytes);
    ogg_stream_clear(&stream);
    return file;
}

// Loudspeakers without a device: the output comes back as samples.
class LoudspeakersTest : public testing::Test {
protected:
    // One frame at 60 per second is 735 samples per channel, without a remainder.
    static constexpr int Rate = 44100, Frame = Rate / 60;

    template <class F> static F Function(const char* name) { return F(alcGetProcAddress(nullptr, name)); }

    static AudioClip& Load(AudioClip& clip, const char* name) {
        Faults faults;
        clip.Load(AssetFile(std::string(ASHVANE_CONTENT "/sounds/") + name, name, {}), faults);
        EXPECT_FALSE(faults) << faults.Text();
        return clip;
    }

    // The samples of both channels, interleaved.
    std::vector<float> Hear(std::vector<Voice> voices, int frames) {
        std::vector<float> heard(std::size_t(frames * Frame) * 2);
        for (int i = 0; i < frames; i++) {
            // The same voices are passed in each frame, with At unchanged. While Source and Take
            // stay the same, the sound has to run on and not jump back to At.
            Speakers->Play(voices);
            m_Render(m_Device, heard.data() + std::size_t(i * Frame) * 2, Frame);
        }
        return heard;
    }

    // The file's samples from this time on, starting again at its end.
    static std::vector<float> Decode(const AudioClip& clip, double at, std::size_t count) {
        VorbisReader reader(clip.Bytes());
        reader.Seek(std::int64_t(at * Rate));
        std::vector<std::int16_t> samples(count);
        // A Read that returns less than asked is taken as the end of the clip, and Seek(0)
        // continues at the start. The count includes both channels, so the clip has to be stereo.
        for (std::size_t filled = 0; filled < count; reader.Seek(0)) {
            filled += reader.Read(std::span(samples).subspan(filled));
        }
        std::vector<float> decoded;
        for (const std::int16_t sample : samples) decoded.push_back(float(sample) / 32768);
        return decoded;
    }

    // The root of the mean square: {0.3, -0.4} gives the root of 0.125, about 0.354. The samples
    // must not be empty, or it divides by zero.
    static float Loudness(const std::vector<float>& samples) {
        double sum = 0;
        for (const float sample : samples) sum += double(sample) * sample;
        return float(std::sqrt(sum / double(samples.size())));
    }

private:
    WorldState m_World;  // also needed to find files
    // Hear relies on this format: two interleaved channels of floats at the rate that Decode uses.
    const std::vector<int> m_Attributes{ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
                                        ALC_FLOAT_SOFT,           ALC_FREQUENCY,   Rate};
    LPALCRENDERSAMPLESSOFT m_Render = Function<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
    // Passed on to Loudspeakers in Open; the fixture itself doesn't close it.
    ALCdevice* m_Device = nullptr;

protected:
    void Open(bool limits) {
        // The old speakers must be gone before m_Device is overwritten with a new device.
        Speakers = nullptr;
        m_Device = Function<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT")(nullptr);
        Speakers = std::make_unique<Loudspeakers>(m_Device, m_Attributes, limits);
    }
    void SetUp() override { Open(false); }

    std::unique_ptr<Loudspeakers> Speakers;
};

TEST_F(LoudspeakersTest, LongClipsComeInPiecesWithoutAGap) {
    AudioClip music;
    Load(music, "MU_Home_Loop.ogg");
    const double at = music.Length() - 0.6;  // beyond the end, which continues at the start
    const std::vector<float> heard = Hear({{1, 1, &music, float(at), 1, 1, 0, true}}, 120);
    // The time goes through float as in the voice, so that both start at the same sample.
    std::vector<float> expected = Decode(music, double(float(at)), heard.size());
    const float loudness = Loudness(expected);
    // In a silent stretch the comparison below would prove nothing.
    ASSERT_GT(loudness, 0.01f);
    // What remains is the difference. A gap or a shift would leave much of the music in it, far
    // more than 5%.
    for (std::size_t i = 0; i < expected.size(); i++) expected[i] -= heard[i];
    EXPECT_LT(Loudness(expected), loudness * 0.05f);
}

TEST_F(LoudspeakersTest, PartsOfMusicFollowEachOtherToTheSample) {
    AudioClip trigger, during;
    Load(trigger, "MU_Battle_Trigger.ogg");
    Load(during, "MU_Battle_During.ogg");
    const float from = trigger.Length() - 0.5f;
    Voice voice{.Source = 1, .Take = 1, .Clip = &trigger, .At = from, .Next = &during};
    // 30 frames are 22050 samples per channel. One more pair is decoded, because rounding can put
    // the joint at 22051.
    std::vector<float> heard = Hear({voice}, 30), expected = Decode(trigger, double(from), Rate + 2);
    // The number of sample pairs that still belong to the first part: its rounded length minus the
    // rounded-down start, the way Decode seeks. What Decode added after that point is cut off
    // below.
    const std::size_t joint = std::size_t(double(trigger.Length()) * Rate + 0.5) - std::size_t(double(from) * Rate);
    // Source and Take stay the same and only Part goes up, so this is the sound already playing
    // and not a new one.
    voice = {.Source = 1, .Take = 1, .Clip = &during, .Loop = true, .Part = 1};
    const std::vector<float> after = Hear({voice}, 60);
    heard.insert(heard.end(), after.begin(), after.end());
    expected.resize(joint * 2);
    const std::vector<float> second = Decode(during, 0, heard.size() - expected.size());
    expected.insert(expected.end(), second.begin(), second.end());
    const float loudness = Loudness(expected);
    ASSERT_GT(loudness, 0.01f);
    for (std::size_t i = 0; i < expected.size(); i++) expected[i] -= heard[i];
    EXPECT_LT(Loudness(expected), loudness * 0.05f);
}

TEST_F(LoudspeakersTest, ASoundThatIsBrokenOffDoesNotClick) {
    AudioClip music;
    Load(music, "MU_Login.ogg");
    const auto steepest = [](const std::vector<float>& samples) {
        float step = 0;
        // Two apart, because neighbouring samples belong to different channels.
        for (std::size_t i = 2; i < samples.size(); i++) step = std::max(step, std::abs(samples[i] - samples[i - 2]));
        return step;
    };
    // Starting 0.01 s later each time breaks the music off at 20 different points of its wave.
    for (int take = 1; take <= 20; take++) {
        std::vector<float> heard = Hear({{1, unsigned(take), &music, 5 + float(take) * 0.01f, 1, 1, 0, true}}, 4);
        const float playing = steepest(heard);
        const std::vector<float> end = Hear({}, 3);
        const std::size_t joint = heard.size();
        heard.insert(heard.end(), end.begin(), end.end());
        // Begins with the last pair that was still playing, so the step across the joint counts
        // too.
        const float ending = steepest({heard.begin() + long(joint) - 2, heard.end()});
        EXPECT_LT(ending, playing * 1.2f);
    }
}

TEST_F(LoudspeakersTest, EachVoiceIsHeardAsItIsNow) {
    AudioClip dash;
    Load(dash, "AU_Hero_Dash.ogg");
    Voice voice{1, 1, &dash, 0, 1, 1, 0, false};
    const float whole = Loudness(Hear({voice}, 20));
    ASSERT_GT(whole, 0.001f);
    voice.Take = 2;
    EXPECT_NEAR(Loudness(Hear({voice}, 20)), whole, whole * 0.01f) << "it begins again";
    voice.Take = 3, voice.Gain = 0.5f;
    EXPECT_NEAR(Loudness(Hear({voice}, 20)), whole / 2, whole * 0.01f);
    Hear({}, 1);  // the third one fades out
    voice.Take = 4, voice.Pan = -1;
    const std::vector<float> left = Hear({voice}, 20);
    float loudest = 0;
    // The odd samples are the right channel.
    for (std::size_t i = 1; i < left.size(); i += 2) loudest = std::max(loudest, std::abs(left[i]));
    EXPECT_LT(loudest, 0.01f) << "on the right";
    // One frame is enough to fade out; after it the output must be exactly zero.
    Hear({}, 1);
    EXPECT_EQ(Loudness(Hear({}, 5)), 0) << "silent when nobody speaks";
}

TEST_F(LoudspeakersTest, ManyVoicesTogetherKeepOneDecibelOfHeadroom) {
    AudioClip struck, onTheRight;
    Load(struck, "AU_Hero_Struck.ogg");
    std::vector<float> tone(Rate / 2);
    for (std::size_t i = 0; i < tone.size(); i++) tone[i] = 0.5f * std::sin(float(i) * 0.1f);
    // The left channel is silent and the right one reaches 0.5. Three such tones come to 1.5 on
    // the right, but to only 0.75 as an average of both channels, so the limiter has to look at
    // each channel.
    ASSERT_TRUE(onTheRight.Read(Ogg(EncodeVorbis({std::vector<float>(tone.size()), tone}, Rate))));
    const auto loudest = [&](const AudioClip& clip, int count, bool limits) {
        // A new device for each measurement, so that nothing from the previous one is still heard.
        Open(limits);
        float peak = 0;
        for (int frame = 0; frame < 20; frame++) {
            std::vector<Voice> voices;
            for (int source = 1; source <= count; source++) {
                voices.push_back({source, 1, &clip, float(frame) / 60, 1, 1, 0, false});
            }
            for (const float sample : Hear(voices, 1)) peak = std::max(peak, std::abs(sample));
        }
        return peak;
    };
    for (const AudioClip* const clip : {&struck, &onTheRight}) {
        for (const int count : {3, 30}) {
            // One decibel below full scale is about 0.891. The lower bound makes sure that the
            // limiter doesn't simply turn everything down.
            EXPECT_GT(loudest(*clip, count, true), 0.7f) << count;
            EXPECT_LT(loudest(*clip, count, true), 0.89f) << count;
        }
    }
    EXPECT_NEAR(loudest(struck, 1, true), loudest(struck, 1, false), 0.001f)
        << "a sound alone is as loud as it was made";
}

TEST_F(LoudspeakersTest, AClipIsPlayedToItsEnd) {
    AudioClip clip;
    Load(clip, "AU_Hero_Dash.ogg");
    const auto hear = [&](float at) { return Loudness(Hear({{1, 1, &clip, at, 1, 1, 0, false}}, 1)); };
    ASSERT_GT(hear(0.3f), 0.001f);
    // The voice is said to be almost over, while the sound has only been heard from 0.3 s on. When
    // the voice then disappears, the rest must still play instead of being broken off.
    hear(clip.Length() - 0.01f);  // the game's time is ahead of the sound's
    EXPECT_GT(Loudness(Hear({}, 1)), 0.001f);
}

}  // namespace
