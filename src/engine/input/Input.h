#pragma once

namespace Ashvane::Engine {

enum class Key { W, A, S, D, J, K, L, Space, F1, Back };  // Back: Escape, or the phone's back key

namespace Input {

bool Down(Key);  // pressed in this frame
bool Held(Key);
bool Up(Key);  // released in this frame
int TouchCount();

}  // namespace Input

namespace Screen {

int Width();  // pixels
int Height();
int RefreshRate();  // Hz

}  // namespace Screen

}  // namespace Ashvane::Engine
