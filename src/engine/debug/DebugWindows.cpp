/*
 * Runs the debug windows on a context of the Dear ImGui library and hands the finished triangles
 * to a DrawList. The first Begin of a game frame opens a library frame, later calls in the same
 * frame add windows to it, and Draw closes it and converts its output. Characters reported through
 * Need during one frame go into the font sheet at the start of the next, because the sheet can't
 * change while a library frame is open. Frame and Open in State keep the library's calls paired,
 * also when a frame is never drawn.
 */
#include "engine/debug/DebugWindows.h"

#include <imgui.h>
#include <imgui_internal.h>

#include <algorithm>
#include <map>
#include <utility>

#include "engine/base/PerWorld.h"
#include "engine/input/InputState.h"
#include "engine/loop/Time.h"
#include "engine/ui/Typeface.h"

namespace Ashvane::Engine {

namespace {

constexpr float LetterSize = 30;  // pixels; other sizes are scaled from this one

}  // namespace

// Draw hands out the address of Sheet, so MakeLetters replaces the content of this member and not
// the member itself.
struct DebugWindows::State {
    ImGuiContext* Context = ImGui::CreateContext();
    ImFontGlyphRangesBuilder Letters;  // characters used so far: a font with all Chinese ones would need megabytes
    bool NewLetters = true;
    Pixels Sheet;
    std::map<unsigned, Vector2> Scrolled;
    int Frame = -1;     // last frame with windows
    bool Open = false;  // windows were opened, but not drawn yet
};

DebugWindows::DebugWindows() : m_State(std::make_unique<State>()) {
    ImGuiIO& io = ImGui::GetIO();
    // Null file names keep the library from writing window settings and logs to disk.
    io.IniFilename = nullptr;
    io.LogFilename = nullptr;
    m_State->Letters.AddRanges(io.Fonts->GetGlyphRangesDefault());
}

// The body runs before m_State is destroyed, so the context pointer can still be read here.
DebugWindows::~DebugWindows() { ImGui::DestroyContext(m_State->Context); }

void DebugWindows::Begin() {
    ImGui::SetCurrentContext(m_State->Context);
    // The exchange stores the current frame and compares the old one: with 7 stored in frame 8,
    // the first call goes on and the second returns here. The context is set before that, since
    // the caller's next library calls need it in both cases.
    if (std::exchange(m_State->Frame, Time::FrameCount()) == Time::FrameCount()) return;
    if (std::exchange(m_State->Open, true)) ImGui::EndFrame();  // the previous frame's windows were never drawn
    // NewLetters starts as true, so a sheet exists before the first NewFrame, which needs one.
    if (std::exchange(m_State->NewLetters, false)) MakeLetters();
    ImGuiIO& io = ImGui::GetIO();
    io.DisplaySize = {float(std::max(Screen::Width(), 1)), float(std::max(Screen::Height(), 1))};
    // The library requires a positive time step after its first frame, so a delta of 0 becomes
    // 0.0001 seconds.
    io.DeltaTime = std::max(Time::UnscaledDelta(), 1e-4f);
    TakeTouches();
    ImGui::GetStyle().ScrollbarSize = Skin.ScrollbarWidth;
    ImGui::NewFrame();
}

void DebugWindows::MakeLetters() {
    ImFontAtlas& fonts = *ImGui::GetIO().Fonts;
    fonts.Clear();
    ImVector<ImWchar> ranges;
    m_State->Letters.BuildRanges(&ranges);
    const std::string file = Typeface::File();
    if (file.empty()) {
        fonts.AddFontDefault();
    } else {
        // The font keeps only a pointer to the ranges until the sheet is built, so `ranges` must
        // live until GetTexDataAsRGBA32 below.
        fonts.AddFontFromFileTTF(file.c_str(), LetterSize, nullptr, ranges.Data);
    }
    unsigned char* texels = nullptr;
    int width = 0, height = 0;
    fonts.GetTexDataAsRGBA32(&texels, &width, &height);
    Pixels sheet(width, height);
    const auto* const first = reinterpret_cast<const Rgba*>(texels);
    std::copy(first, first + std::size_t(width) * std::size_t(height), sheet.ChangeAll().begin());
    m_State->Sheet.Take(std::move(sheet));
}

// Passes the first finger to the library as the mouse.
void DebugWindows::TakeTouches() {
    ImGuiIO& io = ImGui::GetIO();
    const auto& touches = PerWorld<InputState>().Touches();
    io.MouseDown[0] = !touches.empty();
    // The last position stays when the finger lifts, so the release still hits the button under
    // it.
    if (touches.empty()) return;
    const Vector2 position = touches.begin()->second;
    // Touches count y from the lower edge, the library from the upper one: at a height of 1080, y
    // = 0 becomes 1079.
    io.MousePos = {position.x, io.DisplaySize.y - 1 - position.y};
}

void DebugWindows::Need(std::string_view letters) {
    for (const char* next = letters.data(); next < letters.data() + letters.size();) {
        unsigned letter = 0;
        const int bytes = ImTextCharFromUtf8(&letter, next, letters.data() + letters.size());
        // At least one byte is skipped, so the loop ends whatever the text contains.
        next += std::max(bytes, 1);
        // Known characters leave NewLetters alone, which avoids rebuilding the sheet each frame.
        // The upper limit keeps SetBit inside the builder's bit array.
        if (letter == 0 || letter > IM_UNICODE_CODEPOINT_MAX || m_State->Letters.GetBit(letter)) continue;
        m_State->Letters.SetBit(letter);
        m_State->NewLetters = true;
    }
}

// References into a map stay valid when entries are added. Scroll relies on this, as it holds one
// while its content may ask for other areas.
Vector2& DebugWindows::ScrolledTo(unsigned area) { return m_State->Scrolled[area]; }

void DebugWindows::Draw(DrawList& paint) {
    if (!std::exchange(m_State->Open, false)) return;
    ImGui::SetCurrentContext(m_State->Context);
    if (m_State->Frame != Time::FrameCount()) return ImGui::EndFrame();  // these windows are from an earlier frame
    ImGui::Render();
    const ImDrawData& data = *ImGui::GetDrawData();
    const float height = data.DisplaySize.y;
    std::vector<DrawList::Vertex> corners;
    std::vector<std::uint32_t> indices;
    for (int i = 0; i < data.CmdListsCount; i++) {
        const ImDrawList& list = *data.CmdLists[i];
        for (const ImDrawCmd& command : list.CmdBuffer) {
            // ClipRect holds left, top, right and bottom with y downwards, while Rect starts at
            // the lower left. At a height of 100, (10, 20, 60, 50) becomes x 10, y 50, width 50,
            // height 30.
            const Rect clip{command.ClipRect.x, height - command.ClipRect.w, command.ClipRect.z - command.ClipRect.x,
                            command.ClipRect.w - command.ClipRect.y};
            paint.Use(&m_State->Sheet, clip);
            corners.clear();
            indices.clear();
            // Each index gets its own copy of the vertex, so the new indices simply count from 0
            // and VtxOffset is already resolved.
            for (unsigned j = 0; j < command.ElemCount; j++) {
                const ImDrawVert& from =
                    list.VtxBuffer[int(command.VtxOffset + list.IdxBuffer[int(command.IdxOffset + j)])];
                indices.push_back(std::uint32_t(corners.size()));
                corners.push_back({{from.pos.x, height - from.pos.y, 0}, {from.uv.x, from.uv.y}, from.col});
            }
            paint.AddTriangles(corners, indices);
        }
    }
}

}  // namespace Ashvane::Engine
