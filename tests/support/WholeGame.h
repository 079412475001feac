#pragma once

#include <gmock/gmock.h>

#include <string>

#include "actors/PlayerActor.h"
#include "app/GameFolders.h"
#include "battle/InputSystem.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "engine/app/Start.h"
#include "engine/app/World.h"
#include "engine/assets/AssetStore.h"
#include "engine/base/Text.h"
#include "engine/device/LinuxMachine.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "support/SmallContent.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

// The shipped game, started up to its title screen without a window, on an English device.
class WholeGame : public Engine::Tracked {
public:
    WholeGame() {
        Engine::Machine::Use(m_Device);
        Engine::OpenScenes("");
        EXPECT_TRUE(RunUntil([] { return Panel() == ViewFactory::ViewId::Login; }, 5));
    }
    ~WholeGame() {  // finds Chinese texts on the screens that the test has left
        for (Engine::Scene* const scene : Engine::PerWorld<Engine::Scenes>().All()) {
            for (Engine::SceneObject* const root : scene->Roots()) {
                for (const Engine::Text* const text : root->Below<Engine::Text>(true)) {
                    // In UTF-8, letters from U+3000 on begin with such a byte.
                    const auto isFromFarEast = [](char byte) { return static_cast<unsigned char>(byte) >= 0xE3; };
                    EXPECT_TRUE(std::ranges::none_of(text->Content, isFromFarEast)) << text->Content;
                }
            }
        }
    }

    // Adds an asset to the catalogue under this address.
    void Add(std::string_view address, std::string_view kind, std::string_view file) {
        Engine::SmallContent& content = m_Contents.emplace_back();
        content.Add(address, kind, file);
        Engine::Faults faults;
        Engine::PerWorld<Engine::AssetStore>().AddCatalogue(Engine::Catalogue::Read(content.Path(), faults));
    }
    PlayerActor& AddHero(Engine::Vector3 place) {
        SystemController::LocalPlayerSystem->SpawnLocalPlayerRole(place, 0);
        EXPECT_TRUE(RunUntil([] { return Hero() != nullptr; }, 5));
        World.Run(2);  // the hero's birth animation has ended
        return *Hero();
    }
    template <class F> bool RunUntil(F done, float seconds) {
        for (float passed = 0; passed < seconds && !done(); passed += 0.02f) World.Frame();
        return done();
    }
    static std::optional<ViewFactory::ViewId> Panel() {
        const ViewBase* const panel = SystemController::ViewSystem->NowPanel();
        return panel != nullptr && panel->Root.Active() ? std::optional(panel->ViewId) : std::nullopt;
    }
    bool Told(const std::string& part) const {
        return std::ranges::any_of(World.Lines(),
                                   [&](const std::string& line) { return line.find(part) != line.npos; });
    }

private:
    struct EnglishDevice : Engine::LinuxMachine {
        Engine::DeviceFacts ReadFacts() override {
            Engine::DeviceFacts facts = LinuxMachine::ReadFacts();
            facts.Language = "English";
            return facts;
        }
    };

    EnglishDevice m_Device;  // like the contents declared before the world, which uses them until its end
    std::list<Engine::SmallContent> m_Contents;

public:
    Engine::World World{"content", GameFolders()};
};

inline bool HasControl() { return SystemController::InputSystem->GetPlayerControlState(); }
inline bool IsInPlay() { return WholeGame::Panel() == ViewFactory::ViewId::GameMain && HasControl(); }

// Objects of the present panel, by their path.
inline Engine::SceneObject& At(std::string_view path) {
    return *SystemController::ViewSystem->NowPanel()->Root.Child(path);
}
inline const std::string& TextAt(std::string_view path) { return At(path).Get<Engine::Text>()->Content; }
inline void Press(std::string_view button) { At(button).Get<Engine::Button>()->Clicked.Raise(); }
inline void Click(Engine::SceneObject& widget) {  // for widgets that aren't buttons
    Engine::Pointer finger(0, {});
    widget.Get<Engine::PointerClick>()->OnPointerClick(finger);
}

}  // namespace Ashvane
