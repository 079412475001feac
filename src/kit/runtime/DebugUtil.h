#pragma once

#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Fwd.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// The log of the kit and of the plug-in layer. Development builds write to the engine's log; in builds for players
// these calls do nothing. None of them throws, and any thread may call.
//
// A text without arguments is written as it is; with arguments it is a pattern: "{0}", "{1}". Log no secrets, tokens,
// ids of players or devices, and nothing that came in with a link.
class DebugUtil {
public:
#ifdef HALVEXKIT_DEVELOPMENT
    static constexpr bool LogEnable = true;
#else
    static constexpr bool LogEnable = false;
#endif

    template <class... A> static void Log(std::string_view text, const A&... arguments) {
        Write(Engine::LogLevel::Log, text, arguments...);
    }
    template <class... A> static void LogWarning(std::string_view text, const A&... arguments) {
        Write(Engine::LogLevel::Warning, text, arguments...);
    }
    template <class... A> static void LogError(std::string_view text, const A&... arguments) {
        Write(Engine::LogLevel::Error, text, arguments...);
    }
    static void Assert(bool condition, std::string_view text) {
        if (!condition) Write(Engine::LogLevel::Assert, text);
    }
    template <class... A> static void ThrowException(std::string_view text, const A&... arguments) {
        Write(Engine::LogLevel::Exception, text, arguments...);
    }

    // For the messages of single developers, with the caller's name.
    static void LogG(std::string_view text, std::string_view caller) { LogChannel('G', text, caller); }
    static void LogP(std::string_view text, std::string_view caller) { LogChannel('P', text, caller); }
    static void LogY(std::string_view text, std::string_view caller) { LogChannel('Y', text, caller); }
    template <class... A> static void LogPjTransTip(std::string_view text, const A&... arguments) {
        Write(Engine::LogLevel::Log, text, arguments...);
    }

    static void FixMaterialInEditor(Engine::SceneObject&) {}  // there is no editor

    // "09:05:03.042 a 7": the local time of day, then the text. In every build.
    template <class... A> static std::string GetLogString(std::string_view text, const A&... arguments) {
        return TimeOfDay() + " " + Engine::Format(text, arguments...);
    }

private:
    template <class... A> static void Write(Engine::LogLevel level, std::string_view text, const A&... arguments) {
        if constexpr (!LogEnable) {
            return;
        } else if constexpr (sizeof...(A) == 0) {
            Engine::Log::Write(level, text);
        } else {
            Engine::Log::Write(level, Engine::Format(text, arguments...));
        }
    }
    static void LogChannel(char channel, std::string_view text, std::string_view caller) {
        Write(Engine::LogLevel::Log, "[{0}] {1}: {2}", std::string_view(&channel, 1), caller, text);
    }
    static std::string TimeOfDay();
};

}  // namespace Halvexkit
