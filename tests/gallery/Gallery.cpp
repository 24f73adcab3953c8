/*
 * Keeps the list of pages and carries out their pictures. Pages add themselves during static
 * initialisation; while one is painted, stills and strips gather in Exhibits, and the layout flaws
 * of the stills in Flaws. Show and ShowRig put a thing before a backdrop with its own camera.
 * Frame aims that camera, so one of them has to run first.
 */
#include "tests/gallery/Gallery.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Window.h"
#include "platform/interface/Canvas.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/Template.h"

namespace Tallow {
namespace {

/// The backdrop stands where no camera of the game looks.
constexpr glm::vec3 BackdropPlace{0, 30'000, 0};

Rect AllOfTheScreen() { return Rect::Between({0, 0}, Window::Size()); }

Picture PartOf(const Picture& screen, const Rect& area) {
    // Areas measure y from the bottom, picture rows from the top: on a screen 1000 high, an area
    // whose top is at 900 starts at row 100.
    return screen.Part({area.x, float(screen.size.y) - area.Top()}, area.Size());
}

} // namespace

std::vector<GalleryPage::Entry>& GalleryPage::All() {
    // Made on the first call, since pages register before main and in no fixed order among their
    // files.
    static std::vector<Entry> all;
    return all;
}

bool GalleryPage::Add(std::string_view name, decltype(Entry::Make) make, std::source_location place) {
    // The default argument is evaluated at the call, so place names the page's own file:
    // HudPages.cpp and "Town" give "Hud/Town".
    const std::string file = std::filesystem::path(place.file_name()).stem();
    All().push_back({Replace(file, "Pages", "") + "/" + std::string(name), std::move(make)});
    return true;
}

Rect GalleryPage::AreaAround(const Thing& part) {
    constexpr float Margin = 48;
    return Sight::AreaOf(AwaitShown(part))->Grown(Margin);
}

void GalleryPage::ShootArea(const std::string& name, const Rect& area) {
    Exhibits.push_back({name, {{"", PartOf(Look(), area)}}});
    for (std::string& flaw : _backdrop ? Sight::FlawsOf(*_backdrop) : Sight::Flaws())
        if (std::ranges::find(Flaws, flaw) == Flaws.end()) Flaws.push_back(std::move(flaw));
}

void GalleryPage::Shoot(const std::string& name) { ShootArea(name, AllOfTheScreen()); }
void GalleryPage::Shoot(const std::string& name, const Thing& part) { ShootArea(name, AreaAround(part)); }

void GalleryPage::FilmArea(const std::string& name, const Rect& area, double seconds, int pictures) {
    Exhibit strip{name};
    const double start = Clock::RealTime();
    for (int i = 0; i < pictures; ++i) {
        // The last picture falls at the end of the time: 6 pictures in 1.2 s are due at 0, 0.24
        // and so on to 1.2. The max keeps a single picture from dividing by zero.
        const double due = seconds * i / std::max(pictures - 1, 1);
        // Counted from the start of the strip, so a late frame doesn't delay those after it.
        PlayFor(due - (Clock::RealTime() - start));
        std::string caption = Format("{0:0.00} s", Clock::RealTime() - start);
        strip.Frames.push_back({std::move(caption), PartOf(Look(), area)});
    }
    Exhibits.push_back(std::move(strip));
}

void GalleryPage::Film(const std::string& name, double seconds, int pictures) {
    FilmArea(name, AllOfTheScreen(), seconds, pictures);
}

void GalleryPage::Film(const std::string& name, const Thing& part, double seconds, int pictures) {
    FilmArea(name, AreaAround(part), seconds, pictures);
}

SceneObject& GalleryPage::OpenBackdrop() {
    if (!IsRunning()) Start(1);
    CloseBackdrop();
    _backdrop = &SceneObject::Create("Backdrop");
    _backdrop->SetPosition(BackdropPlace);
    _camera = &SceneObject::Create("Camera", _backdrop).Add<Camera>();
    _camera->Object().SetLocalPosition({0, 0, -1000});
    _camera->SetDepth(900); // above all but the overlays
    _camera->SetBackground(Color::Parse("sky"));
    return *_backdrop;
}

void GalleryPage::CloseBackdrop() {
    if (_backdrop) _backdrop->Destroy();
}

void GalleryPage::Frame(const Rect& area) {
    constexpr float Room = 1.15f, Closest = 120;
    _camera->Object().SetPosition({area.Center(), _camera->Object().Position().z});
    // The orthographic size is half the height in view. An area of 840 by 320 at an aspect of 2
    // needs a height of 420, so the size is 420 * 1.15 / 2 = 241.5. Closest stops tiny things from
    // filling the screen.
    _camera->SetOrthographicSize(std::max({area.height, area.width / _camera->Aspect(), Closest}) * Room / 2);
}

SceneObject& GalleryPage::Show(std::string_view templatePath) {
    SceneObject& backdrop = OpenBackdrop();
    SceneObject& copy = Instantiate(templatePath, &Instantiate("ui/Screen", &backdrop));
    if (copy.Get<Canvas>() && !copy.Get<RectTransform>()) RectTransform::Of(copy).Stretch();
    // Without a RectTransform it is a thing of the world: it moves from the screen to the backdrop
    // and is framed below.
    if (!copy.GetInChildren<RectTransform>()) copy.SetParent(&backdrop, Keep::LocalPlace);
    PlayFrame();
    if (copy.Parent() == &backdrop) Frame(Sight::WorldAreaOf(copy));
    return copy;
}

Skeleton& GalleryPage::ShowRig(std::string_view rig, const std::string& skin) {
    auto& figure = SceneObject::Create(std::string(rig), &OpenBackdrop()).Add<Skeleton>();
    figure.SetSkin(skin);
    figure.SetRig(Rig::Load(rig));
    figure.Rebuild();
    PlayFrame();
    Frame(figure.Bounds());
    return figure;
}

void GalleryPage::FilmClip(Skeleton& figure, const std::string& clip, int pictures) {
    if (!figure.SetClip(clip, true)) Fail(figure.Object().Name() + " has no clip " + clip);
    const double round = figure.ClipDuration(clip);
    Rect reach = figure.Bounds();
    // The condition never holds, so the wait lasts the whole round while the bounds are joined.
    PlayUntil(
        [&] { // a first round shows how much room it takes
            reach = reach.Joined(figure.Bounds());
            return false;
        },
        round);
    if (_backdrop) Frame(reach);
    const Rect area = *Sight::OnScreen(reach, figure.Object());
    // Stops one step short, as the end of a round looks like its start: 8 pictures of a 1.6 s
    // round come 0.2 s apart, the last at 1.4.
    FilmArea(figure.Object().Name() + " " + clip, area.Grown(16), round * (pictures - 1) / pictures,
             pictures);
}

} // namespace Tallow
