/*
 * Sets up a small world in which navigation can be tried without a game. Constructing a Room
 * creates the world state, names the layers, areas and agent types, and lays the floor; the static
 * helpers then place obstacles in that same world. Build announces the current scene as changed,
 * and tests query the mesh after it, so boxes and pillars have to be in place before that call.
 */
#pragma once

#include "engine/assets/SceneChanges.h"
#include "engine/base/PerWorld.h"
#include "engine/loop/Clocks.h"
#include "engine/navigation/NavArea.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSettings.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/scene/Objects.h"

namespace Ashvane::Engine {

// A floor of 20 by 20 metres. Tests and benchmarks add boxes before the navigation mesh is built.
class Room {
public:
    Room() {
        SetLayers({"Default", "Monster"});
        Navigation::Use({.Areas = {"Walkable", "Not Walkable", "Trap"},
                         .Agents = {{.Name = "Small", .Radius = 0.5f}, {.Name = "Large", .Radius = 1}},
                         .Layers = {LayerMask(0)}});
        // The box is 1 m thick and its centre lies at -0.5, so its upper face is at y = 0, the
        // height the tests count from.
        AddBox({0, -0.5f, 0}, {20, 1, 20});
    }
    static SceneObject& AddBox(Vector3 center, Vector3 size, const char* area = nullptr) {
        SceneObject& object = CreateObject("Box");
        object.GetTransform().SetPosition(center);
        object.Add<BoxCollider>().Size = size;
        if (area != nullptr) object.Add<NavArea>().Area = area;
        return object;
    }
    static void AddPillar(Vector3 foot, float radius = 0.66f) {
        SceneObject& object = CreateObject("Pillar");
        object.GetTransform().SetPosition(foot);
        auto& capsule = object.Add<CapsuleCollider>();
        // A capsule 5 m high with its centre 2.5 m up stands with its lowest point at the foot.
        capsule.Center = {0, 2.5f, 0}, capsule.Radius = radius, capsule.Height = 5;
    }
    static void Build() { PerWorld<SceneChanges>().Standing.Raise(PerWorld<Scenes>().Current()); }
    static void Frames(int count, float seconds = 0.02f) {
        for (int i = 0; i < count; i++) {
            PerWorld<Clocks>().Advance(seconds);
            Navigation::MoveAgents();
        }
    }

private:
    // Members are constructed before the constructor's body runs, so the settings and the floor
    // already land in this world.
    WorldState m_World;
};

}  // namespace Ashvane::Engine
