/*
 * Checks which presses get through to the tank or a button while a tutorial step is shown. A table
 * lists presses for several steps and whether each should be heard. GuidedPlayer plays on to each
 * step, and Witness, installed as the advert manager, counts what arrives. All cases share one
 * career, so the table must keep the order in which the steps come.
 */
#include "GuidedPlayer.h"

#include "game/core/StartUp.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"
#include "support/game/AdManagerStandIn.h"

#include <gtest/gtest.h>

#include <memory>

namespace kt7 {
namespace {

using enum TutorialTypes;
using platform::Vector2;

// Counts the presses that reach the tank or a button. The UI reports both to the advert manager, so that no advert
// comes meanwhile.
class Witness final : public tests::AdManagerStandIn {
public:
    int Heard = 0;
    void ReportIdleAdBlockingUIOperation() override { ++Heard; }
};

enum class Presses { Tap, Drag, Pinch, AtTheEdge };
struct Press {
    const char* Where; // name of a control; null: the water
    Presses How;
    bool IsHeard; // by the tank or a button
};
struct Case {
    TutorialTypes Step;
    std::vector<Press> Presses;
};

TEST(TutorialPresses, ReachWhatTheStepAllows) {
    const Case cases[] = {
        {AddFirstAquarium, {{nullptr, Presses::Tap, false}, {"ButtonClose", Presses::Tap, false}}},
        {EnterEditFishMode,
         {{nullptr, Presses::Tap, false},
          {nullptr, Presses::Drag, true},
          {nullptr, Presses::Pinch, true},
          {nullptr, Presses::AtTheEdge, false}}},
        {Buy10Fish, {{nullptr, Presses::Drag, false}, {nullptr, Presses::Pinch, false}}}, // the tank is behind a window
        {Bought10Fish,
         {{nullptr, Presses::Tap, false}, {"ButtonAdd", Presses::Tap, false}, {nullptr, Presses::AtTheEdge, false}}},
        {FeedMode,
         {{"ToggleEditCreatures", Presses::Tap, false},
          {"Money/UIFundsDiamonds/Text", Presses::Tap, false},
          {nullptr, Presses::Tap, true}}},
    };
    // Shared with the game, so that the test can read and reset the counter while the game reports
    // to it.
    const auto witness = std::make_shared<Witness>();
    tests::WindowedCareer career(
        {.Configure = [&](StartUp& startUp) { startUp.Use<IAdManager>(std::shared_ptr<IAdManager>(witness)); },
         .Tutorial = true});
    GuidedPlayer player(career);
    for (const Case& at : cases) {
        player.FollowTo(at.Step);
        for (const Press& press : at.Presses) {
            SCOPED_TRACE(platform::EnumName(at.Step) + (press.Where ? std::string(" ") + press.Where : " water ") +
                         std::to_string(static_cast<int>(press.How)));
            const Vector2 middle = player.Middle();
            const Vector2 place =
                press.Where ? career.screen.Find(press.Where).Get<platform::RectTransform>()->Position().XY() : middle;
            // Forgets the presses that led to this step and those tried before.
            witness->Heard = 0;
            if (press.How == Presses::Tap) career.screen.Tap(place);
            if (press.How == Presses::Drag) career.screen.Drag(place, place + Vector2(150, 0), 20);
            if (press.How == Presses::Pinch) career.screen.Pinch(place, 100, 200, 20);
            // One unit from the left edge, at half the height of the screen.
            if (press.How == Presses::AtTheEdge) career.screen.Tap(Vector2(1, middle.y));
            career.Play(0.2);
            // Only whether anything was heard counts, since one gesture may be reported several
            // times.
            EXPECT_EQ(witness->Heard > 0, press.IsHeard);
            // A press that is not heard must leave the step as it is, and so must a heard one,
            // such as the drag in EnterEditFishMode. Only the heard tap on the water in FeedMode
            // is exempt, because it may complete the step.
            if (at.Step != FeedMode || !press.IsHeard) {
                EXPECT_EQ(player.Shown(), at.Step);
            }
        }
    }
}

} // namespace
} // namespace kt7
