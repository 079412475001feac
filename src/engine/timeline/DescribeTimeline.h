/*
 * Lists the members of the timeline types under the names they have in authored data.
 * Timeline::Load passes a file's top-level entries on under their own names, so renaming a key
 * here changes what the files must contain.
 */
#pragma once

#include "engine/data/Describe.h"
#include "engine/timeline/TimelinePlayer.h"

DESCRIBE_ENUM(Ashvane::Engine::TrackKind, Animation, CameraRig, Other);
DESCRIBE(Ashvane::Engine::TimelineClip, (), DisplayName, Start, Duration);

// Names are lower case in a timeline's file, so this description is written by hand.
template <> struct Ashvane::Engine::Description<Ashvane::Engine::TimelineTrack> {
    using Bases = Types<>;
    static constexpr auto Members() {
        return std::make_tuple(Member{"stream", &TimelineTrack::Stream}, Member{"kind", &TimelineTrack::Kind},
                               Member{"clips", &TimelineTrack::Clips});
    }
};
template <> struct Ashvane::Engine::Description<Ashvane::Engine::TimelinePlayer> {
    using Bases = Types<>;
    static constexpr auto Members() {
        // "outputs" fills the authored tracks; the player derives its m_Outputs from them later.
        return std::make_tuple(Member{"duration", &TimelinePlayer::m_Duration},
                               Member{"outputs", &TimelinePlayer::m_Tracks});
    }
};
