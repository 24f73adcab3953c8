/*
 * Draws the list of languages with the tables of the game, changes the language by a click and
 * checks the texts that follow it. The fixture registers the tables, the player's language, the
 * service and the reload command in the container, and then sets English, so that the tests start
 * from a known language. Screens are also saved as pictures.
 */
#include "framework/localization/LanguageList.h"
#include "framework/container/DIContainerShell.h"
#include "framework/localization/AutoLocalizer.h"
#include "platform/graphics/Camera.h"
#include "platform/interface/Layout.h"
#include "tests/platform/graphics/GraphicsTest.h"

using namespace Tallow;

namespace {

/// The tables as they are authored.
struct AuthoredTables : ILocalizationLoader {
    std::vector<LocalizationTable> Load() override {
        std::vector<LocalizationTable> tables;
        // The order matters: a table belongs to the language at the same position, as the second
        // row being RU shows.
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
// Counts its calls instead of reloading a map. The counter is static because the container makes
// the object and the test holds no pointer to it.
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
        // The service is resolved after everything has been registered, so that what it needs can
        // be found.
        container.Resolve<ILocalizationService>()->UpdateLanguage(LocalizationLanguage::EN);
    }
    ~LanguageListTest() override {
        // Scene objects go first, while the services they use are still registered.
        Scenes::Clear();
        DIContainerShell::Clear();
    }
};

} // namespace

TEST_F(LanguageListTest, ShowsEachLanguageByItsOwnNameAndChangesIt) {
    SceneObject::Create("Camera").Add<Camera>().SetBackground(Color::Parse("#6f9a58"));
    SceneObject& window = Instantiate("ui/Window", &Instantiate("ui/Screen"));
    RectTransform::Of(window).SetSize({780, 920});
    window.Find("Ribbon/Title")->Get<Text>()->SetValue("Tallowmere");
    SceneObject& object = SceneObject::Create("Languages", window.Find("Content"));
    RectTransform::Of(object).SetSize({640, 744});
    object.Add<VerticalLayout>();
    auto& list = object.Add<LocalizationItemContentContainer>();
    int clicks = 0;
    list.OnItemClick() += [&] { ++clicks; };
    list.Draw();
    // Drawing again must not add rows: there are still six, one for each table.
    list.Draw();
    // The counter outlives a single test, so it is set to zero before the click.
    Reload::count = 0;
    auto items = object.GetAllInChildren<LocalizationItemView>();
    ASSERT_EQ(items.size(), 6u);
    EXPECT_TRUE(items[0]->CurrentState());
    Step(2);
    Save(Window::Read(), "languages_en");

    EXPECT_EQ(items[1]->LanguageItem(), LocalizationLanguage::RU);
    // One click marks the new row, unmarks the old one, tells the listener of the list and runs
    // the reload command once.
    items[1]->Object().Get<Button>()->Clicked().Raise();
    EXPECT_TRUE(items[1]->CurrentState() && !items[0]->CurrentState());
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(Reload::count, 1);
    list.Draw();
    Step(2);
    Save(Window::Read(), "languages_ru");
    // The row found before the redraw is still valid, and it keeps its own name although Russian
    // is now chosen.
    EXPECT_EQ(items[0]->Object().Find("Name")->Get<Text>()->Value(), "English");
}

TEST_F(LanguageListTest, TextsFollowTheLanguage) {
    auto& service = *DIContainerShell::Container().Resolve<ILocalizationService>();
    SceneObject &authored = SceneObject::Create("Authored"), &coded = SceneObject::Create("Coded");
    // Here the key is the text itself, as an author would type it; the other object gets its key
    // from code.
    authored.Add<Text>().SetValue("home_window_button");
    authored.Add<AutoLocalizer>();
    coded.Add<Text>();
    auto& locale = coded.Add<UiLocale>();
    locale.UpdateKey("days_key");
    service.UpdateLanguage(LocalizationLanguage::EN); // before their start, when the text still is the key
    Step();
    // Both texts are compared in one go: "Carry on" from the authored one and the unit "d" from
    // the coded one.
    EXPECT_EQ(authored.Get<Text>()->Value() + coded.Get<Text>()->Value(), "Carry ond");
    // The texts change within this call; no frame has to pass before they are read.
    service.UpdateLanguage(LocalizationLanguage::FR);
    EXPECT_EQ(authored.Get<Text>()->Value() + coded.Get<Text>()->Value(), "Continuerj");
}
