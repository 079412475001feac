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

// A whole world without window, sound, network or real time: what every test of the game starts from. Fresh folders,
// scripted clock and draws. Its end ends everything in it, and checks that no object, request or routine is left over.
class World {
public:
    using Setup = void (*)();  // a game folder's registration of its kinds

    explicit World(std::string contentFolder = {}, std::vector<Setup> folders = {});
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    void Frame(float seconds = 0.02f);
    void Frames(int count, float seconds = 0.02f);
    void Run(float seconds, float frame = 0.02f);  // as many frames as that takes

    void Draws(std::vector<double> next);  // for Random; after them, and without, a fixed seed
    void HoldLoads(std::string_view address);
    void ReleaseLoads(std::string_view address);
    void Touch(int id, Vector2 position);
    void Lift(int id);
    void Press(Key key);
    void Lift(Key key);
    void SetTime(std::int64_t utcMilliseconds);  // of day; it goes on with the frames

    const std::vector<std::string>& Lines() const;  // the log
    const std::string& Folder() const;              // holds this world's own files; deleted at the end

private:
    struct Devices;

    std::unique_ptr<Devices> m_Devices;
    WorldState m_State;
};

}  // namespace Ashvane::Engine
