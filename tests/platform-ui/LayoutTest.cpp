/*
 * Grows random trees of layout components, changes them step by step and checks that the frames'
 * partial layout gives the same result as a full one. After each change, two frames run, the
 * places of all active nodes are noted, and LayoutPass lays out the whole tree; no node may move
 * or change its size by more than rounding. All random choices come from one generator for each
 * seed, so a reported seed and step can be repeated as long as the order of the random calls stays
 * the same.
 */
#include "platform/ui/Layout.h"
#include "platform/maths/Random.h"
#include "platform/scene/SceneObject.h"
#include "platform/stage/UiStage.h"
#include "platform/ui/Image.h"
#include "platform/ui/LayoutPass.h"
#include "platform/ui/Text.h"

#include <gtest/gtest.h>

#include <iterator>

namespace platform {

namespace {

// After a change, only the affected part of the tree is laid out. Laying out the whole tree afterwards must then change
// nothing, whatever has happened to the tree.
TEST(LayoutTest, WhatIsLeftOutNeededNothing) {
    for (int seed = 0; seed < 12; ++seed) {
        UiStage stage;
        Random random(seed);
        std::vector<Ref<RectTransform>> nodes{&stage.Root()};
        // Picks a node after dropping those that were destroyed, whose references have become
        // null. The root is never destroyed, so there is at least one to choose from.
        const auto any = [&]() -> RectTransform& {
            std::erase(nodes, nullptr);
            return *nodes[static_cast<size_t>(random.Below(static_cast<int>(nodes.size())))];
        };
        // Adds a node below a random one, so trees become deep as well as wide. Of seven equal
        // chances, two give a line group and two a text; the grid, the fixed preference and the
        // aspect ratio have one each.
        const auto grow = [&] {
            SceneObject& made = Create<RectTransform>("Node", &any());
            RectTransform& rect = *made.Get<RectTransform>();
            if (random.Below(3) == 0) rect.Stretch({2, 2, 2, 2});
            switch (random.Below(7)) {
            case 0:
            case 1: {
                LineGroup& group =
                    random.Below(2) ? static_cast<LineGroup&>(made.Add<HorizontalGroup>()) : made.Add<VerticalGroup>();
                group.SetControlWidth(random.Below(2));
                group.SetControlHeight(random.Below(2));
                group.SetExpandWidth(random.Below(3) == 0);
                break;
            }
            case 2: made.Add<GridGroup>().SetCellSize({20, 10}); break;
            case 3: made.Add<LayoutItem>().SetPreferredSize({random.Float(5, 50), random.Float(5, 50)}); break;
            case 4: made.Add<AspectFitter>().SetRatio(random.Float(0.5f, 2)); break;
            default: made.Add<Text>().SetString(std::string(static_cast<size_t>(random.Below(20)), 'x')); break;
            }
            // Comes on top of the component chosen above, so a group may also fit itself to its
            // content.
            if (random.Below(3) == 0) {
                SizeFitter& fitter = made.Add<SizeFitter>();
                fitter.SetFitWidth(random.Below(2));
                fitter.SetFitHeight(random.Below(2));
            }
            nodes.emplace_back(&rect);
        };
        for (int i = 0; i < 40; ++i) grow();
        stage.Run(0.1);
        for (int step = 0; step < 60; ++step) {
            RectTransform& rect = any();
            const bool root = &rect == &stage.Root();
            const int what = random.Below(8);
            switch (what) {
            case 0: grow(); break;
            case 1:
                if (!root) rect.Owner().SetActive(!rect.Owner().Active());
                break;
            case 2:
                // Destroys the children too; their references are dropped at the next pick.
                if (!root && random.Below(3) == 0) Destroy(&rect.Owner());
                break;
            case 3:
                if (Text* text = rect.Owner().Get<Text>())
                    text->SetString(std::string(static_cast<size_t>(random.Below(30)), 'y'));
                break;
            case 4:
                if (!root) rect.SetSizeDelta({random.Float(10, 300), random.Float(10, 300)});
                break;
            case 5: rect.SetSiblingIndex(random.Below(4)); break;
            case 6:
                // A node must not be moved below one of its own descendants, as that would close a
                // loop in the tree.
                if (RectTransform& other = any(); !root && !other.IsBelow(rect)) rect.SetParent(&other, Keep::Local);
                break;
            default:
                if (LineGroup* group = rect.Owner().Get<LineGroup>()) group->SetSpacing(random.Float(0, 9));
                break;
            }
            stage.Frame();
            stage.Frame(); // some trees need more than one frame
            std::vector<std::pair<Ref<RectTransform>, Rect>> before;
            // Hidden nodes are left out, and destroyed ones are null by now.
            for (const Ref<RectTransform>& node : nodes)
                if (node && node->Owner().ActiveInHierarchy())
                    before.emplace_back(node, Rect(node->LocalPosition().XY(), node->Size()));
            LayoutPass::Now().RunAll(stage.Root());
            for (const auto& [node, place] : before) {
                const Rect now(node->LocalPosition().XY(), node->Size());
                EXPECT_NEAR(now.x, place.x, 0.01f);
                EXPECT_NEAR(now.y, place.y, 0.01f);
                EXPECT_NEAR(now.width, place.width, 0.01f);
                EXPECT_NEAR(now.height, place.height, 0.01f);
            }
            // Stops at the first difference, since later steps would build on a tree that is
            // already wrong. The change is the number of the case above: 6, for example, is a new
            // parent.
            if (HasFailure()) FAIL() << "seed " << seed << ", step " << step << ", change " << what;
        }
    }
}

} // namespace

} // namespace platform
