#include "core/backkey/BackKeyManager.h"
#include "core/managers/InjectionManager.h"
#include "platform/stage/UiStage.h"

#include <functional>
#include <gtest/gtest.h>
#include <string>

namespace kt7 {
namespace {

struct Keys : BackKeyManagerBase {
    using BackKeyManagerBase::BackKeyManagerBase;
    using BackKeyManagerBase::OnKeyPressed;
};

struct Window : IBackKeyCallbacks {
    Window(std::string& asked, char name) : asked(asked), name(name) {}
    BackKeyHandlerResults OnBackKeyPressed() override {
        asked += name;
        if (onPress) onPress();
        return answer;
    }
    std::string& asked;
    char name;
    BackKeyHandlerResults answer = BackKeyHandlerResults::NotHandledContinue;
    std::function<void()> onPress;
};

TEST(BackKeyManager, AsksTheNewestFirstUntilOneEndsTheChain) {
    std::string asked;
    const auto press = [&](BackKeyManagerBase& keys) {
        asked.clear();
        static_cast<Keys&>(keys).OnKeyPressed();
        return asked;
    };
    Window menu(asked, 'm'), list(asked, 'l'), dialog(asked, 'd');
    Keys keys(&menu);
    keys.Register(list);
    keys.Register(dialog);
    EXPECT_EQ(press(keys), "dlm");
    list.answer = BackKeyHandlerResults::NotHandledFinished;
    EXPECT_EQ(press(keys), "dl");
    dialog.onPress = [&] {
        keys.Deregister(dialog);
        keys.Deregister(list); // from here on `list` may be destroyed
        keys.Register(dialog);
    };
    EXPECT_EQ(press(keys), "dm");

    dialog.onPress = nullptr;
    keys.BlockBackKey();
    keys.BlockBackKey();
    EXPECT_EQ(press(keys), "");
    keys.SimulateBackPressed();
    EXPECT_EQ(asked, "dm");
    keys.UnblockBackKey();
    EXPECT_EQ(press(keys), "dm");
    {
        const BackKeyBlock outer(keys);
        { const BackKeyBlock inner(keys); }
        keys.UnblockBackKey();
        EXPECT_EQ(press(keys), "");
    }
    EXPECT_EQ(press(keys), "dm");
}

TEST(BackKeyManager, HearsTheDevicesKeyWhileItLives) {
    platform::UiStage stage;
    std::string asked;
    Window menu(asked, 'm');
    {
        InjectionManager managers;
        managers.Register<IBackKeyManagerSettings>(
            std::make_shared<BackKeyManagerSettings>(platform::Input::Now().Actions()));
        managers.Register<IBackKeyManager>(std::make_shared<BackKeyManager>(&menu));
        stage.Back();
        EXPECT_EQ(asked, "m");
    }
    stage.Back();
    EXPECT_EQ(asked, "m");
}

} // namespace
} // namespace kt7
