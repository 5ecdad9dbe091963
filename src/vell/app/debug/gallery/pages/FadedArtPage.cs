/*
 * Demonstrates effects on a fighter made of two renderers, a crystal, a text and a button. Build
 * creates the controls and the animated text; Opened fills the film with a rendered stage, puts
 * the crystal and the fighter in it, and connects the sliders and the toggle to three lenses on
 * the fighter's root. The two halves meet only through child names such as "Opacity", "Flash" and
 * "Tint", so a renamed control must be renamed in both. The crystal and the text need no controls,
 * as looping state machines drive their materials.
 */
using Kestra.Vantrel.ArtFader;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>A fighter that fades and changes colour as a whole, and materials that are animated by clips.</summary>
sealed class FadedArtPage : GalleryPage
{
    // The empty paths mean the animated object itself.
    static readonly StateMachine dissolveMachine = new StateMachine("Waves")
        .State("Goes", new Clip(3, loops: true)
            .Set<AnimatableMaterialProperty>("", static (property, value) => property.setTo = value, (0, 0), (1.5f, .9f), (3, 0)));

    /// <summary>
    /// The colour stays the same and only its alpha moves, from 0 to .9 after one second and back.
    /// Starting and ending at 0 lets the loop repeat without a jump.
    /// </summary>
    static readonly StateMachine shineMachine = new StateMachine("Shines")
        .State("Goes", new Clip(2, loops: true)
            .Set<RichTextMaterialAnimator>("", static (animator, value) => animator.color = new(1, .8f, .2f, value), (0, 0), (1, .9f), (2, 0)));

    public override string Name => "Fading and tinting";

    public override void Build(TemplateNode page)
    {
        page.Child("Film").Rect(Anchor.Top, 0, -220, 1041, 900).Add<RawImage>(image => image.CornerRadius = 40);
        page.Child("Panel").At(42, 1135, 1041, 370).Panel();
        AddSlider("Opacity", 1150, label: "Opacity");
        AddSlider("Flash", 1270, label: "White flash");
        page.Child("TintName").At(92, 1390, 500, 92).Text("Green tint", TextStyles.Label, TextAlign.Left);
        page.Child("Tint").At(888, 1390, 156, 92).Toggle();

        // The style is copied with a material of its own, so that the pulse doesn't reach other
        // texts in the Section style.
        var text = page.Child("Shining").At(42, 1540, 1041, 120).Text("Only this text pulses", TextStyles.Section with { Material = new("Shine", Shaders.Tint) });
        text.Object.Add<RichTextMaterialAnimator>(animator => (animator.textMesh, animator.materialValue) = (text, "Add"));
        text.Object.Add<Animator>(animator => animator.Machine = shineMachine);

        var button = page.Child("Button").At(262, 1720, 600, 190);
        button.Frame("kit/frames/panel_light");
        var label = button.Child("Text").Fill(20, 0, 20, 8).Text("Amber while pressed", TextStyles.Section);
        var observable = button.Add<ObservableButton>();
        // The reskinner gets three versions of one style that differ only in fill. The with
        // expressions make copies, so the shared Section style keeps its colour.
        button.Add<ObservableButtonTextReskinner>(reskinner =>
        {
            (reskinner.Button, reskinner.Text, reskinner.BaseMaterial) = (observable, label, TextStyles.Section);
            (reskinner.PressedMaterial, reskinner.HighlightedMaterial) = (TextStyles.Section with { Fill = Palette.Amber }, TextStyles.Section with { Fill = Palette.Coral });
        });

        // The name becomes the slider's child name, by which Opened and Interact find it, while
        // the label is only shown. Opacity starts at 1 and the flash at 0, so the fighter is first
        // seen solid and without a flash.
        void AddSlider(string name, float y, string label)
        {
            page.Child("Name").At(92, y, 300, 90).Text(label, TextStyles.Label, TextAlign.Left);
            page.Child(name).At(380, y, 664, 90).Slider(name == "Opacity" ? 1 : 0);
        }
    }

