/*
 * Runs the gallery from the command line. The options choose the pages, and an Exhibition paints
 * them one by one, saves their pictures and gathers thumbnails and complaints as it goes. Finish
 * turns these into contact sheets and a report, so it has to come after the last Add. The exit
 * code is 0 for an empty report, 1 for one with lines in it, and 2 when an exception ended the
 * run.
 */
#include "platform/core/Files.h"
#include "tests/gallery/Sheet.h"

#include <iostream>

namespace Tallow {
namespace {

constexpr const char* GalleryUsage = R"(tools/gallery [NAME...] [OPTION...]
Paints the pages whose names hold one of the NAMEs, or all, and reports what is badly laid out.
  --language DE    EN, RU, ES, FR, IT or DE
  --screen 4:3     16:9, 4:3 or 21:9, which has a notch
  --out FOLDER     in place of build/gallery/SCREEN-LANGUAGE
  --list           only names the pages
  --release        as the first option: uses the fast build
)";

struct GalleryOptions {
    std::vector<std::string> Names;
    Tallow::Device Device{.CanDraw = true};
    std::filesystem::path Folder;
    bool OnlyLists = false;

    // Case does not count and a part is enough: GROW picks a page named Growth and also one named
    // Overgrown. Without names each page is wanted.
    bool Wants(const std::string& page) const {
        auto isPart = [&](const std::string& name) { return ToLower(page).find(ToLower(name)) != name.npos; };
        return Names.empty() || std::ranges::any_of(Names, isPart);
    }
};

/// With a pixel for each unit of the design.
ScreenShape FullSized(std::string_view name) {
    const auto* shape = std::ranges::find(Screens::All, name, &ScreenShape::Name);
    if (shape == std::end(Screens::All)) throw ArgumentError("There is no screen " + std::string(name));
    // The product comes before the division, because 3 / 2 on its own is 1 in whole numbers; a
    // side of 720 becomes 1080. The insets grow with the size, so the notch keeps its proportion.
    return {shape->Name, shape->Size * 3 / 2, shape->Insets * 3 / 2};
}

LocalizationLanguage LanguageNamed(const std::string& name) {
    if (auto language = EnumFrom<LocalizationLanguage>(name)) return *language;
    throw ArgumentError("There is no language " + name);
}

GalleryOptions ReadGalleryOptions(const std::vector<std::string>& words) {
    GalleryOptions options;
    Device& device = options.Device;
    device.Screen = FullSized(Screens::Phone.Name);
    for (size_t i = 0; i < words.size(); ++i) {
        // An option counts only if another word follows as its value. A last "--out" therefore
        // falls through to the test for a leading dash and throws the usage text.
        auto takes = [&](const char* option) { return words[i] == option && i + 1 < words.size(); };
        if (takes("--language"))
            device.Language = LanguageNamed(words[++i]);
        else if (takes("--screen"))
            device.Screen = FullSized(words[++i]);
        else if (takes("--out"))
            options.Folder = words[++i];
        else if (words[i] == "--list")
            options.OnlyLists = true;
        else if (words[i].starts_with("-"))
            throw ArgumentError(GalleryUsage);
        else
            options.Names.push_back(words[i]);
    }
    // Decided after the loop, because screen and language may come in either order: --screen 4:3
    // with --language DE gives build/gallery/4x3-DE.
    if (options.Folder.empty())
        options.Folder =
            Format("build/gallery/{0}-{1}", Replace(device.Screen.Name, ":", "x"), EnumName(device.Language));
    return options;
}

/// Templates and the like that only pages use.
void AddGalleryAssets() {
    auto folders = Files::AssetFolders();
    folders.insert(folders.begin(), folders.back().parent_path() / "tests/gallery/assets");
    Files::SetAssetFolders(folders);
}

/// Paints pages into a folder, and keeps what is to be told of them all.
class Exhibition {
public:
    explicit Exhibition(const GalleryOptions& options) : _options(options) {
        std::filesystem::create_directories(options.Folder);
    }

