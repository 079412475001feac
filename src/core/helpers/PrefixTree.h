#pragma once

#include <algorithm>
#include <list>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Ashvane {

// Values in a tree of named nodes, reached by paths such as "root/a/b"; the root's name may be left out. Names are
// compared exactly; of children with the same name the first is used.
template <class TValue> class PrefixTree {
public:
    class Node {
    public:
        explicit Node(std::string_view name, Node* parent = nullptr) : m_Name(name), m_Parent(parent) {}

        TValue Value{};  // not used by the tree itself

        const std::string& Name() const { return m_Name; }
        Node* Parent() const { return m_Parent; }
        Node* TryGetChild(std::string_view name) const {
            const auto found = Find(name);
            return found != m_Children.end() ? found->get() : nullptr;
        }
        Node& AddChild(std::string_view name) {  // returns the existing child if there is one
            Node* const child = TryGetChild(name);
            return child != nullptr ? *child : *m_Children.emplace_back(std::make_unique<Node>(name, this));
        }
        bool RemoveChild(std::string_view name) {  // removes the child's descendants too
            const auto found = Find(name);
            if (found == m_Children.end()) return false;
            m_Children.erase(found);
            return true;
        }
        void ClearChildren() { m_Children.clear(); }

    private:
        auto Find(std::string_view name) const { return std::ranges::find(m_Children, name, &Node::Name); }

        std::string m_Name;
        Node* m_Parent;
        std::list<std::unique_ptr<Node>> m_Children;  // in the order of their addition
    };

    // A name with several segments creates the root and a chain of nodes below it.
    PrefixTree(std::string_view name, char splitChar) : m_SplitChar(splitChar) {
        if (name.empty()) throw std::invalid_argument("name");
        m_Root = std::make_unique<Node>(name.substr(0, name.find(splitChar)));
        AddChildNode(name);
    }

    bool ContainsChild(std::string_view path) const { return TryGetChild(path) != nullptr; }
    Node* TryGetChild(std::string_view path) const {  // nullptr when the path doesn't exist
        return path.empty() ? nullptr : Walk(Segments(path));
    }
    Node* AddChildNode(std::string_view path) {  // creates missing nodes on the way; nullptr for an empty path
        if (path.empty()) return nullptr;
        Node* node = m_Root.get();
        for (const std::string_view name : Segments(path)) node = &node->AddChild(name);
        return node;
    }
    bool RemoveChildNode(std::string_view path) {
        if (path.empty()) return false;
        const std::size_t last = path.rfind(m_SplitChar);
        if (last == path.npos) return m_Root->RemoveChild(path);
        Node* const parent = Walk(Segments(path.substr(0, last)));
        return parent != nullptr && parent->RemoveChild(path.substr(last + 1));
    }
    void ClearChildren() { m_Root->ClearChildren(); }

private:
    // Splits a path. The root's own name is left out.
    std::vector<std::string_view> Segments(std::string_view path) const {
        std::vector<std::string_view> names;
        for (std::size_t from = 0, to = 0; to != path.npos; from = to + 1) {
            to = path.find(m_SplitChar, from);
            const std::string_view name = path.substr(from, to - from);
            if (from > 0 || name != m_Root->Name()) names.push_back(name);
        }
        return names;
    }
    Node* Walk(const std::vector<std::string_view>& names) const {
        Node* node = m_Root.get();
        for (std::size_t i = 0; i < names.size() && node != nullptr; i++) node = node->TryGetChild(names[i]);
        return node;
    }

    std::unique_ptr<Node> m_Root;
    char m_SplitChar;
};

}  // namespace Ashvane
