#include "contracts/texts/IOverwritableText.h"
#include "core/texts/StringJoin.h"
#include "game/texts/LocalisationHelper.h"
#include "platform/scene/Object.h"
#include "support/core/StandInEngine.h"
#include "support/game/SpeakingManagers.h"
#include "support/platform/RecordingLog.h"
#include "support/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using enum SupportedLanguages;

struct Widget final : platform::Object, IOverwritableText {
    std::string shown;
    std::function<void()> whenWritten = [] {};
    void OverwriteText(const std::string& text) override {
        shown = text;
        whenWritten();
    }
};

struct Listener : LocalisationHelper::ICallbacks {
    std::vector<SupportedLanguages> heard;
    void OnLanguageChanged(SupportedLanguages language) override { heard.push_back(language); }
};

class Localisation : public testing::Test {
protected:
    Localisation() {
        folder.Write("strings/ui_English.txt", "fish = Fish\nline = a\\nb\nonly = Only here\nbad = {0}\n");
        folder.Write("strings/ui_German.txt", "fish = Fisch\nbad = {0} {1}\n");
        managers = std::make_unique<tests::SpeakingManagers>(folder.Path());
    }

    tests::TemporaryFolder folder;
    std::unique_ptr<tests::SpeakingManagers> managers;
};

TEST_F(Localisation, AChangeOfLanguageReachesAllTexts) {
    LocalisationManager& texts = *managers->localisation;
    Listener listener;
    auto helper = std::make_unique<LocalisationHelper>(texts, listener);
    const auto fish = texts.GetLocalizedIString("fish");
    const auto joined = IStringExtensions::Join(StringJoinOptions::Nothing, {fish, fish});
    const auto widget = platform::New<Widget>(), literal = platform::New<Widget>(), gone = platform::New<Widget>();
    texts.RegisterLanguageAwareUIText(platform::Ref<IOverwritableText>(widget), fish, false);
    for (const auto& text : {fish, AsDirectString("same")})
        texts.RegisterLanguageAwareUIText(platform::Ref<IOverwritableText>(literal), text, true);
    texts.RegisterLanguageAwareUIText(platform::Ref<IOverwritableText>(gone), fish, true);
    platform::DestroyNow(gone);
    EXPECT_EQ(widget->shown, "");

    managers->Speak(German);
    EXPECT_EQ(fish->Value(), "Fisch");
    EXPECT_EQ(joined->Value(), "FishFish");
    EXPECT_EQ(widget->shown, "Fisch");
    EXPECT_EQ(literal->shown, "same");
    // Listeners are notified in a later frame, and not when the first language is loaded.
    EXPECT_TRUE(listener.heard.empty());
    managers->Speak(German);
    managers->Speak(static_cast<SupportedLanguages>(77)); // an invalid value, as a damaged file may have it
    managers->core.Frame();
    managers->core.Frame();
    EXPECT_EQ(listener.heard, std::vector{German});
    helper.reset();
    managers->Speak(English);
    managers->core.Frame();
    managers->core.Frame();
    EXPECT_EQ(listener.heard.size(), 1u);
}

TEST_F(Localisation, ATextMayTakeAnotherOneOffWhileItIsWritten) {
    LocalisationManager& texts = *managers->localisation;
    const auto one = platform::New<Widget>(), other = platform::New<Widget>();
    for (const auto& [widget, rival] : {std::pair(one, other), std::pair(other, one)}) {
        texts.RegisterLanguageAwareUIText(platform::Ref<IOverwritableText>(widget), texts.GetLocalizedIString("fish"),
                                          false);
        widget->whenWritten = [&texts, rival = rival] {
            texts.UnregisterLanguageAwareUIText(platform::Ref<IOverwritableText>(rival));
        };
    }
    managers->Speak(German);
    EXPECT_EQ(one->shown + other->shown, "Fisch");
}

TEST_F(Localisation, MissingPhrasesComeFromTheDefaultLanguage) {
    managers->Speak(German);
    LocalisationManager& texts = *managers->localisation;
    tests::RecordingLog log;
    EXPECT_EQ(texts.GetLocalizedString("only"), "Only here");
    // The German phrase needs a second value, so the English one is used.
    EXPECT_EQ(texts.GetLocalizedString("bad", {{int64_t(5), {}}}), "5");
    EXPECT_EQ(texts.GetLocalizedIString("line")->Value(), "a\nb");
    EXPECT_EQ(texts.GetLocalizedString("none"), "");
    EXPECT_EQ(texts.GetLocalizedString("none"), "");
    EXPECT_EQ(log.Count("\"none\""), 1);
    EXPECT_EQ(log.Count("\"bad\""), 1);
}

TEST_F(Localisation, TheLanguageTravelsInTheSave) {
    LocalisationManager& texts = *managers->localisation;
    managers->Speak(Turkish);
    const Bytes saved = texts.Persist();
    EXPECT_EQ(saved, Bytes{9});
    managers->Speak(English);
    for (const Bytes& broken : {Bytes{}, Bytes{200}}) {
        EXPECT_TRUE(texts.Unpersist(broken).Success());
        EXPECT_EQ(texts.CurrentLanguage(), English);
    }
    EXPECT_TRUE(texts.Unpersist(saved).Success());
    EXPECT_EQ(texts.CurrentLanguage(), Turkish);
}

TEST(LocalisationSettings, StartInTheLanguageOfTheDevice) {
    tests::CoreManagers core;
    const auto languageOn = [&](const char* device) {
        core.engine.language = device;
        LocalisationManagerSettings settings(PhraseFilePrefixes);
        settings.SetInjectionManagerCalledOnceOnly(&core.injection);
        return settings.CurrentLanguage();
    };
    EXPECT_EQ(languageOn("de-AT"), German);
    EXPECT_EQ(languageOn("pt_BR"), Portuguese);
    EXPECT_EQ(languageOn("zh-Hans-CN"), English);
    EXPECT_EQ(languageOn(""), English);
}

} // namespace
} // namespace kt7