    void Add(const GalleryPage::Entry& entry) {
        for (const auto& [name, frames] : Paint(entry)) {
            const std::string title = name.empty() ? entry.Name : entry.Name + " " + name;
            const Picture picture =
                frames.size() == 1 ? frames[0].Picture : Sheet::Compose(frames, ColumnsOf(frames));
            Save(picture, title);
            _thumbnails.push_back({title, Sheet::Shrunk(picture, {492, 320})});
        }
    }

    /// Writes the contact sheets and the report; tells whether that is empty.
    bool Finish() {
        constexpr size_t PerSheet = 20;
        // With 45 thumbnails, first is 0, 20 and 40, and the three sheets hold 20, 20 and 5. The
        // minimum keeps the last span inside the list.
        for (size_t first = 0; first < _thumbnails.size(); first += PerSheet) {
            const auto some =
                std::span(_thumbnails).subspan(first, std::min(PerSheet, _thumbnails.size() - first));
            Save(Sheet::Compose({some.begin(), some.end()}, 4), Format("contact {0}", first / PerSheet + 1));
        }
        Files::Write(_options.Folder / "report.txt", _report);
        std::cout << (_report.empty() ? "Nothing to report.\n" : _report);
        return _report.empty();
    }

private:
    // An exception ends the page but not the run: it becomes a line of the report, the page's
    // flaws and complaints are still added, and the pictures taken before it are returned. The
    // device is set before Paint because the page starts its game in there.
    std::vector<GalleryPage::Exhibit> Paint(const GalleryPage::Entry& entry) {
        auto report = [&](const std::string& line) { _report += entry.Name + ": " + line + "\n"; };
        auto page = entry.Make();
        page->Device = _options.Device;
        try {
            page->Paint();
            page->Quit();
        } catch (const std::exception& error) {
            report(error.what());
        }
        std::ranges::for_each(page->Flaws, report);
        std::ranges::for_each(page->Complaints.Take(), report);
        return std::move(page->Exhibits);
    }

    static int ColumnsOf(const std::vector<Captioned>& frames) {
        const glm::ivec2 size = frames[0].Picture.size;
        // Wide pictures, or up to eight of them, go in rows of four. Twelve upright ones get six
        // columns and so two rows. The first frame speaks for the rest, so there must be one.
        return size.x > size.y || frames.size() <= 8 ? 4 : 6;
    }

    void Save(const Picture& picture, const std::string& title) const {
        // A slash would otherwise lead into a folder that nobody made. The title "Roads stage 0"
        // is saved as Roads-stage-0.png.
        const auto file = _options.Folder / (Replace(Replace(title, "/", "-"), " ", "-") + ".png");
        picture.Save(file);
        std::cout << file.string() << std::endl;
    }

    // Only a reference, so the options must outlive the exhibition, as they do in main.
    const GalleryOptions& _options;
    std::vector<Captioned> _thumbnails;
    std::string _report;
};

} // namespace
} // namespace Tallow

int main(int count, char** arguments) try {
    using namespace Tallow;
    if (count == 2 && arguments[1] == std::string_view("--help")) return std::cout << GalleryUsage, 0;
    const GalleryOptions options = ReadGalleryOptions({arguments + 1, arguments + count});
    auto pages = GalleryPage::All();
    std::erase_if(pages, [&](const auto& page) { return !options.Wants(page.Name); });
    if (pages.empty()) throw NotFoundError("There is no such page; --list names them");
    // Lists what the names have left over, and returns before an Exhibition would create the
    // folder.
    if (options.OnlyLists) {
        for (const auto& page : pages) std::cout << page.Name << "\n";
        return 0;
    }
    AddGalleryAssets();
    Exhibition exhibition(options);
    for (const auto& page : pages) exhibition.Add(page);
    return exhibition.Finish() ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 2;
}
