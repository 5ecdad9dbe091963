using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Builds windows that open over everything else. Their animations run on real time, so that they also move while the game is paused.</summary>
public static class KitModals
{
    const string OpeningState = "MenuModalOpening", ClosingState = "MenuModalClosing", LeavingPath = "Content/Leaving";
    const float OpeningTime = .28f, ClosingTime = .16f, FollowerDelay = .04f, FollowerTime = .2f;

    /// <summary>Children of the window with these names arrive one after the other.</summary>
    static readonly string[] followerNames = [.. Enumerable.Range(0, 8).Select(i => $"Follower{i}")];

    static readonly StateMachine modalStates = new StateMachine("Menu modal")
        .Bool(MenuModal.IsOpen).Bool(MenuModal.IsAway)
        .State(MenuModal.ClosedState, new Clip(1).Show("Content", (0, 0)))
        .State(OpeningState, OpeningClip())
        .State(MenuModal.OpenState, new Clip(1).Show("Content", (0, 1)).Fade("Content/Night", (0, 1)).Fade("Content/Window", (0, 1))
            .Scale("Content/Window", (0, 1)).Move("Content/Window", (0, 0)))
        .State(ClosingState, new Clip(ClosingTime).Show("Content", (0, 1)).Show(LeavingPath, (0, 1), (ClosingTime, 0)).Fade("Content/Night", (0, 1), (ClosingTime, 0))
            .Fade("Content/Window", (0, 1), (ClosingTime, 0, Ease.In))
            .Scale("Content/Window", (0, 1), (ClosingTime, .85f, Ease.In)).Move("Content/Window", (0, Vector2.Zero), (ClosingTime, new Vector2(0, -60), Ease.In)))
        .Transition(MenuModal.ClosedState, OpeningState, duration: 0, Condition.True(MenuModal.IsOpen))
        .Transition(OpeningState, ClosingState, .05f, Condition.False(MenuModal.IsOpen))
        .Transition(OpeningState, MenuModal.OpenState, duration: 0, Condition.Played())
        .Transition(MenuModal.OpenState, ClosingState, duration: 0, Condition.False(MenuModal.IsOpen))
        .Transition(ClosingState, OpeningState, .05f, Condition.True(MenuModal.IsOpen))
        .Transition(ClosingState, MenuModal.ClosedState, duration: 0, Condition.Played())
        .NextLayer()
        .State("Here", new Clip(1).Move("Content", (0, 0)).Fade("Content", (0, 1)))
        .State("Away", new Clip(1).Move("Content", (0, new Vector2(-1125, 0))).Fade("Content", (0, 0)))
        .Transition("Here", "Away", .3f, Condition.True(MenuModal.IsAway))
        .Transition("Away", "Here", .3f, Condition.False(MenuModal.IsAway));

    /// <summary>
    /// Makes the object a screen with a dark background and a closed window in the middle. Returns the window, which must be placed and filled. Its
    /// children "Follower0" and so on appear a little later than the window itself.
    /// </summary>
    public static TemplateNode ModalScreen(this TemplateNode node, out Animator animator, out CanvasGroup group)
    {
        node.Canvas(ScreenLayer.Windows);
        node.Add<CameraDepthSorterCanvas>();
        return node.AddWindow(out animator, out group);
    }

    /// <summary>Like <see cref="ModalScreen"/>, but over everything else, even the loading screen. It works without the services of a scene.</summary>
    public static TemplateNode ModalOverAll(this TemplateNode node, out Animator animator, out CanvasGroup group) =>
        node.CanvasOverAll(ScreenLayer.Messages).AddWindow(out animator, out group);

    static TemplateNode AddWindow(this TemplateNode node, out Animator animator, out CanvasGroup group)
    {
        group = node.Add<CanvasGroup>(canvasGroup => (canvasGroup.Interactable, canvasGroup.BlocksRaycasts) = (false, false));
        animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (modalStates, true));
        var content = node.Child("Content", active: false).KeepInSafeArea();
        content.Add<CanvasGroup>();
        content.Add<OnEnablePlayUISoundEffect>(sound => sound.menuAudio = UISoundManager.MenuAudio.MenuSlideIn);
        // Active only while the window closes, which plays the sound.
        content.Child("Leaving", active: false).Add<OnEnablePlayUISoundEffect>(sound => sound.menuAudio = UISoundManager.MenuAudio.MenuSlideOut);
        var background = content.Child("Night");
        background.DarkenBackground();
        background.Add<CanvasGroup>();
        var window = content.Child("Window");
        window.Add<CanvasGroup>();
        return window;
    }

    static Clip OpeningClip()
    {
        var clip = new Clip(OpeningTime + FollowerDelay * 4).Show("Content", (0, 1))
            .Fade("Content/Night", (0, 0), (OpeningTime, 1)).Fade("Content/Window", (0, 0), (OpeningTime / 2, 1))
            .Scale("Content/Window", (0, .85f), (OpeningTime, 1, Ease.Back)).Move("Content/Window", (0, new Vector2(0, -60)), (OpeningTime, Vector2.Zero, Ease.Back));
        // The last children animate faster, so that they don't prolong the opening.
        for (int i = 0; i < followerNames.Length; i++)
        {
            float start = (i + 1) * FollowerDelay, end = start + FollowerTime;
            clip.Scale("Content/Window/" + followerNames[i], (0, .8f), (start, .8f), (Math.Min(end, clip.Length), 1, Ease.Back));
        }
        return clip;
    }
}
