#pragma once

#include <memory>

#include "engine/audio/AudioSource.h"
#include "engine/render/Pixels.h"
#include "engine/scene/Component.h"
#include "engine/video/VideoClip.h"

namespace Ashvane::Engine {

class DrawList;
class PictureDecoder;

// Plays one film over the whole screen, under the interface, in game time. Its last picture stays until it stops.
class VideoPlayer : public Component {
public:
    VideoPlayer();
    ~VideoPlayer() override;

    Ref<VideoClip> Clip;
    Ref<AudioSource> Sound;  // first audio track

    void Play();  // goes on after a pause, else from the start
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
    float m_Time = 0;      // seconds of the film
    bool m_Fresh = false;  // no frame has passed since it began
    Ref<VideoClip> m_Begun;
    std::unique_ptr<PictureDecoder> m_Decoder;
    std::size_t m_Next = 0;  // picture that isn't decoded yet
    Pixels m_Picture;
};

}  // namespace Ashvane::Engine
