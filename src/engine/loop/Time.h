#pragma once

namespace Ashvane::Engine::Time {

float Now();          // scaled game time since the start, including this frame
float Delta();        // scaled length of this frame; within a fixed step, the length of the step
float UnscaledNow();  // the same, unscaled. All of them stay constant within a frame
float UnscaledDelta();
int FrameCount();
float Scale();
void SetScale(float);  // default 1; negative, NaN and infinite values are refused and logged
float FixedStep();
void SetFixedStep(float);  // default 0.02 s of game time; refuses the same values
int TargetFrameRate();
void SetTargetFrameRate(int);  // default 30

}  // namespace Ashvane::Engine::Time
