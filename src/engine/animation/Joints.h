#pragma once

#include <span>

#include "engine/assets/Model.h"

namespace Ashvane::Engine {

// Poses of all nodes of one model, in the model's order.
using Joints = std::span<Pose>;

// Puts the nodes that the clip moves where they stand at this time, in seconds, and leaves the others alone.
void SampleClip(const ModelClip& clip, float time, Joints into);

// Moves every node this share of the way to the other pose, from 0 to 1.
void MixJoints(Joints into, std::span<const Pose> other, float share);

}  // namespace Ashvane::Engine
