/*
 * Instantiates templates from JSON assets, some of which extend others, and compares the resulting
 * objects or the reported faults with what the files call for. The components declared here offer
 * fields of many kinds for a template to fill: plain values, handles, lists, nested structs and
 * references to other templates. Fault tries one template and returns the message of its error,
 * which holds one fault a line, so a test can check them all together.
 */
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Lamp : public Component {
public:
    Field<int> Strength{this, "Strength", 1};
};
REGISTER_COMPONENT(Lamp);

struct Entry {
    LoadMode Mode = LoadMode::Single;
    int Count = 0;
    Handle<Lamp> Light;
};
// Makes the members known by name, so that a template can set them and a fault can list the valid
// ones, as in "only Mode, Count, Light".
BOOST_DESCRIBE_STRUCT(Entry, (), (Mode, Count, Light))

class Shelf : public Component {
public:
    Field<std::string> Title{this, "Title"};
    Field<float> Size{this, "Size"};
    Field<Handle<SceneObject>> Body{this, "Body", Optional};
    Field<Handle<Lamp>> Main{this, "Main", Optional};
    Field<std::vector<Handle<Lamp>>> Lamps{this, "Lamps"};
    Field<std::vector<Entry>> Entries{this, "Entries"};
    Field<TemplateOf<Lamp>> Spare{this, "Spare", Optional};
    bool WasComplete = false;

    // Noted at this moment because a check after Instantiate couldn't tell whether the fields were
    // set before or after the creation.
    void OnCreated() override { WasComplete = *Title != "" && Body; }
};
REGISTER_COMPONENT(Shelf);

class Switch : public Component {
    // Not Optional, unlike Shelf's single references, so leaving it out is a fault.
    Field<Handle<Lamp>> _lamp{this, "Lamp"};
};
REGISTER_COMPONENT(Switch);

class TemplateTest : public SceneTest {
protected:
    // Gives an empty string when the template can be instantiated.
    static std::string Fault(std::string_view path) {
        try {
            Instantiate(path);
        } catch (const Exception& error) {
            return error.Message();
        }
        return "";
    }
};

TEST_F(TemplateTest, AnExtendedTemplateComesOutWithEveryReferenceInPlace) {
    SceneObject& window = Instantiate("Window");
    // Both copies have objects of the same names, so each reference has to be resolved within its
    // own copy.
    Instantiate("Window"); // another copy, not to be mixed up with
    EXPECT_EQ(window.Name(), "Window");
    EXPECT_EQ(window.Tag(), "Window");
    auto& shelf = *window.Get<Shelf>();
    SceneObject& body = *window.Find("Body");
    EXPECT_TRUE(shelf.WasComplete) << "fields are set before the component is created";
    EXPECT_EQ(*shelf.Title, "Window");
    EXPECT_EQ(shelf.Size, 1.5f);
    EXPECT_EQ(shelf.Body, &body);
    EXPECT_EQ(shelf.Main, window.Find("Body/Lamp")->Get<Lamp>());
    EXPECT_EQ(shelf.Main->Strength, 7);
    EXPECT_EQ(shelf.Lamps->at(1)->Object().Path(), "Window/Close");
    EXPECT_EQ(shelf.Entries->at(0).Mode, LoadMode::Additive);
    EXPECT_EQ(shelf.Entries->at(0).Light->Strength, 9);
    EXPECT_FALSE(shelf.Entries->at(0).Light->IsRunning());
    EXPECT_EQ(shelf.Entries->at(1).Count, 3);
    EXPECT_EQ(body.Find("Second")->Get<Shelf>()->Body, &body);
    EXPECT_EQ(body.Find("Lamp")->Layer(), 5) << "the layer of what is above";
    EXPECT_FALSE(body.Find("Lamp/Shade")->IsActive());
    EXPECT_EQ(body.Find("Lamp/Shade")->Position(), glm::vec3(0, 2, 0));
    EXPECT_EQ(window.Children().size(), 2);
    EXPECT_EQ(window.Find("Close")->GetAllInChildren<Lamp>().size(), 2);

    // Spare refers to a template and not to an object in the window, so this makes a new Lamp
    // below body.
    Lamp& spare = shelf.Spare->Instantiate(&body);
    EXPECT_EQ(spare.Object().Parent(), &body);
    EXPECT_EQ(spare.Strength, 5);

    // Window changes what it takes over from Frame, and a Frame made afterwards must still have
    // its own values.
    SceneObject& frame = Instantiate("Frame");
    EXPECT_EQ(frame.Find("Close")->LocalPosition(), glm::vec3(3, 4, 5))
        << "what extends it left it as it was";
    EXPECT_NEAR(frame.Find("Close")->Angles().z, 90, 1e-4);
}

TEST_F(TemplateTest, ListsEveryFaultAndLeavesNothingBehind) {
    // Compares the whole message, so the order of the faults counts too. A number in brackets is
    // the index in a list, counted from 0: the first of Lamps and the second of Entries are wrong.
    EXPECT_EQ(Fault("Faulty/Fields"),
              "templates/Faulty/Fields.json, Fields, Shelf.Body: There is no object Nowhere\n"
              "templates/Faulty/Fields.json, Fields, Shelf.Size: Not a number: 'wide'\n"
              "templates/Faulty/Fields.json, Fields, Shelf.Titel: There is no such field\n"
              "templates/Faulty/Fields.json, Fields, Shelf.Lamps: [0]: Body has no Lamp\n"
              "templates/Faulty/Fields.json, Fields, Shelf.Spare: There is no template Missing\n"
              "templates/Faulty/Fields.json, Fields, Shelf.Entries: [1]: There is no 'Cuont', only Mode, "
              "Count, Light");
    EXPECT_THAT(Split(Fault("Faulty/Objects"), '\n'),
                ElementsAre(HasSubstr("Objects, layer: Layers go from 0 to 31"),
                            HasSubstr("Objects, Unknown: There is no component class"),
                            HasSubstr("Objects/A, extends: "),
                            HasSubstr("Objects/A, postion: An object has extends,"),
                            HasSubstr("Objects/B: There is no such child"),
                            HasSubstr("Objects/D, position: Expected two")));
    EXPECT_THAT(Fault("Faulty/Self"), HasSubstr("extends itself"));
    EXPECT_THAT(Fault("Missing"), HasSubstr("templates/Missing.json"));
    // The faulty templates have failed by now, and none may have left a half-built object on the
    // stage.
    EXPECT_TRUE(Scenes::Active().Roots().empty());
}

TEST_F(TemplateTest, AForgottenReferenceIsAFaultOnceATemplateIsNoLongerAbstract) {
    // Wall is abstract, so the missing reference is accepted there; what extends it has to supply
    // one.
    EXPECT_EQ(Fault("Faulty/Wall"), "");
    // The fault has to come on a repeated try as well as on the first.
    for (int time = 0; time < 2; ++time)
        EXPECT_THAT(Fault("Faulty/Unwired"), HasSubstr("Unwired, Switch.Lamp: The reference is missing"));
}

TEST_F(TemplateTest, AChildThatLooksLikeAnInheritedOneIsRefused) {
    // Three ways to miss an inherited child: swapped letters, a name given without the parent it
    // stands below, and another case of the first letter.
    EXPECT_THAT(Split(Fault("Faulty/Strays"), '\n'),
                ElementsAre(HasSubstr("Strays/Contnet: Is Content meant?"),
                            HasSubstr("Strays/Title: Is Ribbon/Title meant?"),
                            HasSubstr("Strays/ribbon: Is Ribbon meant?")));
}

} // namespace
