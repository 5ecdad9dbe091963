using Kestra.Vantrel.Dialog;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Dialogue;

/// <summary>
/// The dialogue box at the bottom of the screen, with the speaker and the listener behind it. Its <c>DialogCondition</c> components adapt it to each
/// line; unless they name a condition, they react to lines whose speaker is on the right.
/// </summary>
static class DialogBoxTemplate
{
    public const string Path = "Prefabs/Dialog/DialogBox";
    const string IsHiddenParameter = "QueueIsHidden";
    const string VisibleState = "DialogVisible", HiddenState = "DialogHidden", EnteringState = "DialogEntering", LeavingState = "DialogLeaving";

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine machine = new StateMachine("Dialogue box")
        .Bool(IsHiddenParameter, value: true)
        .State(HiddenState, new Clip(1).Fade("Content", (0, 0)))
        .State(EnteringState, new Clip(.34f).Fade("Content", (0, 0), (.12f, 1))
            .Move("Content/Foot/Box", (0, new Vector2(0, -560)), (.28f, Vector2.Zero, Ease.Back))
            .Move("Content/Foot/People", (0, new Vector2(0, -400)), (.06f, new Vector2(0, -400)), (.34f, Vector2.Zero, Ease.Back)))
        .State(VisibleState, new Clip(1).Fade("Content", (0, 1)).Move("Content/Foot/Box", (0, 0)).Move("Content/Foot/People", (0, 0)))
        .State(LeavingState, new Clip(.16f).Fade("Content", (0, 1), (.16f, 0, Ease.In))
            .Move("Content/Foot/Box", (0, Vector2.Zero), (.16f, new Vector2(0, -400), Ease.In))
            .Move("Content/Foot/People", (0, Vector2.Zero), (.16f, new Vector2(0, -300), Ease.In)))
        .Transition(HiddenState, EnteringState, duration: 0, Condition.False(IsHiddenParameter))
        .Transition(EnteringState, VisibleState, duration: 0, Condition.Played())
        .Transition(VisibleState, LeavingState, duration: 0, Condition.True(IsHiddenParameter))
        .Transition(LeavingState, HiddenState, duration: 0, Condition.Played());

    static readonly StateMachine bobbing = new StateMachine("Continue mark")
        .State("Bobs", new Clip(.8f, loops: true).Move("", (0, Vector2.Zero), (.4f, new Vector2(0, -9)), (.8f, Vector2.Zero)));

    internal static readonly Color Ink = Color.FromHex("#2C2078");

    [Template(Path)]
    static void Build(TemplateNode node)
    {
        var content = AddScreen(node);
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (machine, true));
        node.Add<DialogAnimatorSequencer>(steps =>
        {
            steps.QueueIsHidden = new() { Parent = animator, Name = IsHiddenParameter };
            steps.FullyVisibleState = new() { Parent = animator, StateName = VisibleState };
            steps.FullyInvisibleState = new() { Parent = animator, StateName = HiddenState };
        });

        // Darkens the whole screen while the game is paused. Lines with a small speaker explain what is on the screen, so they leave it bright.
        var pausedShade = content.Child("Night").Fill();
        ActivateByCondition(node, DisplayCondition.PausesGame, activeIfMet: true, pausedShade);
        var wholeShade = pausedShade.Child("All");
        wholeShade.DarkenBackground(.7f).RaycastTarget = false;
        ActivateByCondition(node, DisplayCondition.SmallSpeaker, activeIfMet: false, wholeShade);

        // Darkens the background so that the speakers stand out, unless the player has to use what is there.
        var ground = content.Child("Ground").Fill();
        ActivateByCondition(node, DisplayCondition.SmallSpeaker, activeIfMet: false, ground);
        var dusk = ground.Child("Dusk").At(0, 1002, 1125, 1200);
        dusk.Add<Gradient>(gradient => (gradient.Top, gradient.Bottom, gradient.RaycastTarget) = (Palette.Night.WithAlpha(0), Palette.Night.WithAlpha(.9f), false));
        dusk.ExtendToBottom(Palette.Night.WithAlpha(.9f));
        ActivateByCondition(node, DisplayCondition.BlocksAdvancement, activeIfMet: false, dusk);

        AddEnvironment(node, content.Child("Place").At(14, 194, 1097, 756));

