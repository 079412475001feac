#pragma once

#include <span>
#include <vector>

#include "engine/assets/Model.h"
#include "engine/base/Ref.h"
#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

class StateMachine;
class Tinted;

// The objects that one machine writes to: the figure's joints, found by name, and the targets of its tracks.
class Rig {
public:
    Rig(SceneObject& object, const StateMachine& machine);

    const std::vector<float>& AuthoredValues() const { return m_Authored; }
    const std::vector<Pose>& AuthoredNodes() const { return m_Rest; }

    void ReadNodes(std::span<Pose> nodes) const;      // reads the current poses of the joints that the machine moves
    void WriteNodes(std::span<const Pose> nodes);     // one for each node of the figure, in its order
    void WriteValues(std::span<const float> values);  // one for each driven value of the machine, in its order
    void WriteAuthored();

private:
    struct Joint {
        int Node = 0;
        Ref<Transform> Target;
    };
    struct Thing {  // one property with up to four numbers, some of which are driven
        int Property = 0;
        Ref<Transform> Target;
        Ref<Tinted> Tint;
        Vector4 Shown;  // the values written last; for rotations the angles, which can't be read back from a quaternion
        Quaternion Turn;  // the rotation that those angles gave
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
