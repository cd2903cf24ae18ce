#include "contracts/managers/IModalWindowManager.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/creatures/Creature.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "support/game/OwnedTank.h"
#include "support/ui/WindowedCareer.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/PlainWindow.h"

#include <gtest/gtest.h>

namespace {

using namespace kt7;

class Openers : public testing::Test {
protected:
    // The phrases on the buttons of the topmost window.
    std::vector<std::string> Buttons() {
        std::vector<std::string> names;
        if (const PlainWindowUI* const top = career.Top())
            for (const auto& button : top->Buttons)
                if (button->Owner().Active())
                    for (const platform::Text* text : button->Owner().GetAllInChildren<platform::Text>())
                        if (!text->String().empty()) names.push_back(text->String());
        return names;
    }
    void Press(std::string_view beginning) {
        const std::vector<std::string> names = Buttons();
        for (size_t i = 0; i < names.size(); ++i)
            if (names[i].starts_with(beginning)) {
                career.Press(i);
                career.Frame();
                return;
            }
        FAIL() << beginning << " isn't among " << testing::PrintToString(names);
    }

    tests::WindowedCareer career{CONTENT_FOLDER};
    GameReal& game = career.stage.Game();
};

TEST_F(Openers, EachShowsItsWindowOrNone) {
    using Types = ModalWindowTypes;
    UIManager& ui = career.UI();
    const auto open = [&](Types type, const std::function<void()>& show) {
        career.Windows().CloseAllModalWindows();
        career.Frame();
        show();
        career.Frame();
        const bool shown = type == Types::None ? career.Windows().OpeningOrOpenModalWindowCount() == 0
                                               : career.Windows().IsTopmost(type);
        EXPECT_TRUE(shown) << platform::EnumName(type);
        return Buttons().size();
    };
    open(Types::TextOnlyPartialScreen, [&] { ui.ShowAddCreature(); }); // there is no aquarium
    open(Types::None, [&] { ui.ShowSetBackground(nullptr); });
    EXPECT_GT(open(Types::AddAquarium, [&] { ui.ShowAddAquarium({}); }), 0u);
    EXPECT_GT(open(Types::AddNursery, [&] { ui.ShowAddNursery({}, {}); }), 0u);

    Aquarium& tank = tests::OwnTank(game);
    tank.WorkOnContainer();
    EXPECT_GT(open(Types::BuyCreatureAquarium, [&] { ui.ShowAddCreature(); }), 0u);
    EXPECT_GT(open(Types::BuyDecoration, [&] { ui.ShowAddDecoration(); }), 0u);
    EXPECT_GT(open(Types::BuyBackground, [&] { ui.ShowSetBackground(&tank); }), 0u);
    open(Types::None, [&] { ui.ShowSetLight(&tank); }); // needs a skill
    EXPECT_GT(open(Types::BuyGravel, [&] { ui.ShowSetGravel(&tank, 0); }), 0u);
    open(Types::EquipmentFilters, [&] { ui.ShowEquipmentFilters(&tank); });
    EXPECT_EQ(open(Types::PublishAquariums, [&] { ui.ShowPublishAquariums(nullptr); }), 1u);
    EXPECT_GT(open(Types::TimeWarp, [&] { ui.ShowTimeWarp(&tank); }), 0u);
    EXPECT_EQ(open(Types::CloneAquarium, [&] { ui.ShowCloneAquariumMessage({}, {}, {}, {}, {}); }), 2u);
    EXPECT_GT(open(Types::Shop, [&] { ui.ShowShopByClosingAllAboveOrCreatingNew(nullptr); }), 0u);
    EXPECT_EQ(open(Types::Exchange, [&] { ui.ShowExchange(); }), 4u);
    EXPECT_EQ(open(Types::Settings, [&] { ui.ShowSettings({}); }), 1u);
    open(Types::BubblesBank, [&] { ui.ShowBubblesBankIfNotOpen(); });
    open(Types::DecorationsInAquarium, [&] { ui.ShowDecorationsInContainer(&tank); });
    EXPECT_GT(open(Types::DetailedSkillList, [&] { ui.ShowDetailedSkillOverview({}); }), 0u);
    EXPECT_GT(open(Types::Missions, [&] { ui.ShowMissionsByClosingAllAboveOrCreatingNew({}); }), 0u);
    EXPECT_GT(open(Types::MissionsAchievements, [&] { ui.ShowAchievements(); }), 0u);
}

TEST_F(Openers, ThePlayerTradesThroughPlainWindows) {
    Aquarium& tank = tests::OwnTank(game);
    tank.WorkOnContainer();
    career.Windows().CloseAllModalWindows();
    career.UI().ShowAddCreature();
    career.Frame();
    career.Press(0);
    EXPECT_EQ(tank.Creatures().Count(), 1);

    career.Windows().CloseAllModalWindows();
    career.UI().ShowCreaturesInAquarium(&tank);
    career.Frame();
    Press(tank.Creatures().TheItems()[0]->GivenName());
    Press("general.sell");
    Press("general.yes");
    career.Frame();
    career.Frame();
    EXPECT_EQ(tank.Creatures().Count(), 0);
    EXPECT_TRUE(career.Windows().IsTopmost(ModalWindowTypes::CreaturesInAquarium)) << "a sold thing has no window";
    EXPECT_EQ(Buttons().size(), 1u) << "and is in no list";
}

} // namespace
