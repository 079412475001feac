#pragma once

#include <memory>
#include <string>

namespace Ashvane::Engine {

// The game's window. Reports keys, mouse, fingers, focus and its size to `InputState`.
class Window {
public:
    // The window is made smaller when the screen is too small. Throws when no window can be opened.
    Window(const std::string& title, int width, int height);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    unsigned long Number() const;  // id of the X window
    // Handles the events since the last call. Closing the window quits the game.
    void Read();
    bool IsInFront() const;  // false after the window has lost the focus, until it gets it back

private:
    struct Parts;

    void TakeSize();
    void Change(int what);

    std::unique_ptr<Parts> m_Parts;
};

void TellPlayer(const std::string& trouble);  // shows a message box; returns when the player has closed it

}  // namespace Ashvane::Engine
