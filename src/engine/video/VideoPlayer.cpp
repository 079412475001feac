/*
 * Plays films by keeping a position in seconds and decoding up to it when the screen is drawn.
 * Videos::Step moves the position of each live player, and Videos::Draw lets each one decode what
 * is due and paint it. Play sets up the decoder, position and picture index together, since they
 * only make sense for the clip in m_Begun.
 */
#include "engine/video/VideoPlayer.h"

#include <algorithm>
#include <utility>

#include "engine/assets/AssetReferences.h"
#include "engine/base/Log.h"
#include "engine/data/Kinds.h"
#include "engine/input/Input.h"
#include "engine/loop/Time.h"
#include "engine/render/DrawList.h"
#include "engine/scene/LiveList.h"
#include "engine/scene/References.h"
#include "engine/video/PictureDecoder.h"
#include "engine/video/Videos.h"

DESCRIBE(Ashvane::Engine::VideoPlayer, (), Clip, Sound);

namespace Ashvane::Engine {

// Defined here because the header only declares PictureDecoder, and std::unique_ptr needs the
// complete type to delete it.
VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::OnEnable() { LiveList<VideoPlayer>::Enter(*this); }
void VideoPlayer::OnDisable() {
    LiveList<VideoPlayer>::Leave(*this);
    Stop();
}

void VideoPlayer::Play() {
    if (!Clip || !ActiveAndEnabled()) return;
    // Only a pause of the same clip is continued, with its decoder and position. A call while
    // playing, or after Clip has changed, begins at the start.
    if (m_State == State::Paused && m_Begun == Clip) {
        m_State = State::Playing;
        if (Sound) Sound->Resume();
        return;
    }
    m_State = State::Playing;
    m_Begun = Clip;
    m_Time = 0;
    m_Fresh = true;
    m_Decoder = std::make_unique<PictureDecoder>(Clip->Film().PictureCodec);
    m_Next = 0;
    m_IsDamaged = false;
    m_Picture = Pixels();
    if (!Sound) return;
    Sound->Clip = Clip->Sound();
    Sound->Play();
}

void VideoPlayer::Pause() {
    if (!Playing()) return;
    m_State = State::Paused;
    if (Sound) Sound->Pause();
}

void VideoPlayer::Stop() {
    if (std::exchange(m_State, State::Idle) != State::Idle && Sound) Sound->Stop();
    m_Decoder.reset();
}

void VideoPlayer::Advance(float seconds) {
    // The first step after a fresh start adds nothing, so the film begins at 0. The position may
    // run past the end: then no more pictures are due and the last one stays.
    if (Playing() && !std::exchange(m_Fresh, false)) m_Time += seconds;
}

void VideoPlayer::DecodeTo(float time) {
    const std::vector<Webm::Packet>& pictures = Clip->Film().Pictures;
    // Counts the pictures whose time has come, which needs them in order of time. With times 0,
    // 0.04 and 0.08, a position of 0.05 gives 2.
    const auto due = std::size_t(std::ranges::upper_bound(pictures, time, {}, &Webm::Packet::Time) - pictures.begin());
    // With m_Next 3, due 10 and key frames at 5 and 8, decoding goes on at 8 and leaves out 3 to
    // 7. Without a key frame in the range, all pictures from m_Next on are decoded, since each may
    // build on earlier ones.
    for (std::size_t i = due; i-- > m_Next;) {  // skips to the last key frame before the due picture
        if (!pictures[i].Key) continue;
        m_Next = i;
        break;
    }
    if (m_Next >= due) return;
    // Decode stands before isWhole in the condition, so the remaining packets are still decoded
    // after a damaged one.
    bool isWhole = true;
    while (m_Next < due) isWhole = m_Decoder->Decode(Clip->Packet(pictures[m_Next++])) && isWhole;
    if (!isWhole && !std::exchange(m_IsDamaged, true)) {
        Log::Write(LogLevel::Warning, Clip->Name + ": pictures that are damaged or too large aren't shown");
    }
    m_Decoder->Show(m_Picture);
}

// Scales the film to cover the whole screen; what is beyond the edges is cut off.
void VideoPlayer::Draw(DrawList& paint) {
    // After Clip has changed, the decoder and m_Next still belong to the old film, so nothing is
    // drawn until Play is called.
    if (m_Decoder == nullptr || m_Begun != Clip || !Clip) return;
    DecodeTo(m_Time);
    const auto width = float(Screen::Width()), height = float(Screen::Height());
    paint.Use(nullptr);
    paint.AddRect({0, 0, width, height}, {}, 0xFF000000);
    if (m_Picture.Width() == 0) return;
    // The larger ratio covers the screen. A 1280x960 film on 1920x1080 gives 1.5 and 1.125, so
    // size is 1.5, shown is 1 by 0.75, and 0.125 of the height is cut off at the top and at the
    // bottom.
    const float size = std::max(width / float(m_Picture.Width()), height / float(m_Picture.Height()));
    const Vector2 shown{width / (size * float(m_Picture.Width())), height / (size * float(m_Picture.Height()))};
    paint.Use(&m_Picture);
    paint.AddRect({0, 0, width, height}, {(1 - shown.x) / 2, (1 - shown.y) / 2, shown.x, shown.y}, 0xFFFFFFFF);
}

void Videos::Step() {
    for (VideoPlayer* player : LiveList<VideoPlayer>::All()) player->Advance(Time::Delta());
}

void Videos::Draw(DrawList& under) {
    for (VideoPlayer* player : LiveList<VideoPlayer>::All()) player->Draw(under);
}

void AddVideoKinds() {
    Kinds<Component>::Add<VideoPlayer>("VideoPlayer");
    Kinds<Asset>::Add<VideoClip>("video clip");
}

}  // namespace Ashvane::Engine
