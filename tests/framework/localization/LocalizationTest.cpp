/*
 * Checks how the service picks a language from the stored one, the device's and the player's, and
 * when it stores the choice and announces a change. The fixture clears the preferences before and
 * after a test and registers the tables and the player before the service is built up, since it
 * gets them from the container. Texts are read through Localize, which shows the language in use.
 */
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "framework/helpers/DeviceInfo.h"
#include "framework/localization/LocalizationService.h"
#include "platform/core/Preferences.h"
#include <gmock/gmock.h>

using namespace Tallow;
using LocalizationExtensions::Localize;

namespace {

// One word in six languages, in the order English, Russian, Spanish, French, Italian, German, so
// the greeting tells which table is in use.
struct Tables : ILocalizationLoader {
    std::vector<LocalizationTable> Load() override {
        return {{{"hello", "Hello"}}, {{"hello", "Привет"}}, {{"hello", "Hola"}},
                {{"hello", "Salut"}}, {{"hello", "Ciao"}},   {{"hello", "Hallo"}}};
    }
};
// Stands for the player's state, which at first holds no known language.
struct LanguageOwner : IPlayerLanguage {
    SystemLanguage CurrentLanguage() const override { return language; }
    void SetCurrentLanguage(SystemLanguage chosen) override { language = chosen; }
    SystemLanguage language = SystemLanguage::Unknown;
};

struct LocalizationTest : testing::Test {
    LocalizationTest() {
        // A language stored by an earlier run would otherwise decide the choice.
        Preferences::DeleteAll();
        auto& container = DIContainerShell::Container();
        container.RegisterSingleton<ILocalizationLoader, Tables>();
        container.RegisterInstance<IPlayerLanguage>(player);
        DIContainerShell::BuildUp(service);
    }
    ~LocalizationTest() override {
        DIContainerShell::Clear();
        Preferences::DeleteAll();
    }
    static std::string Saved() { return Preferences::GetString(LocalizationService::CurrentLocalizationKey); }
    std::shared_ptr<LanguageOwner> player = std::make_shared<LanguageOwner>();
    LocalizationService service;
};

} // namespace

TEST_F(LocalizationTest, ChoosesTheLastLanguageThenTheDevicesThenEnglish) {
    struct Case {
        const char* saved;
        SystemLanguage device;
        const char *hello, *savedThen;
    };
    // Japanese has no table, so English is taken. A stored Russian wins over the French device. A
    // stored name that is unknown leads to English and not to the device's French.
    for (const Case& c : std::vector<Case>{{"", SystemLanguage::German, "Hallo", "German"},
                                           {"", SystemLanguage::Japanese, "Hello", "English"},
                                           {"Russian", SystemLanguage::French, "Привет", "Russian"},
                                           {"Klingon", SystemLanguage::French, "Hello", "English"}}) {
        Preferences::SetString(LocalizationService::CurrentLocalizationKey, c.saved);
        DeviceInfo::Current().Language = c.device;
        service.Initialize();
        // The key is looked up in lower case, so "Hello" finds "hello".
        EXPECT_EQ(Localize("Hello"), c.hello);
        // The choice is written back, so the unknown name is replaced by "English".
        EXPECT_EQ(Saved(), c.savedThen);
    }
    // A key without a translation gives a visible notice in place of a text, and it is remembered
    // in the list of missed keys.
    EXPECT_EQ(Localize("Good_Bye"), "good_bye: Is not translated");
    EXPECT_THAT(LocalizationContainer::MissedKeys(), testing::Contains("good_bye"));
}

TEST_F(LocalizationTest, ThePlayersStateWins) {
    int changes = 0;
    auto listener = EventsBus::Listen<ChangeCurrentLanguageEvent>([&] { ++changes; });
    Preferences::SetString(LocalizationService::CurrentLocalizationKey, "English");
    service.Initialize();
    // The player has no language yet, so it receives the current one. The language in use stays
    // the same, and no event is sent.
    service.SetupAfterInitAppData();
    EXPECT_EQ(player->language, SystemLanguage::English);
    EXPECT_EQ(changes, 0);
    player->language = SystemLanguage::Spanish;
    // Now the player's state differs from the language in use and wins: Spanish replaces the
    // stored English, and the change is announced once.
    service.SetupAfterInitAppData();
    EXPECT_EQ(Saved(), "Spanish");
    EXPECT_EQ(Localize("hello"), "Hola");
    EXPECT_EQ(changes, 1);

    // A direct change is stored and announced too, which makes it the second event.
    service.UpdateLanguage(LocalizationLanguage::IT);
    EXPECT_EQ(Saved(), "Italian");
    EXPECT_EQ(service.CurrentLanguage(), LocalizationLanguage::IT);
    EXPECT_EQ(Localize("hello"), "Ciao");
    EXPECT_EQ(changes, 2);
}
