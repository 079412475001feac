/*
 * Computes joint poses from model clips. Sampling finds the two keys around a time and blends
 * their values into the joints that the clip moves; the other functions blend or add whole poses.
 * Spans passed together must cover the same nodes in the same order, since they are walked by one
 * index.
 */
#include "engine/animation/Joints.h"

#include <algorithm>
#include <cmath>

namespace Ashvane::Engine {

namespace {

// Inline versions, since they run for every joint in every frame.
inline Vector3 Between(Vector3 a, Vector3 b, float share) { return a + (b - a) * share; }

// Blends the components and scales the result back to length 1. From opposite hemispheres the sum
// could come close to zero.
inline Quaternion Between(Quaternion a, Quaternion b, float share) {  // both must be in the same hemisphere
    const float rest = 1 - share;
    const Quaternion sum{a.x * rest + b.x * share, a.y * rest + b.y * share, a.z * rest + b.z * share,
                         a.w * rest + b.w * share};
    const float scale = 1 / std::sqrt(Dot(sum, sum));
    return {sum.x * scale, sum.y * scale, sum.z * scale, sum.w * scale};
}

// The same rotation, in the hemisphere of the other one.
inline Quaternion Near(Quaternion a, Quaternion other) {
    return Dot(a, other) < 0 ? Quaternion{-a.x, -a.y, -a.z, -a.w} : a;
}

struct Moment {
    int Key = 0;      // index of the key before the time
    float Share = 0;  // how far it is to the next key, from 0 to 1; 0 outside the keys
};

// With keys at 0, 0.5 and 1 s, a time of 0.6 gives key 1 and share 0.2. Times before the first key
// hold that key, times from the last key on hold the last. The division can't be by zero, because
// the next key is strictly later than the time.
Moment Find(const ModelClip& clip, int row, float time) {
    const auto [firstTime, count] = clip.Rows[std::size_t(row)];
    const float* const first = clip.Times.data() + firstTime;
    const float* const later = std::upper_bound(first, first + count, time);
    if (later == first) return {0, 0};
    if (later == first + count) return {count - 1, 0};
    return {int(later - first) - 1, (time - later[-1]) / (later[0] - later[-1])};
}

template <auto Part, class T>
void SampleTracks(const ModelClip& clip, const std::vector<ModelClip::Track>& tracks, const std::vector<T>& values,
                  float time, Joints into) {
    int row = -1;
    Moment now;
    for (const ModelClip::Track& track : tracks) {
        // Tracks of one row share their key times, so neighbours with the same row reuse the
        // search.
        if (track.Row != row) now = Find(clip, row = track.Row, time);
        const T* const value = values.data() + track.FirstValue + now.Key;
        // At the last key the share is 0, which keeps value[1] from being read past the track's
        // end.
        into[std::size_t(track.Node)].*Part = now.Share > 0 ? Between(value[0], value[1], now.Share) : value[0];
    }
}

}  // namespace

void SampleClip(const ModelClip& clip, float time, Joints into) {
    SampleTracks<&Pose::Position>(clip, clip.Positions, clip.Vectors, time, into);
    SampleTracks<&Pose::Rotation>(clip, clip.Rotations, clip.Quaternions, time, into);
    SampleTracks<&Pose::Scale>(clip, clip.Scales, clip.Vectors, time, into);
}

void MixJoints(Joints into, std::span<const Pose> other, float share) {
    for (std::size_t i = 0; i < into.size(); i++) {
        Pose& pose = into[i];
        pose.Position = Between(pose.Position, other[i].Position, share);
        pose.Rotation = Between(pose.Rotation, Near(other[i].Rotation, pose.Rotation), share);
        pose.Scale = Between(pose.Scale, other[i].Scale, share);
    }
}

void AddJoints(Joints into, std::span<const Pose> other, std::span<const Pose> rest, float share) {
    for (std::size_t i = 0; i < into.size(); i++) {
        // The turn that leads from the rest rotation to the other one. Its share is applied on top
        // of the current rotation, so half of a 10 degree turn adds 5 degrees. Scales are left
        // alone.
        const Quaternion turn = other[i].Rotation * Inverse(rest[i].Rotation);
        into[i].Position += (other[i].Position - rest[i].Position) * share;
        into[i].Rotation = Between({}, Near(turn, {}), share) * into[i].Rotation;
    }
}

}  // namespace Ashvane::Engine