    public override void Opened(SceneObject page)
    {
        var stage = RenderedStage.Open(page.Transform.Find("Film")!.Object.Get<RawImage>()!);
        var crystal = stage.AddSprite("kit/icons/crystal_star_large", -3.2f, 0, 3);
        crystal.Material = new("Dissolve", Shaders.Dissolve);
        // The animator and the component it animates share the crystal's object, because the
        // clip's path is empty. The component passes the value on to the material field "Amount".
        crystal.Object.Add<Animator>(animator => animator.Machine = dissolveMachine);
        crystal.Object.Add<AnimatableMaterialProperty>(property => (property.rendererToSet, property.fieldToSet) = (crystal, "Amount"));

        // The fighter is put together outside the stage: context and installer first, then parts,
        // fader renderers and lenses. Only then is the whole tree injected and attached, so the
        // injection covers all of these components.
        var figure = new SceneObject("Figure");
        figure.Transform.LocalPosition = new(1.2f, -3, 0);
        figure.Add<ObjectContext>();
        figure.Add<ArtFaderHierarchyInstaller>();
        AddPart("Body").Add<SkeletonAnimation>(body =>
            (body.Data, body.Material) = (page.World.Resources.Load<SkeletonData>("fighters/rhamok"), new("Body", Shaders.Flash)));
        AddPart("Hat", x: .45f, y: 3.95f).Add<SpriteRenderer>(hat =>
            (hat.Sprite, hat.Material, hat.SortingOrder) = (page.World.Resources.Load<Sprite>("kit/icons/hat"), new("Hat", Shaders.Flash), 1));
        // Runs after both parts exist. A part that is added below this loop would get no
        // ArtFaderRenderer.
        foreach (var renderer in figure.GetAllInChildren<Renderer>(includeInactive: true)) renderer.Object.Add<ArtFaderRenderer>();
        var opacity = figure.Add<ArtFaderOpacityLens>();
        // Works on the same "Amount" that is set to 1 on the materials below: a lens number of 0
        // gives 1 × 0 = 0, and .5 gives .5.
        var flash = figure.Add<ArtFaderNumberLens>(lens => (lens.PropertyId, lens.LensNumber) = ("Amount", 0));
        var tint = figure.Add<ArtFaderColorLens>();
        stage.Services.InjectTree(figure);
        // Without keeping the world place, the local position (1.2, -3, 0) counts from the stage's
        // root.
        figure.Transform.SetParent(stage.Root.Transform, keepWorldPlace: false);
        // The flash lens multiplies the materials' own values, so these mustn't be 0.
        foreach (var renderer in figure.GetAllInChildren<Renderer>()) renderer.Material.Set("Amount", 1);

        // These callbacks run on changes only, so the lenses keep their first values until a
        // control is moved.
        page.Transform.Find("Opacity")!.Object.Get<Slider>()!.OnChanged += value => opacity.LensOpacity = value;
        page.Transform.Find("Flash")!.Object.Get<Slider>()!.OnChanged += value => flash.LensNumber = value;
        page.Transform.Find("Tint")!.Object.Get<Toggle>()!.OnChanged += isOn => tint.LensColor = isOn ? new(.5f, 1, .6f) : Color.White;

        // Parts become children of the figure, which is how the loops over its renderers reach
        // them.
        SceneObject AddPart(string name, float x = 0, float y = 0)
        {
            var part = figure.CreateChild(name);
            (part.Layer, part.Transform.LocalPosition) = (Layers.Map, new(x, y, 0));
            return part;
        }
    }

    /// <summary>
    /// Moves the controls and not the lenses, so that the callbacks connected in Opened are
    /// exercised as well.
    /// </summary>
    public override void Interact(SceneObject page)
    {
        page.Transform.Find("Opacity")!.Object.Get<Slider>()!.Value = .55f;
        page.Transform.Find("Tint")!.Object.Get<Toggle>()!.IsOn = true;
    }
}
