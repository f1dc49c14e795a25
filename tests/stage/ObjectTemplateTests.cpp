/*
 * Creates scene objects from templates written as text, and checks their fields, their drawing and
 * their animation. Object() writes a template into the test's folder and loads it from there, and
 * Create() builds the objects in the active scene. Frame() then advances the engine, so that clips
 * and timelines take effect. Faulty templates must throw a DataError that names the place of the
 * mistake.
 */
#include "stage/objects/ObjectTemplates.h"

#include "platform/scene/Layers.h"
#include "stage/animation/ClipPlayer.h"
#include "stage/animation/Timeline.h"
#include "stage/animation/TimelineAsset.h"
#include "stage/cameras/CameraShot.h"
#include "stage/rendering/CommonProperties.h"
#include "stage/rendering/LineRenderer.h"
#include "stage/rendering/MeshRenderer.h"
#include "stage/rendering/RecordedGraphics.h"
#include "stage/ui/text/Text.h"
#include "ui/ViewsFixture.h"

using namespace Platform;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A typical behaviour of an object on the court. Its fields are set by the template from which the object is created.
struct Marker final : public Behaviour {
    // This is the only reference without MayBeMissing, so a template with a Marker also needs an
    // element #mark that has a Renderer.
    Ref<Renderer> mark;
    Ref<Text> label;
    Ref<SceneObject> hand;
    std::shared_ptr<Material> lit;
    Gradient colors;
    Vector3 offset;

    // Pairs each field with the name it has in a template. A reference that the template doesn't
    // set is looked up by this name, so label finds the element #label. Plain values such as
    // offset may be left out.
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("mark", self.mark);
        visit("label", self.label, MayBeMissing);
        visit("hand", self.hand, MayBeMissing);
        visit("lit", self.lit, MayBeMissing);
        visit("colors", self.colors);
        visit("offset", self.offset);
    }
};

class ObjectTemplateTest : public ViewsFixture {
protected:
    // The views made in Object() are based on ui.views, so the type must be registered before the
    // first template is loaded.
    ObjectTemplateTest() { ui.views.types.Add<Marker>(); }

    // Each call makes new assets and new Views over the same folder, so a template can use those
    // written by earlier calls, as Mark uses Pole. Writing the same name again replaces the file,
    // and the new Views read the new text. Both are kept until the fixture ends, because the
    // returned reference comes from them.
    const ViewTemplate& Object(const std::string& name, const std::string& text) {
        WriteFile(folder / (name + ".object"), text);
        const StageAssets& assets = *allAssets.emplace_back(
            std::make_unique<StageAssets>(std::make_shared<Marrowvale::AssetFolder>(folder.path)));
        return objects.emplace_back(std::make_unique<Views>(assets, ".object", ui.views))->Get(name);
    }
    // Returns the message of the DataError, or an empty text if the template was created without
    // one. An empty text can't contain the expected fault, so the test then fails too. Other
    // exceptions aren't caught.
    std::string FaultOf(const std::string& text) {
        try {
            Object("Broken", text).Create(engine.scenes.Active());
        } catch (const DataError& error) {
            return error.what();
        }
        return "";
    }
    // Runs a frame and lists the mesh names of all passes in the order in which they were drawn.
    // The cast relies on the fixture's stage using RecordedGraphics.
    std::vector<std::string> Drawn() {
        Frame();
        std::vector<std::string> meshes;
        for (const auto& pass : static_cast<RecordedGraphics&>(stage.rendering.Graphics()).Frame()) {
            for (const auto& call : pass.calls) meshes.push_back(call.mesh);
        }
        return meshes;
    }

    // The pointers keep each Views at its address while the vector grows.
    std::vector<std::unique_ptr<Views>> objects;
};

