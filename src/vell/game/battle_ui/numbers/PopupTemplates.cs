/*
 * Builds the object trees for damage, healing and stamina popups, and for the canvas that holds
 * them. Each template method is registered under a path. Popup loads the two text templates and
 * the stamina template by those same paths and hands them to its manager, while PopupStack later
 * moves and shrinks the panel. Both text templates share AddText, which wires label, animator and
 * look together, so screen and world popups animate alike.
 */
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

static class PopupTemplates
{
    /// <summary>The letter size at scale 1. Most popups are shown 1.5 times as large.</summary>
    public const float LetterSize = 75;

    /// <summary>
    /// Each path is used twice, to register a template and to load it in Popup, so both must come
    /// from the same constant.
    /// </summary>
    const string WorldTextPath = "Prefabs/UI/HealthNumberWorldText", ScreenTextPath = "Prefabs/UI/HealthNumberScreenText", StaminaPath = "Prefabs/UI/HealthNumberStamina";

    /// <summary>How far a popup's text is above the position to which the popup moves, so that it is over the fighters' heads.</summary>
    const float HeightOverPosition = 165;

    [Template(DamageNumbersCanvas.Template)]
    static void Canvas(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Stage);
        // Popups take no input, so a tap on a number reaches whatever lies under it.
        node.Add<CanvasGroup>(static group => (group.Interactable, group.BlocksRaycasts) = (false, false));
        var safe = node.Child("Safe").KeepInSafeArea();
        var disposable = safe.Child("Disposable").StretchingArea(0, 0, ScreenInfo.CanvasWidth, BattleLayout.BattlefieldHeight);
        // Has the same area as Disposable, so a position from DamageNumbersCanvas.Project, which
        // is computed for Content, fits either container.
        var content = safe.Child("Content").StretchingArea(0, 0, ScreenInfo.CanvasWidth, BattleLayout.BattlefieldHeight);
        var (left, right) = (AddAnchors("Left", 314), AddAnchors("Right", 811));
        node.Add<DamageNumbersCanvas>(canvas =>
        {
            canvas.RootCanvas = node.Object.Get<Canvas>()!;
            (canvas.ContentContainer, canvas.DisposableContentContainer) = (content.Transform, disposable.Transform);
            (canvas.LeftTransforms, canvas.RightTransforms) = (left, right);
        });

        // All three anchors are the side's own transform, so clearing one side removes its burst,
        // stamina and stability popups together.
        DamageNumbersCanvasTransforms AddAnchors(string name, float x)
        {
            var side = safe.Child(name).At(x, 230, 0, 0);
            return side.Add<DamageNumbersCanvasTransforms>(anchors =>
                anchors.BurstAnchor = anchors.StaminaAnchor = anchors.StabilityAnchor = side.Transform);
        }
    }

    [Template("Prefabs/UI/HealthNumbers")]
    static void Popup(TemplateNode node)
    {
        // PopupStack.Start reads this offset as the resting place. With a scale of 1 and only 100
        // units between the popup's finish and the health bars, it lowers 165 to 100 and leaves no
        // room for pushing up.
        var panel = node.Child("Panel").Place(0, HeightOverPosition);
        var popup = node.Add<ClashUIHealthNumberManager>(popup =>
        {
            popup.healthNumberPanel = panel.Transform;
            popup.WorldUITextResource = node.Resources.Load<SceneObject>(WorldTextPath);
            popup.ScreenUITextResource = node.Resources.Load<SceneObject>(ScreenTextPath);
            popup.WorldUIStaminaCompResource = node.Resources.Load<SceneObject>(StaminaPath);
        });
        node.Add<PopupStack>(stack => stack.popup = popup);
    }

    [Template(ScreenTextPath)]
    static void TextOnScreen(TemplateNode node)
    {
        node.Layer(Layers.UI);
        AddText(node);
    }

    [Template(WorldTextPath)]
    static void TextInWorld(TemplateNode node)
    {
        node.Layer(Layers.Battle).Size(0, 0);
        node.Add<Canvas>(static canvas => (canvas.Mode, canvas.SortingLayer) = (CanvasMode.World, SortingLayers.Overlay));
        AddText(node);
    }

    /// <summary>
    /// PopupMotion's clips find "Star" and "Body" by name, so renaming a child here would stop its
    /// animation.
    /// </summary>
    static void AddText(TemplateNode node)
    {
        var star = node.Child("Star").Rect(Anchor.Center, 0, 0, 160, 160);
        star.Picture("kit/fx/impact");
        // The width of 440 also caps the size that PopupStack reckons with: at scale 1, a word 600
        // wide counts as 440 * .8 = 352.
        var label = node.Child("Body").Rect(Anchor.Center, 0, 0, 440, 90).Text("", TextStyles.Damage with { Size = LetterSize });
        var animator = node.Add<Animator>(static animator => (animator.Machine, animator.IsUnscaled) = (PopupMotion.Machine, true));
        var text = node.Add<WorldUIText>(text =>
        {
            (text.text, text.animator) = (label, animator);
            // One state serves damage and healing, because it only blends the colour. The movement
            // that tells the kinds apart is played on the second layer by PopupLook.
            text.damageStateNames = [PopupMotion.ShowState];
            text.healingStateName = PopupMotion.ShowState;
        });
        // Must sit on the same object as the text, where PopupStack looks for it.
        node.Add<PopupLook>(look => (look.text, look.animator, look.star) = (text, animator, star.Object));
    }

    [Template(StaminaPath)]
    static void StaminaChange(TemplateNode node)
    {
        node.Layer(Layers.UI);
        var back = node.Child("Back").Rect(Anchor.Center, 0, 0, 90, 90).Picture("kit/icons/energy");
        var fill = node.Child("Fill").Rect(Anchor.Center, 0, 0, 90, 90).Picture("kit/icons/energy");
        // Without this type the FillAmount set by SetInfo would have no effect. A gain of 2.25
        // shows "2" and a quarter of the third gauge's colour over the second's.
        fill.Type = ImageType.Filled;
        var label = node.Child("Text").Rect(Anchor.Center, 85, 0, 120, 80).Text("", TextStyles.Display(LetterSize));
        const string Gain = "Gain", Loss = "Loss", Done = "Done";
        // The keys of clips are (seconds, value). The path "" is the animated object itself.
        var animator = node.Add<Animator>(static animator =>
        {
            animator.IsUnscaled = true;
            // WorldUIStaminaComp waits until the animator has left Gain or Loss, so without the
            // transitions to Done its promise would not resolve.
            animator.Machine = new StateMachine("Stamina").State(Done)
                .State(Gain, new Clip(.6f).Scale("", (0, .3f), (.2f, 1, Ease.Back), (.45f, 1), (.6f, .01f)))
                .State(Loss, new Clip(.6f).Scale("", (0, 1.4f), (.1f, 1), (.45f, 1), (.6f, .01f)))
                .Transition(Gain, Done, duration: 0, Condition.Played())
                .Transition(Loss, Done, duration: 0, Condition.Played());
        });
        node.Add<WorldUIStaminaComp>(stamina =>
        {
            (stamina.animator, stamina.text, stamina.fillHandle, stamina.backgroundHandle) = (animator, label, fill, back);
            (stamina.healingStateName, stamina.damageStateNames) = (Gain, [Loss]);
        });
    }
}
