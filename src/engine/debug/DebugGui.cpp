#include "engine/debug/DebugGui.h"

#include <fmt/format.h>
#include <imgui.h>

#include <cmath>

#include "engine/base/PerWorld.h"
#include "engine/debug/DebugWindows.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"

namespace Ashvane::Engine::DebugGui {

namespace {

// Runs a function at the end of the scope, also after an exception.
template <class F> class AtEnd {
public:
    explicit AtEnd(F close) : m_Close(close) {}
    ~AtEnd() { m_Close(); }
    AtEnd(const AtEnd&) = delete;
    AtEnd& operator=(const AtEnd&) = delete;

private:
    F m_Close;
};

// Sets the font scale until the end of the scope. It must be reset, because areas inside a scaled window would be
// scaled twice.
class Letters {
public:
    explicit Letters(float size) { ImGui::SetWindowFontScale(size / ImGui::GetFont()->FontSize); }
    ~Letters() { ImGui::SetWindowFontScale(1); }
    Letters(const Letters&) = delete;
    Letters& operator=(const Letters&) = delete;
};

// Tells the widgets of a window apart that have no name of their own: each has its own line.
ImGuiID IdOfLine() { return ImGui::GetID(fmt::to_string(ImGui::GetCursorPosY()).c_str()); }

}  // namespace

Skin& CurrentSkin() { return PerWorld<DebugWindows>().Skin; }

void Window(int id, Rect area, std::string_view title, const std::function<void()>& content) {
    DebugWindows& windows = PerWorld<DebugWindows>();
    windows.Begin();
    windows.Need(title);
    PerWorld<Interface>().Cover({area.X, float(Screen::Height()) - area.Y - area.Height, area.Width, area.Height});
    ImGui::SetNextWindowPos({area.X, area.Y});
    ImGui::SetNextWindowSize({area.Width, area.Height});
    const int flags = ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoCollapse |
                      (title.empty() ? ImGuiWindowFlags_NoTitleBar : 0);
    ImGui::Begin(fmt::format("{}###{}", title, id).c_str(), nullptr, flags);
    const AtEnd close(&ImGui::End);
    content();
}

int Toolbar(const std::vector<std::string>& labels, int selected) {
    const Letters letters(CurrentSkin().ButtonFontSize);
    ImGui::PushID(int(IdOfLine()));
    const AtEnd close(&ImGui::PopID);
    const float gap = ImGui::GetStyle().ItemSpacing.x, room = ImGui::GetContentRegionAvail().x + gap;
    const float width = room / float(std::max<std::size_t>(labels.size(), 1)) - gap;
    for (int i = 0; i < int(labels.size()); i++) {
        PerWorld<DebugWindows>().Need(labels[std::size_t(i)]);
        if (i > 0) ImGui::SameLine();
        ImGui::PushStyleColor(ImGuiCol_Button,
                              ImGui::GetStyle().Colors[i == selected ? ImGuiCol_ButtonActive : ImGuiCol_FrameBg]);
        if (ImGui::Button(fmt::format("{}###{}", labels[std::size_t(i)], i).c_str(), {width, 0})) selected = i;
        ImGui::PopStyleColor();
    }
    return selected;
}

Vector2 Scroll(Vector2 position, const std::function<void()>& content) {
    const ImGuiID area = IdOfLine();
    ImGui::BeginChild(area);
    const AtEnd close(&ImGui::EndChild);
    Vector2& last = PerWorld<DebugWindows>().ScrolledTo(area);
    // The caller has changed the position; otherwise the player's scrolling counts.
    const bool moved = Distance(position, last) > 0.5f;
    content();
    if (moved) {
        ImGui::SetScrollX(std::min(position.x, ImGui::GetScrollMaxX()));
        ImGui::SetScrollY(position.y);
        return last = position;
    }
    return last = {ImGui::GetScrollX(), ImGui::GetScrollY()};
}

void Label(std::string_view text, Color color, float size) {
    PerWorld<DebugWindows>().Need(text);
    const Letters letters(size);
    ImGui::PushStyleColor(ImGuiCol_Text, {color.r, color.g, color.b, color.a});
    ImGui::PushTextWrapPos(0);
    ImGui::TextUnformatted(text.data(), text.data() + text.size());
    ImGui::PopTextWrapPos();
    ImGui::PopStyleColor();
}

}  // namespace Ashvane::Engine::DebugGui
