#include "engine/audio/Loudspeakers.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/VorbisReader.h"
#include "engine/files/Files.h"

namespace Ashvane::Engine {

namespace {

constexpr float LongestWhole = 4;  // seconds; decoding a longer clip at once would make the game stutter
constexpr double Piece = 0.25;     // seconds that are decoded at a time
constexpr int Pieces = 8;          // most pieces decoded ahead

// Suppresses the many errors that the sound libraries print on machines without loudspeakers. The game logs one line
// instead.
class QuietErrors {
public:
    QuietErrors() {
        const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
        dup2(nowhere, STDERR_FILENO);
        close(nowhere);
    }
    ~QuietErrors() {
        dup2(m_Before, STDERR_FILENO);
        close(m_Before);
    }
    QuietErrors(const QuietErrors&) = delete;
    QuietErrors& operator=(const QuietErrors&) = delete;

private:
    int m_Before = dup(STDERR_FILENO);
};

void Fill(ALuint buffer, const VorbisReader& from, std::span<const std::int16_t> samples) {
    alBufferData(buffer, from.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
                 ALsizei(samples.size_bytes()), from.Rate());
}

}  // namespace

// One sound that a source has begun.
class Loudspeakers::Channel {
public:
    explicit Channel(const Voice& voice) : Take(voice.Take) {
        alGenSources(1, &m_Source);
        alSourcei(m_Source, AL_SOURCE_RELATIVE, AL_TRUE);
        alSourcef(m_Source, AL_ROLLOFF_FACTOR, 0);
    }
    ~Channel() {
        alSourceStop(m_Source);
        alSourcei(m_Source, AL_BUFFER, 0);
        alDeleteSources(1, &m_Source);
        if (m_Reader != nullptr) alDeleteBuffers(Pieces, m_Buffers.data());
    }
    Channel(const Channel&) = delete;
    Channel& operator=(const Channel&) = delete;

    void BeginWhole(ALuint buffer, const Voice& voice) {
        alSourcei(m_Source, AL_BUFFER, ALint(buffer));
        alSourcef(m_Source, AL_SEC_OFFSET, voice.At);
        Change(voice);
        alSourcePlay(m_Source);
    }

    void BeginPieces(const Voice& voice) {
        m_Reader = std::make_unique<VorbisReader>(voice.Clip->Bytes());
        m_Reader->Seek(std::int64_t(double(voice.At) * m_Reader->Rate()));
        m_Part = voice.Part;
        alGenBuffers(Pieces, m_Buffers.data());
        m_Free.assign(m_Buffers.begin(), m_Buffers.end());
        Decode(voice);
        Change(voice);
    }

    void Change(const Voice& voice) {
        m_Left = voice.Loop || voice.Next != nullptr ? LongestWhole : voice.Clip->Length() - voice.At;
        alSourcef(m_Source, AL_GAIN, voice.Gain);
        alSourcef(m_Source, AL_PITCH, std::max(voice.Pitch, 0.01f));
        alSource3f(m_Source, AL_POSITION, voice.Pan, 0, -std::sqrt(1 - voice.Pan * voice.Pan));
        if (m_Reader == nullptr) {
            alSourcei(m_Source, AL_LOOPING, voice.Loop ? AL_TRUE : AL_FALSE);
        } else {
            GoOn(voice);
        }
    }

    // The game has reached a part that couldn't be joined to the one before.
    bool IsBehind(const Voice& voice) const { return m_Reader != nullptr && m_Part < voice.Part; }

    // The game's clock is slightly ahead of the audible sound.
    bool AtItsEnd() const { return m_Left < 0.1f; }
    // A sound that breaks off clicks. OpenAL lowers the volume over its next piece of output.
    void FadeOut() {
        alSourcef(m_Source, AL_GAIN, 0);
        m_IsFading = true;
    }
    bool Silent() const {  // asked a frame after the game has ended the sound
        if (m_IsFading) return true;
        ALint state = 0;
        alGetSourcei(m_Source, AL_SOURCE_STATE, &state);
        return state != AL_PLAYING;
    }

    double Position() const {  // seconds from the start of a clip that is played whole
        ALfloat seconds = 0;
        alGetSourcef(m_Source, AL_SEC_OFFSET, &seconds);
        return double(seconds);
    }

    unsigned Take;

private:
    void GoOn(const Voice& voice) {
        ALint done = 0, state = 0;
        alGetSourcei(m_Source, AL_BUFFERS_PROCESSED, &done);
        for (; done > 0; done--) {
            ALuint buffer = 0;
            alSourceUnqueueBuffers(m_Source, 1, &buffer);
            m_Free.push_back(buffer);
        }
        Decode(voice);
        alGetSourcei(m_Source, AL_SOURCE_STATE, &state);
        if (state != AL_PLAYING && m_Free.size() < Pieces) alSourcePlay(m_Source);
    }

    // Decodes one piece, so that a frame never takes long.
    void Decode(const Voice& voice) {
        if (m_Free.empty()) return;
        std::vector<std::int16_t> samples(std::size_t(Piece * m_Reader->Rate()) * std::size_t(m_Reader->Channels()));
        std::size_t filled = m_Reader->Read(samples);
        while (filled < samples.size() && BeginAgainOrNext(voice)) {
            const std::size_t more = m_Reader->Read(std::span(samples).subspan(filled));
            if (more == 0) break;
            filled += more;
        }
        if (filled == 0) return;
        Fill(m_Free.back(), *m_Reader, std::span(samples).first(filled));
        alSourceQueueBuffers(m_Source, 1, &m_Free.back());
        m_Free.pop_back();
    }

