#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/app/Loop.h"
#include "engine/base/Maths.h"
#include "engine/base/PerWorld.h"
#include "engine/input/Input.h"
#include "engine/loop/WallClock.h"

namespace Ashvane::Engine {

// A complete world without window, sound, network or real time, for tests. It has new folders and a scripted clock and
// random numbers. The destructor ends the world and checks that no object, request or routine is left over.
class World {
public:
    using Setup = void (*)();  // a game folder's registration of its kinds

    explicit World(std::string contentFolder = {}, std::vector<Setup> folders = {});
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    void Frame(float seconds = 0.02f);
    void Frames(int count, float seconds = 0.02f);
    void Run(float seconds, float frame = 0.02f);  // runs as many frames as needed

    void Draws(std::vector<double> next);  // the next random numbers; after them a source with a fixed seed continues
    void HoldLoads(std::string_view address);
    void ReleaseLoads(std::string_view address);
    void Touch(int id, Vector2 position);
    void Lift(int id);
    void Press(Key key);
    void Lift(Key key);
    void SetTime(std::int64_t utcMilliseconds);  // sets the time of day, which then advances with the frames

    const std::vector<std::string>& Lines() const;  // the lines of the log
    const std::string& Folder() const;              // folder of this world's files; deleted at the end

private:
    struct Devices;

    std::unique_ptr<Devices> m_Devices;
    WorldState m_State;
};

}  // namespace Ashvane::Engine
