/*
 * Maps the authored names of the built-in nodes' settings to their C++ members, at compile time.
 * Each description lists a node's own members and names its base, whose description holds the
 * inherited ones. Include it where the nodes are read or copied.
 */
#pragma once

#include "engine/behaviour/BoundForm.h"
#include "engine/behaviour/Nodes.h"
#include "engine/data/Kinds.h"

// Settings of built-in nodes are authored in lower case, so these descriptions are written by hand.

namespace Ashvane::Engine {

// Self is declared inside the description, so the member lists below can say &Self::Name. Without
// further arguments the tuple is empty.
#define ASHVANE_NODE(Node, Base, ...)                                            \
    template <> struct Description<Nodes::Node> {                                \
        using Self = Nodes::Node;                                                \
        using Bases = Types<Base>;                                               \
        static constexpr auto Members() { return std::make_tuple(__VA_ARGS__); } \
    }

// Ends the chain of bases: a plain node has nothing to author.
template <> struct Description<TreeNode> {
    using Bases = Types<>;
    static constexpr auto Members() { return std::make_tuple(); }
};

ASHVANE_NODE(Group, TreeNode, Member{"nodes", &Self::Children});
ASHVANE_NODE(Sequence, Nodes::Group);
ASHVANE_NODE(Selector, Nodes::Group);
ASHVANE_NODE(Parallel, Nodes::Group);
// Weights belong to the children by position; Random::OnBegin takes 1 for a child without one.
ASHVANE_NODE(Random, Nodes::Group, Member{"weights", &Self::Weights});
ASHVANE_NODE(Decorator, TreeNode, Member{"node", &Self::Child});
ASHVANE_NODE(Repeat, Nodes::Decorator, Member{"times", &Self::Times});
ASHVANE_NODE(Invert, Nodes::Decorator);
ASHVANE_NODE(Succeed, Nodes::Decorator);
ASHVANE_NODE(Once, Nodes::Decorator);
// The guarded child is the inherited "node"; only the condition is added here.
ASHVANE_NODE(While, Nodes::Decorator, Member{"condition", &Self::Condition});
ASHVANE_NODE(Wait, TreeNode, Member{"seconds", &Self::Seconds});
ASHVANE_NODE(WaitEvent, TreeNode, Member{"event", &Self::Event});
ASHVANE_NODE(Set, TreeNode, Member{"variable", &Self::Variable}, Member{"value", &Self::Value});
ASHVANE_NODE(Compare, TreeNode, Member{"left", &Self::Left}, Member{"is", &Self::Is}, Member{"right", &Self::Right});

#undef ASHVANE_NODE

template <> struct Description<Nodes::Number> {  // the copy of a tree has variables of its own
    using Self = Nodes::Number;
    using Bases = Types<>;
    // These names aren't the authored form. Number::FromJson takes a number, a bool or "$Name" and
    // fills the three members from it.
    static constexpr auto Members() {
        return std::make_tuple(Member{"Variables", &Self::m_Variables}, Member{"Name", &Self::m_Name},
                               Member{"Fixed", &Self::m_Fixed});
    }
};

// The texts for the "is" of Compare. A new comparison needs an entry here, a larger array size and
// a case in Compare::Check, which returns false for values it doesn't list.
template <> struct EnumDescription<Nodes::Comparison> {
    using Self = Nodes::Comparison;
    static constexpr bool IsFlags = false;
    static constexpr std::array<std::pair<std::string_view, Self>, 6> Values{{{"<", Self::Less},
                                                                              {"<=", Self::LessOrEqual},
                                                                              {"==", Self::Equal},
                                                                              {"!=", Self::NotEqual},
                                                                              {">=", Self::GreaterOrEqual},
                                                                              {">", Self::Greater}}};
};

}  // namespace Ashvane::Engine
