#pragma once

#include <span>

#include "engine/assets/Model.h"

namespace Ashvane::Engine {

// Poses of all nodes of one model, in the model's order.
using Joints = std::span<Pose>;

// Sets the poses of the nodes that the clip moves to those at `time`, in seconds; other nodes keep theirs.
void SampleClip(const ModelClip& clip, float time, Joints into);

// Blends every node towards the other pose; `share` is from 0 to 1.
void MixJoints(Joints into, std::span<const Pose> other, float share);

// Turns and moves every node as far as `other` is turned and moved from `rest`.
void AddJoints(Joints into, std::span<const Pose> other, std::span<const Pose> rest, float share);

}  // namespace Ashvane::Engine
