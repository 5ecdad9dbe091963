using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Builds windows that open over everything else. Their animations run on real time, so that they also move while the game is paused.</summary>
public static class KitModals
{
    const string Opening = "MenuModalOpening", Closing = "MenuModalClosing", Leaving = "Content/Leaving";
    const float In = .28f, Out = .16f, Follow = .04f, FollowTime = .2f;

    /// <summary>Children of the window with these names arrive one after the other.</summary>
    static readonly string[] followers = [.. Enumerable.Range(0, 8).Select(i => $"Follower{i}")];

    static readonly StateMachine machine = new StateMachine("Menu modal")
        .Bool(MenuModal.IsOpen).Bool(MenuModal.IsAway)
        .State(MenuModal.Closed, new Clip(1).Show("Content", (0, 0)))
        .State(Opening, OpeningClip())
        .State(MenuModal.OpenState, new Clip(1).Show("Content", (0, 1)).Fade("Content/Night", (0, 1)).Fade("Content/Window", (0, 1))
            .Scale("Content/Window", (0, 1)).Move("Content/Window", (0, 0)))
        .State(Closing, new Clip(Out).Show("Content", (0, 1)).Show(Leaving, (0, 1), (Out, 0)).Fade("Content/Night", (0, 1), (Out, 0)).Fade("Content/Window", (0, 1), (Out, 0, Ease.In))
            .Scale("Content/Window", (0, 1), (Out, .85f, Ease.In)).Move("Content/Window", (0, Vector2.Zero), (Out, new Vector2(0, -60), Ease.In)))
        .Transition(MenuModal.Closed, Opening, 0, Condition.True(MenuModal.IsOpen))
        .Transition(Opening, Closing, .05f, Condition.False(MenuModal.IsOpen))
        .Transition(Opening, MenuModal.OpenState, 0, Condition.Played())
        .Transition(MenuModal.OpenState, Closing, 0, Condition.False(MenuModal.IsOpen))
        .Transition(Closing, Opening, .05f, Condition.True(MenuModal.IsOpen))
        .Transition(Closing, MenuModal.Closed, 0, Condition.Played())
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
        return node.Screen(out animator, out group);
    }

    /// <summary>The same for a window over everything else, even the loading screen. It works without the services of a scene.</summary>
    public static TemplateNode ModalOverAll(this TemplateNode node, out Animator animator, out CanvasGroup group) =>
        node.CanvasOverAll(ScreenLayer.Messages).Screen(out animator, out group);

    static TemplateNode Screen(this TemplateNode node, out Animator animator, out CanvasGroup group)
    {
        group = node.Add<CanvasGroup>(canvasGroup => (canvasGroup.Interactable, canvasGroup.BlocksRaycasts) = (false, false));
        animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (machine, true));
        var content = node.Child("Content", active: false).KeepInSafeArea();
        content.Add<CanvasGroup>();
        content.Add<OnEnablePlayUISoundEffect>(sound => sound.menuAudio = UISoundManager.MenuAudio.MenuSlideIn);
        content.Child("Leaving", active: false).Add<OnEnablePlayUISoundEffect>(sound => sound.menuAudio = UISoundManager.MenuAudio.MenuSlideOut);
        var night = content.Child("Night");
        night.DarkenBackground();
        night.Add<CanvasGroup>();
        var window = content.Child("Window");
        window.Add<CanvasGroup>();
        return window;
    }

    static Clip OpeningClip()
    {
        var clip = new Clip(In + Follow * 4).Show("Content", (0, 1))
            .Fade("Content/Night", (0, 0), (In, 1)).Fade("Content/Window", (0, 0), (In / 2, 1))
            .Scale("Content/Window", (0, .85f), (In, 1, Ease.Back)).Move("Content/Window", (0, new Vector2(0, -60)), (In, Vector2.Zero, Ease.Back));
        for (int i = 0; i < followers.Length; i++)
        {
            float start = (i + 1) * Follow, end = start + FollowTime;
            clip.Scale("Content/Window/" + followers[i], (0, .8f), (start, .8f), (Math.Min(end, clip.Length), 1, Ease.Back));
        }
        return clip;
    }
}
