#include "framework/localization/AutoLocalizer.h"
#include "framework/localization/LanguageList.h"
#include "framework/container/DIContainerShell.h"
#include "platform/graphics/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Layout.h"
#include "tests/platform/graphics/GraphicsTest.h"

using namespace Tallow;

namespace {

/// The tables as they are authored.
struct AuthoredTables : ILocalizationLoader {
    std::vector<LocalizationTable> Load() override {
        std::vector<LocalizationTable> tables;
        for (const char* name : {"0-EN", "1-RU", "2-ES", "3-FR", "4-IT", "5-DE"})
            tables.push_back(FromJson<LocalizationTable>(
                Files::ReadAsset(Format("Data/DataPacks/config/localizations/{0}.json", name))));
        return tables;
    }
};
struct Player : IPlayerLanguage {
    SystemLanguage CurrentLanguage() const override { return language; }
    void SetCurrentLanguage(SystemLanguage chosen) override { language = chosen; }
    SystemLanguage language = SystemLanguage::English;
};
struct Reload : IReloadMapCommand {
    static inline int count = 0;
    void Execute() override { ++count; }
};

struct LanguageListTest : GraphicsTest {
    LanguageListTest() {
        Files::SetAssetFolders(_folders);
        auto& container = DIContainerShell::Container();
        container.RegisterSingleton<ILocalizationLoader, AuthoredTables>();
        container.RegisterSingleton<IPlayerLanguage, Player>();
        container.RegisterSingleton<ILocalizationService, LocalizationService>();
        container.RegisterSingleton<IReloadMapCommand, Reload>();
        container.Resolve<ILocalizationService>()->UpdateLanguage(LocalizationLanguage::EN);
    }
    ~LanguageListTest() override {
        Scenes::Clear();
        DIContainerShell::Clear();
    }
};

} // namespace

TEST_F(LanguageListTest, ShowsTheNamesInTheCurrentLanguageAndChangesIt) {
    SceneObject::Create("Camera").Add<Camera>().SetBackground(Color::Parse("#fde9c8"));
    SceneObject& screen = SceneObject::Create("Screen");
    screen.Add<Canvas>();
    SceneObject& object = SceneObject::Create("Languages", &screen);
    RectTransform::Of(object).SetSize({640, 760});
    object.Add<VerticalLayout>();
    auto& list = object.Add<LocalizationItemContentContainer>();
    int clicks = 0;
    list.OnItemClick() += [&] { ++clicks; };
    list.Draw();
    list.Draw();
    auto items = object.GetAllInChildren<LocalizationItemView>();
    ASSERT_EQ(items.size(), 6u);
    EXPECT_TRUE(items[0]->CurrentState());
    Step(2);
    Save(Window::Read(), "languages_en");

    EXPECT_EQ(items[2]->LanguageItem(), LocalizationLanguage::DE);
    items[2]->Object().Find("Select")->Get<Button>()->Clicked().Raise();
    EXPECT_TRUE(items[2]->CurrentState() && !items[0]->CurrentState());
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(Reload::count, 1);
    list.Draw();
    Step(2);
    Save(Window::Read(), "languages_de");
    EXPECT_EQ(items[0]->Object().Find("Name")->Get<Text>()->Value(), "Englisch");
}

TEST_F(LanguageListTest, TextsFollowTheLanguage) {
    auto& service = *DIContainerShell::Container().Resolve<ILocalizationService>();
    SceneObject &authored = SceneObject::Create("Authored"), &coded = SceneObject::Create("Coded");
    authored.Add<Text>().SetValue("de_language");
    authored.Add<AutoLocalizer>();
    coded.Add<Text>();
    auto& locale = coded.Add<UiLocale>();
    locale.UpdateKey("days_key");
    Step();
    EXPECT_EQ(authored.Get<Text>()->Value() + coded.Get<Text>()->Value(), "Germand");
    service.UpdateLanguage(LocalizationLanguage::FR);
    EXPECT_EQ(authored.Get<Text>()->Value() + coded.Get<Text>()->Value(), "Allemandj");
}
