/*
 * Checks how paths are split into nodes, found and removed in a tree whose root has a name.
 */
#include "core/helpers/PrefixTree.h"

#include <gtest/gtest.h>

namespace Ashvane {
namespace {

using Tree = PrefixTree<int>;

TEST(PrefixTreeTest, PathsBeginAtTheRootOrBelowIt) {
    Tree tree("root", '/');
    Tree::Node* const b = tree.AddChildNode("root/a/b");
    b->Value = 5;
    // The root's name may be left out, and adding an existing path gives the node that is there.
    EXPECT_EQ(tree.AddChildNode("a/b"), b);
    EXPECT_EQ(tree.TryGetChild("a/b")->Value, 5);
    EXPECT_EQ(b->Parent()->Parent(), tree.TryGetChild("root"));
    // Separators at either end are not ignored, and case counts.
    for (const char* missing : {"", "root/x", "a/x", "A", "a/b/", "/a"})
        EXPECT_FALSE(tree.ContainsChild(missing)) << missing;
    EXPECT_EQ(tree.AddChildNode(""), nullptr);
}

TEST(PrefixTreeTest, RemovingANodeRemovesItsChildren) {
    Tree tree("root", '/');
    tree.AddChildNode("a/b");
    // The doubled separator is kept as part of the path and not merged into one.
    tree.AddChildNode("root//c");
    EXPECT_TRUE(tree.ContainsChild("root//c"));
    // The root itself cannot be removed, nor can a path that breaks off halfway.
    EXPECT_FALSE(tree.RemoveChildNode("x/a") || tree.RemoveChildNode("a/x") || tree.RemoveChildNode("root"));
    EXPECT_TRUE(tree.RemoveChildNode("root/a"));
    EXPECT_FALSE(tree.ContainsChild("a/b"));
    tree.ClearChildren();
    EXPECT_FALSE(tree.ContainsChild("root//c"));
    EXPECT_TRUE(tree.ContainsChild("root"));
}

TEST(PrefixTreeTest, ATreeNeedsAName) {
    EXPECT_THROW(Tree("", '/'), std::invalid_argument);
    EXPECT_TRUE(Tree("root/a", '/').ContainsChild("root/a"));
}

}  // namespace
}  // namespace Ashvane
