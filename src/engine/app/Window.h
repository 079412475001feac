#pragma once

#include <memory>
#include <string>

namespace Ashvane::Engine {

// The game's window. Keys, mouse, fingers and focus go to `InputState`, as does its size.
class Window {
public:
    // Gets smaller when the screen is. Throws when there can't be a window.
    Window(const std::string& title, int width, int height);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    unsigned long Number() const;           // the X window's
    void Read();                            // what happened since the last call; closing it ends the game
    void Tell(const std::string& trouble);  // in a box of its own, until the player has closed it

private:
    struct Parts;

    void TakeSize();
    void Change(int what);

    std::unique_ptr<Parts> m_Parts;
};

}  // namespace Ashvane::Engine
