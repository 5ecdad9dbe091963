/*
 * Builds a scene with two dialogue boxes and a toggle that swaps them. Each box is an object that
 * carries its own context, its installers and the scripts that enqueue its lines. The plain box
 * gets its names and portraits from values set here, while the other one uses the game's. Build
 * sets up both, hides the one with pictures and leaves the switching to the toggle's handler.
 */
using GRB.Dialog;
using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.Dialog.Test;
using Vell.Game.Dialogue;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>A scene for trying out dialogue lines before they go into the game: <c>./play --scene dialogue</c>.</summary>
public static class DialogueTrialScene
{
    public const string Name = "dialogue";

    /// <summary>
    /// The ids that get a portrait in the plain box. A line there whose CharacterId is missing here
    /// has no portrait, because the installer compares the two texts. The id is also part of the
    /// picture's path: "isha" loads fighters/portraits/isha_neutral.
    /// </summary>
    static readonly string[] speakers = ["brann", "isha", "drosk"];

    public static SceneDefinition Definition { get; } = new(Name, Build) { Install = GalleryServices.Install };

    static void Build(Scene scene)
    {
        var resources = scene.World.Resources;
        scene.Create("Camera").Add<Camera>(static camera => (camera.IsMain, camera.IsOrthographic, camera.Background) = (true, true, Palette.Night));
        PlayerInput.AddTo(scene);
        new TemplateNode(scene.Create("Sky"), Name, resources).Canvas(ScreenLayer.Background).Child("Sky").Sky();

        var plainBox = SetUpPlainBox(scene.Create("Dialogue"), resources);
        var pictureBox = SetUpBoxWithPictures(scene.Create("Pictures"), resources);
        pictureBox.SetActive(false);
        var choice = new TemplateNode(scene.Create("Choice"), Name, resources).Canvas(ScreenLayer.Messages);
        choice.Child("Panel").At(262, 60, 600, 130).Panel();
        choice.Child("Name").At(312, 75, 340, 92).Text("Small portraits", TextStyles.Label, TextAlign.Left);
        // Sets both boxes on each change, so that one is active and the other is not.
        choice.Child("Toggle").At(676, 75, 156, 92).Toggle().OnChanged += isOn =>
        {
            plainBox.SetActive(!isOn);
            pictureBox.SetActive(isOn);
        };
    }

    /// <summary>Adds a dialogue box whose speakers have their ids as names, and the portraits that are set here.</summary>
    static SceneObject SetUpPlainBox(SceneObject boxParent, Resources resources)
    {
        boxParent.Add<ObjectContext>();
        boxParent.Add<DialogQueueExample2Installer>();
        boxParent.Add<DialogQueueTestInstaller>(installer =>
        {
            installer.Template = resources.Load<SceneObject>(DialogBoxTemplate.Path);
            foreach (string speaker in speakers)
                installer.Portraits.Add(new() { PortraitId = speaker, Sprite = resources.Load<Sprite>($"fighters/portraits/{speaker}_neutral") });
        });
        // Delays count from the moment the previous line was enqueued, not from when it ended. The
        // first three lines have no delay and enter the queue together; the fourth follows fifteen
        // seconds of unscaled time later, however far the player has come by then.
        boxParent.Add<DialogQueueTest>(static test => test.dialogs =
        [
            new() { CharacterId = "brann", MarkupText = "This line waits for a tap." },
            new() { CharacterId = "isha", MarkupText = "I stand on the right, and I leave after three seconds.", OrientedLeft = CharacterPortraitId.Right, MaxDuration = 3 },
            new() { CharacterId = "drosk", MarkupText = "While I speak, the game stands still.", PausesGame = true },
            new() { CharacterId = "brann", MarkupText = "After fifteen seconds, I interrupt whoever speaks.", DelayBeforeEnqueuing = 15, Interrupts = true },
        ]);
        // Only the key of a dialogue's first line belongs here. The generated dialogue goes to the
        // queue that is injected from this box's bindings, like the lines above.
        boxParent.Add<DialogQueueLocalizationTest>(static test => test.LocalizationKeys = ["brann_begin_b_01"]);
        return boxParent;
    }

    /// <summary>Adds a dialogue box that shows the game's heroes with their names and portraits.</summary>
    static SceneObject SetUpBoxWithPictures(SceneObject boxParent, Resources resources)
    {
        boxParent.Add<ObjectContext>();
        boxParent.Add<ActionResponderSystemInstaller>();
        boxParent.Add<DialogQueueExample2Installer>();
        boxParent.Add<EncounterDialogQueueInstaller>(installer => installer.Template = resources.Load<SceneObject>(EncounterDialogBoxTemplate.Path));
        // These lines are held back while a loading screen is still visible. Neither has a
        // MaxDuration, so both wait for the player.
        boxParent.Add<EncounterDialogQueue>(static test => test.dialogs =
        [
            new() { CharacterId = "nima", MarkupText = "My picture and my name come from the game." },
            new() { CharacterId = "sorrel", MarkupText = "So do mine. Tea?", OrientedLeft = CharacterPortraitId.Right },
        ]);
        return boxParent;
    }
}