        // The speakers and the box move as one block, so that the speakers end where the box begins on screens of any height.
        var foot = content.Child("Foot").At(0, 1002, 1125, 1200);
        var people = foot.Child("People").At(0, 1002, 1125, 672);
        people.Add<RectMask>();
        RaiseForSmallSpeaker(node, foot);
        AddPeople(node, people);
        AddBox(node, foot.Child("Box").Fill());
    }

    /// <summary>
    /// Moves the dialogue up for lines with a small speaker. They explain the lower half of the screen, so the dialogue must neither cover nor darken it.
    /// </summary>
    static void RaiseForSmallSpeaker(TemplateNode node, TemplateNode foot)
    {
        const float Rise = 1110;
        // The dark background moves up with the box, and ends where the box does.
        var dark = foot.Child("DuskAbove").At(0, Rise, 1125, 1000);
        dark.Add<Gradient>(gradient => (gradient.Top, gradient.Bottom, gradient.RaycastTarget) = (Palette.Night.WithAlpha(.9f), Palette.Night.WithAlpha(.6f), false));
        dark.ExtendToTop(Palette.Night.WithAlpha(.9f));
        dark.Child("Edge").Strip(Anchor.Bottom, 40, -40)
            .Add<Gradient>(edge => (edge.Top, edge.Bottom, edge.RaycastTarget) = (Palette.Night.WithAlpha(.6f), Palette.Night.WithAlpha(0), false));
        dark.Transform.SetAsFirstSibling();
        ActivateByCondition(node, DisplayCondition.SmallSpeaker, activeIfMet: true, dark);
        var pivot = foot.UIRect.Pivot;
        node.Add<DialogConditionChangePivot>(change => (change.Condition, change.Rects, change.DefaultPivot, change.MeetsConditionPivot) =
            (DisplayCondition.SmallSpeaker, [foot.UIRect], pivot, pivot - new Vector2(0, Rise / foot.UIRect.SizeDelta.Y)));
    }

    /// <summary>Adds what every dialogue box needs: a queue, and a screen that is visible during a dialogue and receives the taps.</summary>
    internal static TemplateNode AddScreen(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Dialogue);
        node.Add<CameraDepthSorterCanvas>(canvas => canvas.layer = 1);
        node.Add<DialogQueueInstaller>();
        var group = node.Add<CanvasGroup>(group => (group.Alpha, group.BlocksRaycasts) = (0, false));
        node.Add<DialogShowHide>(box => box.Group = group);
        var content = node.Child("Content").KeepInSafeArea();
        content.Add<CanvasGroup>();
        var tap = content.Child("Tap").FillScreen();
        tap.Add<TouchArea>();
        var advance = tap.Add<ResponderAdvanceDialog>();
        tap.Add<Button>(button => button.Moves = false).Calls.Add(advance.AdvanceDialog);
        return content;
    }

    /// <summary>Makes the text appear letter by letter.</summary>
    internal static TextDisplayer AnimateText(TemplateNode node, Label text)
    {
        var writer = node.Add<TextDisplayer>(writer => writer.message = text);
        node.Add<DialogTextSequencer>(steps => steps.TextDisplayer = writer);
        node.Add<DialogDelayAfterSkip>(delay => (delay.DelaySeconds, delay.OrderInSequence) = (.25f, 1));
        return writer;
    }

    /// <summary>Adds the window that shows the place where the line is spoken.</summary>
    static void AddEnvironment(TemplateNode node, TemplateNode place)
    {
        var window = place.Child("Window").Fill(14, 14, 14, 14);
        window.Add<RectMask>();
        var far = window.Child("Far").Rect(Anchor.Center, 0, 0, 1069, 764);
        var near = window.Child("Near").Rect(Anchor.Center, 0, 0, 1069, 764);
        place.Child("Frame").Fill().Frame("kit/frames/highlight").RaycastTarget = false;
        node.Add<DialogEnvironmentDisplayer>(displayer =>
            (displayer.BackgroundPortraitParent, displayer.StadiumPortraitParent, displayer.ActiveWhenPortraitPresent) = (far.UIRect, near.UIRect, [place.Object]));
    }

    /// <summary>
    /// Adds the speaker and the listener. All portraits are drawn for the left side, facing right; on the right side they are mirrored.
    /// </summary>
    static void AddPeople(TemplateNode node, TemplateNode people)
    {
        var listener = AddPortrait("Listener", Color.FromHex("#6A6496"), scaleIfSpeakerIsRight: 1, scaleIfSpeakerIsLeft: -1);
        node.Add<DialogPreviousSpeakerDisplayer>(displayer => displayer.PortraitParent = listener.UIRect);
        var speaker = AddPortrait("Speaker", Color.White, scaleIfSpeakerIsRight: -1, scaleIfSpeakerIsLeft: 1);
        node.Add<DialogPortraitDisplayer>(displayer =>
            (displayer.PortraitParent, displayer.ActiveWhenPortraitPresent) = (speaker.UIRect, [speaker.Object]));

        // A horizontal scale of -1 mirrors the portrait to the right side.
        TemplateNode AddPortrait(string name, Color tint, float scaleIfSpeakerIsRight, float scaleIfSpeakerIsLeft)
        {
            var side = people.Child(name).Fill().Centered();
            side.Add<CanvasGroup>(group => (group.Tint, group.BlocksRaycasts) = (tint, false));
            node.Add<DialogConditionChangeScale>(change => (change.Transforms, change.DefaultScale, change.MeetsConditionScale) =
                ([side.Transform], new(scaleIfSpeakerIsLeft, 1, 1), new(scaleIfSpeakerIsRight, 1, 1)));
            var portrait = side.Child("Portrait").At(-39, 1092, 602, 602);
            var (min, max) = (portrait.UIRect.OffsetMin, portrait.UIRect.OffsetMax);
            portrait.UIRect.Pivot = new(.5f, 0);
            (portrait.UIRect.OffsetMin, portrait.UIRect.OffsetMax) = (min, max);
            // Smaller, so that there is room for the face above the box on low screens, too.
            node.Add<DialogConditionChangeScale>(change => (change.Condition, change.Transforms, change.MeetsConditionScale) =
                (DisplayCondition.SmallSpeaker, [portrait.Transform], new(.62f)));
            return portrait;
        }
    }

    static void AddBox(TemplateNode node, TemplateNode box)
    {
        var frame = box.Child("Frame").At(36, 1670, 1053, 430);
        frame.Frame("kit/frames/dialogue").RaycastTarget = false;
        // Blocks touches on the box during lines that can't be tapped away.
        var shield = frame.Child("Shield", active: false).Fill();
        shield.Add<TouchArea>();
        shield.Add<CanvasGroup>(group => group.IgnoresParents = true);
        node.Object.Get<DialogShowHide>()!.Shield = shield.Object;
        var text = box.Child("Text").At(96, 1738, 930, 300).Paragraph("", new TextStyle { Size = 50, Fill = Ink }, TextAlign.Left);
        text.LineSpacing = .95f;
        var writer = AnimateText(node, text);

        // The name tag is on the side of the speaker.
        var tag = box.Child("Name").At(70, 1614, 360, 112);
        tag.Frame("kit/frames/name_tag").RaycastTarget = false;
        var name = tag.Child("Text").Fill(28, 0, 28, 8).Text("", TextStyles.Display(50) with { Outline = 5, Shadow = 3 });
        name.UpperCase = true;
        node.Add<DialogNameDisplayer>(displayer => (displayer.Text, displayer.ActiveWhenNamePresent) = (name, [tag.Object]));
        var right = box.Child("NameOnTheRight").At(695, 1614, 360, 112);
        var left = box.Child("NameOnTheLeft").At(70, 1614, 360, 112);
        tag.Transform.SetParent(left.Transform, keepWorldPlace: false);
        tag.Fill();
        node.Add<DialogConditionChangeParent>(side => (side.Transforms, side.DefaultParent, side.MeetsConditionParent) =
            ([tag.Transform], left.Transform, right.Transform));

        var continueNode = box.Child("Continue").At(987, 2009, 78, 78);
        ActivateByCondition(node, DisplayCondition.BlocksAdvancement, activeIfMet: false, continueNode);
        var mark = continueNode.Child("Mark", active: false).Fill();
        mark.Picture("kit/icons/chevron_down");
        mark.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (bobbing, true));
        node.Add<ContinueMark>(continueMark => (continueMark.mark, continueMark.message) = (mark.Object, text));
        AddSounds(node, writer);
    }

    static void AddSounds(TemplateNode node, TextDisplayer writer)
    {
        var letterSound = node.Add<LetterSound>(sound =>
            (sound.clip, sound.volume) = (node.Resources.Load<AudioClip>("audio/effects/dialogue_letter"), .6f));
        writer.OnMessageAppear.Add(letterSound.BeginLine);
        writer.OnCharacterAppear.Add(letterSound.ShowLetter);
        var openSound = node.Add<OnActionPlaySoundEffect>(sound => sound._clip = node.Resources.Load<AudioClip>("audio/effects/dialogue_open"));
        node.Add<OnDisplayDialogDispatcher>(dispatcher => (dispatcher.OnInterrupt, dispatcher.AfterTimeout, dispatcher.responders) = (false, false, [openSound]));
    }

    /// <summary>Makes a part active only during lines that meet the condition, or only during all others.</summary>
    static void ActivateByCondition(TemplateNode node, DisplayCondition condition, bool activeIfMet, TemplateNode part) => node.Add<DialogConditionChangeEnabled>(
        change => (change.Condition, change.MeetsConditionEnabled, change.SceneObjects) = (condition, activeIfMet, [part.Object]));
}
