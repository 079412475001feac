#pragma once

namespace Ashvane::Engine::Time {

float Now();          // game time since the start, this frame's included: scaled
float Delta();        // game time of this frame; within a fixed step its length
float UnscaledNow();  // the same in real time; both stand still within a frame
float UnscaledDelta();
int FrameCount();
float Scale();
void SetScale(float);  // 1 at first; negative, NaN or infinite is refused and logged
float FixedStep();
void SetFixedStep(float);  // 0.02 at first, in game time; the same refusal
int TargetFrameRate();
void SetTargetFrameRate(int);  // 30 at first

}  // namespace Ashvane::Engine::Time
