/*
 * Loads bundles and their assets for the check and writes the outcome to the screen. CheckAsset
 * opens all given bundles, passes each address in them to CheckObject, then lets go of the
 * bundles, with a frame between steps so that the progress can be seen. Errors reach Fail, which
 * colours the line and marks the whole check as failed; Result later reads that mark.
 */
#include <fmt/format.h>

#include <memory>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/scene/Objects.h"
#include "engine/scene/StartRoutine.h"
#include "kit/assets/check/AssetCheck.h"
#include "kit/assets/files/FilePathTools.h"

// The part of `AssetCheck` that loads bundles and shows the text.
namespace Halvexkit::Asset {

using Engine::Wait;

namespace {

// Collects the errors and warnings that are logged while it exists.
struct Complaints : Engine::Tracked {
    std::vector<std::string> Texts;

    Complaints() { Engine::Log::Written().Add(Engine::Bind<&Complaints::Hear>(*this)); }
    void Hear(const std::string& text, const std::string&, Engine::LogLevel level) {
        // Only errors and exceptions are kept; texts of other levels don't make the check fail.
        if (level == Engine::LogLevel::Error || level == Engine::LogLevel::Exception) Texts.push_back(text);
    }
};

}  // namespace

Engine::Routine AssetCheck::CheckAsset(Names bundleNames) {
    constexpr std::string_view Loading = "load bundle progress：{:.1f}%", Objects = "Object progress：{:.1f}% ",
                               Unloading = "unload bundle progress：{:.1f}%";
    const double count = double(bundleNames.size());
    std::vector<Engine::Bundle::Opened> bundles;
    LogProgress(Loading, 0, 1, false);
    for (const std::string& name : bundleNames) {
        const auto opened = Engine::Bundle::OpenAsync(FilePathTools::GetBundleLoadPath(name));
        co_yield Wait::For(opened);
        // A failed bundle keeps its place as nullptr, so that an index means the same in bundles
        // and bundleNames. The others stay open until all objects have been checked.
        bundles.push_back(opened.Failed() ? nullptr : opened.Value());
        if (bundles.back() == nullptr) Fail(fmt::format("can not load bundle file : {}", name));
        LogProgress(Loading, double(bundles.size()), count);
        co_yield Wait::Frame();
    }
    LogProgress(Loading, 1, 1);

    LogProgress(Objects, 0, 1, false);
    for (std::size_t i = 0; i < bundles.size(); i++) {
        if (bundles[i] == nullptr) continue;
        for (const std::string& address : bundles[i]->Addresses()) CheckObject(address, bundleNames[i]);
        LogProgress(Objects, double(i + 1), count);
        co_yield Wait::Frame();
    }
    LogProgress(Objects, 1, 1);

    LogProgress(Unloading, 0, 1, false);
    for (std::size_t i = 0; i < bundles.size(); i++) {
        // Drops this handle to the bundle. Those that failed to open are passed over without
        // waiting a frame.
        if (std::exchange(bundles[i], nullptr) == nullptr) continue;
        LogProgress(Unloading, double(i + 1), count);
        co_yield Wait::Frame();
    }
    LogProgress(Unloading, 1, 1);
    co_yield Wait::Frame();
}

// Loads a template. When a component is missing, the load fails or the log says so.
void AssetCheck::CheckObject(const std::string& address, const std::string& bundleName) {
    // Must exist before the load, or errors logged while loading would be missed.
    const Complaints complaints;
    const auto asset = Engine::Held<Engine::Asset>::Now(address);
    if (!asset) Fail(fmt::format("null in bundle load : {}", bundleName));
    if (const auto* const original = dynamic_cast<const Engine::Template*>(asset.Get())) {
        Engine::SceneObject* instance = nullptr;
        // If Spawn throws, instance stays nullptr, which is reported below. An instance that was
        // made is only a test and is destroyed at once.
        Engine::Guard::Run([&] { instance = &Engine::Assets::Spawn(*original); });
        if (instance == nullptr) {
            Fail(fmt::format("{} instance is null inbundle ：{}", asset->Name, bundleName));
        } else {
            Engine::Destroy(*instance);
        }
    }
    for (const std::string& text : complaints.Texts) {
        // The name comes from the asset if it was loaded; otherwise the address has to do.
        Fail(fmt::format("{} in bundle ：{}: {}", asset ? asset->Name : address, bundleName, text));
    }
}

// The text on the screen

void AssetCheck::Log(const std::string& value, bool refreshEndLine) {
    m_Log.Add(value, refreshEndLine);
    if (text) text->Content = m_Log.Text();
    Engine::StartRoutine(*this, Bottom());
}

void AssetCheck::LogProgress(std::string_view form, double done, double all, bool refreshEndLine) {
    // `all` must not be 0, so callers pass 1 or a count from inside a loop over the items. 3 of 8
    // gives 37.5. The form is a parameter, so fmt can only check it at run time.
    Log(fmt::format(fmt::runtime(form), done / all * 100), refreshEndLine);
}

void AssetCheck::Fail(const std::string& value) {
    Log("<color=#880000FF>" + value + "</color>");
    // Nothing sets this back, so one failure decides the result; Warning leaves it alone.
    m_HasFailed = true;
}

void AssetCheck::Warning(const std::string& value) { Log("<color=#CCCC00FF>" + value + "</color>"); }

void AssetCheck::Result() {
    Log(m_HasFailed ? "<color=#880000FF>fail!!!</color>" : "<color=#00FF00FF>success!!!</color>");
}

Engine::Routine AssetCheck::Bottom() {
    co_yield Wait::EndOfFrame();
    // Checked after the wait, since the objects may be gone by then.
    if (!text || !scrollControl) co_return;
    // The area first gets the height of the new text, so that the scroll position below refers to
    // the full text.
    if (auto* const area = Engine::RectTransform::Of(&text->GetTransform())) area->Size.y = text->Preferred().y;
    scrollControl->Vertical = 0;
}

}  // namespace Halvexkit::Asset
