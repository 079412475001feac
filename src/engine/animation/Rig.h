#pragma once

#include <span>
#include <vector>

#include "engine/assets/Model.h"
#include "engine/base/Ref.h"
#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

class StateMachine;
class Tinted;

// The objects that one machine moves: the figure's joints, found by name, and whatever its tracks name.
class Rig {
public:
    Rig(SceneObject& object, const StateMachine& machine);

    const std::vector<float>& AuthoredValues() const { return m_Authored; }
    const std::vector<Pose>& AuthoredNodes() const { return m_Rest; }

    void ReadNodes(std::span<Pose> nodes) const;      // those that it moves, as they stand now
    void WriteNodes(std::span<const Pose> nodes);     // of the figure, in its order
    void WriteValues(std::span<const float> values);  // the machine's driven values, in its order
    void WriteAuthored();

private:
    struct Joint {
        int Node = 0;
        Ref<Transform> Target;
    };
    struct Thing {  // up to four numbers, of which tracks write some
        int Property = 0;
        Ref<Transform> Target;
        Ref<Tinted> Tint;
        Vector4 Shown;    // as written last; turns are kept as angles, which a rotation alone can't give back
        Quaternion Turn;  // what those angles made
        Vector4 Next;
        bool Changed = false;
    };

    void FindJoints(SceneObject& object, const Model& figure, const std::vector<int>& moved);
    void FindThings(SceneObject& object, const StateMachine& machine);
    static Vector4 Read(const Thing& thing);
    static void Write(Thing& thing, Vector4 parts);

    const StateMachine& m_Machine;
    std::vector<Joint> m_Joints;
    std::vector<Thing> m_Things;
    std::vector<Pose> m_Rest;
    std::vector<float> m_Authored;
};

}  // namespace Ashvane::Engine