TEST_F(ObjectTemplateTest, CreatesObjectsWithTheirFields) {
    // The size is 1 unless the user of the template sets it, and slot marks where the children
    // given by that user go.
    Object("Pole", "Object scale=$size:1 layer=Figures\n  slot\n");
    auto& marker = Object("Mark", R"(
Object #root tag=Mark at=1,2,3
  + Marker hand=player/R_Hand_JNT colors=#F00>#00F/0 lit="Unlit _Color=#0F0 _Fill=0.5 queue=2800"
  Quad #mark flat size=0.4x2 color=#0F0/50 order=3
  Model #player "Alma" turn=0,180,0
    + Animator controller=Player
  Pole size=2
    WorldCanvas size=1x0.5
      Text #label "200"
  Object
    + CameraShot follow=root offset=0,16,-24 priority=5
)")
                       .Create<Marker>(engine.scenes.Active());
    SceneObject& root = marker.Object();
    EXPECT_EQ(engine.scenes.FindWithTag("Mark"), &root);
    EXPECT_EQ(root.transform.localPosition, (Vector3{1, 2, 3}));
    ASSERT_TRUE(marker.mark);
    EXPECT_EQ(marker.mark->sortingOrder, 3);
    // The 50 after the slash in color=#0F0/50 is a percentage, so the alpha is 0.5.
    EXPECT_EQ(marker.mark->values.Get<Vector4>(Properties::Color).w, 0.5f);
    // A flat quad lies in the plane of x and z. Extents are half sizes, so 0.4x2 becomes 0.2 and
    // 1.
    EXPECT_EQ(dynamic_cast<MeshRenderer&>(*marker.mark).mesh->bounds.extents, (Vector3{0.2f, 0, 1}));
    EXPECT_EQ(marker.hand->name, "R_Hand_JNT");
    // The gradient goes from opaque red to blue with the alpha 0, so it's half transparent in the
    // middle.
    EXPECT_EQ(marker.colors.Evaluate(0.5f).a, 0.5f);
    EXPECT_EQ(marker.lit->queue, 2800);
    EXPECT_EQ(marker.lit->values.Get<float>("_Fill"), 0.5f);
    EXPECT_EQ(root.GetInChildren<CameraShot>()->follow, &root);

    const SceneObject& panel = *marker.label->Object().Parent();
    EXPECT_EQ(panel.layer, Layers::Figures) << "the panel must be on the layer of its parent";
    // The pole doubles the scale with size=2, which leaves 0.01 for the canvas itself.
    EXPECT_EQ(panel.transform.Scale().x, 0.02f);
    // The quad and the model aren't on this layer, so the camera must skip them.
    engine.scenes.Create("Eye").Add<Camera>().cullingMask = Layers::Mask(Layers::Figures);
    EXPECT_THAT(Drawn(), ElementsAre("Canvas")) << "only the camera for this layer may draw the panel";
}

TEST_F(ObjectTemplateTest, ErrorsNameTheFileAndLine) {
    for (const auto& [text, fault] : std::vector<std::pair<std::string, std::string>>{
             {"Object at=1,2\n", "Broken.object:1: at=1,2: expected one or three numbers"},
             {"Object layer=Cellar\n", "Broken.object:1: layer=Cellar: expected a layer's name"},
             {"Object\n  + Marker\n", "Broken.object:2: Marker.mark: there is no element #mark"},
             {"Object\n  Object #mark\n  + Marker\n", "Broken.object:3: Marker.mark: #mark has no "},
             {"Object\n  + Camera layers=Default,Cellar\n", "Broken.object:2: Camera.layers: there is no layer Cellar"},
             {"Object\n  + ClipPlayer clips=Nowhere\n", "Broken.object:2: ClipPlayer.clips: "},
             {"Object\n  + TrailRenderer color=white>red@soon\n",
              "Broken.object:2: TrailRenderer.color=white>red@soon: expected a number"},
             {"Quad material=\"Unlit queue=late\"\n",
              "Broken.object:1: material=Unlit queue=late: expected a whole"}}) {
        // Some of the expected texts stop early, so only the start of those messages is fixed: the
        // file, the line and the field.
        EXPECT_THAT(FaultOf(text), HasSubstr(fault));
    }
}

