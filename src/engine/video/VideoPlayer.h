#pragma once

#include <memory>

#include "engine/audio/AudioSource.h"
#include "engine/data/OptionalRef.h"
#include "engine/render/Pixels.h"
#include "engine/scene/Component.h"
#include "engine/video/VideoClip.h"

namespace Ashvane::Engine {

class DrawList;
class PictureDecoder;

// Plays a film on the whole screen, behind the UI, in game time. The last picture stays until Stop.
class VideoPlayer : public Component {
public:
    VideoPlayer();
    ~VideoPlayer() override;

    OptionalRef<VideoClip> Clip;
    OptionalRef<AudioSource> Sound;  // plays the film's first audio track

    void Play();  // continues after a pause, otherwise begins at the start
    void Pause();
    void Stop();
    bool Playing() const { return m_State == State::Playing && Clip; }
    bool Paused() const { return m_State == State::Paused && Clip; }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Videos;
    enum class State { Idle, Playing, Paused };

    void Advance(float seconds);
    void Draw(DrawList& paint);
    void DecodeTo(float time);

    State m_State = State::Idle;
    float m_Time = 0;      // position in the film, in seconds
    bool m_Fresh = false;  // Play was called in this frame, so no time has passed
    Ref<VideoClip> m_Begun;
    std::unique_ptr<PictureDecoder> m_Decoder;
    std::size_t m_Next = 0;    // index of the next picture to decode
    bool m_IsDamaged = false;  // a picture couldn't be decoded, which was logged
    Pixels m_Picture;
};

}  // namespace Ashvane::Engine