    // At the end of a clip. Decoding is ahead of the game: what follows the next part is known once the game is there.
    bool BeginAgainOrNext(const Voice& voice) {
        if (m_Part != voice.Part) return false;
        if (voice.Next == nullptr) {
            if (voice.Loop) m_Reader->Seek(0);
            return voice.Loop;
        }
        auto next = std::make_unique<VorbisReader>(voice.Next->Bytes());
        // OpenAL plays only buffers of one format in a row.
        if (next->Rate() != m_Reader->Rate() || next->Channels() != m_Reader->Channels()) return false;
        m_Reader = std::move(next);
        m_Part++;
        return true;
    }

    ALuint m_Source = 0;
    bool m_IsFading = false;
    float m_Left = 0;                        // seconds until the end of the clip
    std::unique_ptr<VorbisReader> m_Reader;  // only for clips that are decoded in pieces
    int m_Part = 0;                          // `Voice::Part` of the clip that is being decoded
    std::array<ALuint, Pieces> m_Buffers{};
    std::vector<ALuint> m_Free;
};

Loudspeakers::Loudspeakers(void* device, std::vector<int> attributes, bool limits)
    : m_Device(device), m_Limits(limits) {
    attributes.insert(attributes.end(), {ALC_OUTPUT_LIMITER_SOFT, limits ? ALC_TRUE : ALC_FALSE, 0});
    m_Context = alcCreateContext(static_cast<ALCdevice*>(device), attributes.data());
    alcMakeContextCurrent(static_cast<ALCcontext*>(m_Context));
    alDistanceModel(AL_NONE);
}

Loudspeakers::~Loudspeakers() {
    m_Channels.clear();
    m_Ending.clear();
    for (const auto& [clip, buffer] : m_Whole) alDeleteBuffers(1, &buffer.Id);
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(static_cast<ALCcontext*>(m_Context));
    alcCloseDevice(static_cast<ALCdevice*>(m_Device));
}

bool Loudspeakers::Gone() const {
    ALCint connected = ALC_TRUE;
    alcGetIntegerv(static_cast<ALCdevice*>(m_Device), ALC_CONNECTED, 1, &connected);
    return connected == ALC_FALSE;
}

void Loudspeakers::DropSilent(std::span<const Voice> voices) {
    std::erase_if(m_Ending, [](const auto& channel) { return channel->Silent(); });
    for (auto& [source, channel] : m_Channels) {
        const bool speaks = std::ranges::any_of(
            voices, [&, id = source](const Voice& voice) { return voice.Source == id && voice.Take == channel->Take; });
        if (speaks) continue;
        if (!channel->AtItsEnd()) channel->FadeOut();
        m_Ending.push_back(std::move(channel));
    }
    std::erase_if(m_Channels, [](const auto& entry) { return entry.second == nullptr; });
}

void Loudspeakers::Play(std::span<const Voice> voices) {
    DropSilent(voices);
    if (m_Limits) KeepHeadroom(voices);  // before the new sounds start
    for (const Voice& voice : voices) {
        std::unique_ptr<Channel>& channel = m_Channels[voice.Source];
        if (channel != nullptr && !channel->IsBehind(voice)) {
            channel->Change(voice);
            continue;
        }
        channel = std::make_unique<Channel>(voice);
        if (IsPlayedWhole(voice)) {
            channel->BeginWhole(Whole(*voice.Clip).Id, voice);
        } else {
            channel->BeginPieces(voice);
        }
    }
    DropUnused();
}

bool Loudspeakers::IsPlayedWhole(const Voice& voice) {
    return voice.Clip->Length() <= LongestWhole && voice.Next == nullptr;
}

const Loudspeakers::Buffer& Loudspeakers::Whole(const AudioClip& clip) {
    Buffer& buffer = m_Whole[clip.InstanceId()];
    if (buffer.Id != 0) return buffer;
    VorbisReader reader(clip.Bytes());
    buffer.Clip = &clip;
    buffer.Rate = reader.Rate();
    buffer.Channels = reader.Channels();
    buffer.Samples.resize(std::size_t(reader.Samples()) * std::size_t(reader.Channels()));
    buffer.Samples.resize(reader.Read(buffer.Samples));
    alGenBuffers(1, &buffer.Id);
    Fill(buffer.Id, reader, buffer.Samples);
    return buffer;
}

double Loudspeakers::Position(const Voice& voice) const {
    const auto channel = m_Channels.find(voice.Source);
    if (channel == m_Channels.end()) return double(voice.At);
    return channel->second->Silent() ? double(voice.Clip->Length()) : channel->second->Position();
}

void Loudspeakers::DropUnused() {
    if (!m_Ending.empty()) return;  // ending sounds may still use buffers of released clips
    std::erase_if(m_Whole, [](const auto& entry) {
        if (entry.second.Clip) return false;
        alDeleteBuffers(1, &entry.second.Id);
        return true;
    });
}

std::unique_ptr<AudioDevice> OpenLoudspeakers() {
    const QuietErrors quiet;
    // OpenAL reads these when it is used first. What the player has set stays.
    setenv("ALSOFT_CONF", Files::Path(Files::Folder::Resources, "openal.conf").c_str(), false);
    setenv("ALSOFT_LOGLEVEL", "0", false);
    ALCdevice* const device = alcOpenDevice(nullptr);
    if (device == nullptr) return nullptr;
    return std::make_unique<Loudspeakers>(device);
}

}  // namespace Ashvane::Engine
