#pragma once
#include "tests/driver/Driver.h"

#include <source_location>

namespace Tallow {

class Camera;
class Skeleton;

/// A picture with the words that stand below it on a sheet.
struct Captioned {
    std::string Caption;
    Tallow::Picture Picture;
};

/// A script of the driver that takes pictures on its way. A file "KitPages.cpp" of this folder adds the page
/// "Kit/Dialog" so:
///
///     GALLERY_PAGE(Dialog) {
///         Show("ui/Window");
///         Shoot("empty");
///     }
class GalleryPage : public Driver {
public:
    /// A single picture, or the frames of a film strip.
    struct Exhibit {
        std::string Name;
        std::vector<Captioned> Frames;
    };
    struct Entry {
        std::string Name;
        std::function<std::unique_ptr<GalleryPage>()> Make;
    };
    static std::vector<Entry>& All();
    static bool Add(std::string_view name, decltype(Entry::Make) make,
                    std::source_location place = std::source_location::current());

    virtual void Paint() = 0;

    std::vector<Exhibit> Exhibits;
    /// What is badly laid out in the single pictures.
    std::vector<std::string> Flaws;

protected:
    /// A picture of the screen, or of the part that a thing takes with a little around it.
    void Shoot(const std::string& name = "");
    void Shoot(const std::string& name, const Thing& part);
    /// A strip of so many pictures, from the next frame until the time is over.
    void Film(const std::string& name, double seconds, int pictures = 12);
    void Film(const std::string& name, const Thing& part, double seconds, int pictures = 12);
    /// The same for an area of the screen.
    void FilmArea(const std::string& name, const Rect& area, double seconds, int pictures = 12);

    /// A copy of a template alone before a plain backdrop, in place of what was shown there before; a thing
    /// of the world fills the screen. The game is started for its services, unless it runs.
    SceneObject& Show(std::string_view templatePath);
    /// The same for a rig.
    Skeleton& ShowRig(std::string_view rig, const std::string& skin = "default");
    /// A strip of one round of a clip.
    void FilmClip(Skeleton& figure, const std::string& clip, int pictures = 8);
    /// Lets the backdrop's camera look at that part of the world.
    void Frame(const Rect& area);
    /// Takes the backdrop away, so that the game is seen again.
    void CloseBackdrop();

private:
    SceneObject& OpenBackdrop();
    void ShootArea(const std::string& name, const Rect& area);
    Rect AreaAround(const Thing& part);

    Handle<SceneObject> _backdrop;
    Handle<Camera> _camera;
};

#define GALLERY_PAGE(Name) GALLERY_PAGE_AS(BOOST_PP_CAT(Page##Name, __COUNTER__), #Name)
#define GALLERY_PAGE_AS(Type, name)                                                                          \
    namespace {                                                                                              \
    struct Type : ::Tallow::GalleryPage {                                                                    \
        void Paint() override;                                                                               \
    };                                                                                                       \
    const bool BOOST_PP_CAT(isAdded, Type) = Type::Add(name, [] { return std::make_unique<Type>(); });       \
    }                                                                                                        \
    void Type::Paint()

} // namespace Tallow