// Animations for objects on the court and for elements on a canvas.
constexpr const char* Clips = R"({
    "Fade": { "length": 1, "tracks": [
        { "path": "mark", "property": "alpha", "curve": [[0, 1], [1, 0]] },
        { "path": "mark", "property": "_Fill", "curve": [[0, 0], [1, 10]] },
        { "path": "panel/label", "property": "alpha", "curve": [[0, 0], [1, 1]] },
        { "path": "panel/label", "property": "offset.y", "curve": [[0, 0], [1, 30]] } ] },
    "Low": { "length": 1, "loop": true, "tracks": [{ "path": "", "property": "position.y", "curve": [[0, 2]] }] },
    "High": { "length": 1, "loop": true, "tracks": [{ "path": "", "property": "position.y", "curve": [[0, 6]] }] },
})";

TEST_F(ObjectTemplateTest, ClipsAnimateObjectsAndTexts) {
    WriteFile(folder / "Clips.clips.json", Clips);
    SceneObject& root = Object("Mark", R"(
Object
  Quad #mark material="Unlit _Color=#F00"
  WorldCanvas #panel size=1
    Text #label "200" y=5
)")
                            .Create(engine.scenes.Active());
    auto& player = root.Add<ClipPlayer>(AnimationClips::Load(Marrowvale::AssetFolder(folder.path), "Clips"));
    player.Play("Fade");
    Frame(0.25f);
    const ShaderValues& values = root.Find("mark")->Get<Renderer>()->values;
    // After a quarter of the clip, alpha has gone from 1 to 0.75. Only the fourth component
    // changes, and the red still comes from the material.
    EXPECT_EQ(values.Get<Vector4>("_Color"), (Vector4{1, 0, 0, 0.75f}));
    EXPECT_EQ(values.Get<float>("_Fill"), 2.5f);
    const Text& label = *root.Find("label")->Get<Text>();
    EXPECT_EQ(label.GetColor().a, 0.25f);
    // The clip adds 0.25 * 30 = 7.5 to the y=5 of the template.
    EXPECT_EQ(label.GetRect().AnchoredPosition().y, 12.5f) << "the offset must be added to the original position";

    player.Stop();
    player.Blend("Low", {.weight = 0.75f});
    player.Blend("High", {.weight = 0.25f});
    Frame(0.1f);
    // The curves have one key each, so they are constant: 0.75 * 2 + 0.25 * 6 = 3.
    EXPECT_EQ(root.transform.localPosition.y, 3.0f) << "both clips must be mixed by their weights";
    player.Blend("High", {.weight = 0.5f, .layer = 1});
    Frame(0.1f);
    // High has moved to the upper layer and no longer counts in the lower one, where Low alone
    // gives 2 despite its weight of 0.75. The result is 0.5 * 2 + 0.5 * 6 = 4. If High were still
    // mixed into the lower layer, it would be 4.5.
    EXPECT_EQ(root.transform.localPosition.y, 4.0f) << "half of the lower layer must be replaced by the upper one";
}

TEST_F(ObjectTemplateTest, TimelineShowsObjectsDuringTheirClips) {
    SceneObject& root = Object("Show", "Object\n  Object #first\n  Object #second\n").Create(engine.scenes.Active());
    TimelineAsset asset;
    // Each entry starts with its start time and its length, so first is shown from 0 to 1 s and
    // second from 1 to 2 s.
    asset.entries = {{0, 1, "first", {}}, {1, 1, "second", {}}};
    auto& director = root.Add<TimelineDirector>();
    director.Play(asset);
    // Find() must also return objects that are inactive, since one of the two is hidden at each
    // check.
    const auto shown = [&] { return std::pair(root.Find("first")->IsActive(), root.Find("second")->IsActive()); };
    const auto pass = [&](int frames) {
        for (int i = 0; i < frames; ++i) Frame(0.25f);
    };
    // The three passes end at 0.75 s, 1.5 s and 2.5 s: within the first entry, within the second,
    // and after both.
    pass(3);
    EXPECT_EQ(shown(), std::pair(true, false));
    pass(3);
    EXPECT_EQ(shown(), std::pair(false, true));
    pass(4);
    EXPECT_EQ(shown(), std::pair(false, false));
    EXPECT_FALSE(director.IsPlaying());
    asset.entries = {{0, 1, "third", {}}};
    // An unknown name must be reported by Play() itself and not in a later frame.
    EXPECT_THROW(director.Play(asset), DataError);
}

}  // namespace
