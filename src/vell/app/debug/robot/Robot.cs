using System.Collections;
using Kestra.Vantrel.Dialog;
using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>
/// A simulated player with one finger. It sees where things are and touches the screen there, so that the game can't tell it from a person.
/// For each of the game's scenes, a class of its own decides what the robot does.
/// </summary>
// Adds its touches before the event system reads them.
[CallbackOrder(Frame = -1002)]
public sealed class Robot : Component
{
    /// <summary>The device number of the robot's finger, which no real finger has.</summary>
    const long FingerId = 77;

    /// <summary>How long the robot may find nothing to do before it logs a warning.</summary>
    const int MaxIdleSeconds = 60;

    /// <summary>How many times the robot follows the same pointing hand before it tries something else.</summary>
    const int MaxFollowAttempts = 6;

    readonly FingerTracker fingers = new();
    readonly List<Touch> touches = [];
    readonly List<RaycastHit> hits = [];
    readonly (string Scene, Func<Scene, IEnumerator?> NextAction)[] sceneActions;
    Component? lastHand;
    int followAttempts;
    Action? whenDone;
    int battlesLeft;

    public Robot()
    {
        Newcomer = new(this);
        sceneActions =
        [
            (BattleScene.Name, new BattleActions(this).NextAction), (ArenaScene.Name, new ArenaActions(this).NextAction),
            (MapScene.Name, new MapActions(this).NextAction), (MenuScene.Name, new MenuActions(this).NextAction),
        ];
    }

    /// <summary>The names of the scenes from which the robot finds its way to a battle.</summary>
    public static string[] PlayableScenes { get; } = [StartScene.Name, MenuScene.Name, MapScene.Name, BattleScene.Name, ArenaScene.Name, ArenaScene.Entrance.Name];

    /// <summary>Whether the robot plays by itself.</summary>
    public bool IsPlaying { get; set; }

    /// <summary>Seconds that the robot pauses after each move to look at the board.</summary>
    public float RestBetweenMoves { get; set; } = .35f;

    /// <summary>Whether the robot plays like somebody who doesn't know the game.</summary>
    public bool IsNewcomer { get; set; }
    internal NewcomerActions Newcomer { get; }

    /// <summary>Describes what the robot did last as a newcomer, to find out why it is stuck.</summary>
    public string LastAction => Newcomer.LastAction;

    /// <summary>The dialogue box that waits for a tap, in whichever scene. Null if nobody speaks.</summary>
    public DialogShowHide? DialogueBox => World.Scenes.Loaded.SelectMany(static scene => scene.Roots)
        .SelectMany(static root => root.GetAllInChildren<DialogShowHide>()).FirstOrDefault(static box => box.Group.BlocksRaycasts);

    /// <summary>Plays until the given number of battles have ended, then calls <paramref name="whenDone"/>.</summary>
    public void PlayBattles(int battles, Action whenDone)
    {
        IsPlaying = true;
        battlesLeft = battles;
        this.whenDone = whenDone;
    }

    /// <summary>Taps the centre of a component.</summary>
    public IEnumerator Tap(Component target)
    {
        if (PixelOf(target) is not { } pixel) yield break;
        fingers.Down(FingerId, pixel);
        yield return new WaitRealSeconds(.08f);
        fingers.Up(FingerId, pixel);
        yield return new WaitRealSeconds(.15f);
    }

    /// <summary>Drags a finger along the given points, from the first to the last.</summary>
    public IEnumerator Drag(Vector2[] points)
    {
        const int StepsBetween = 5;
        fingers.Down(FingerId, points[0]);
        yield return null;
        for (int i = 0; i < (points.Length - 1) * StepsBetween; i++)
        {
            int segment = i / StepsBetween;
            fingers.Move(FingerId, Vector2.Lerp(points[segment], points[segment + 1], (i % StepsBetween + 1) / (float)StepsBetween));
            yield return null;
        }
        yield return new WaitRealSeconds(.05f);
        fingers.Up(FingerId, points[^1]);
        yield return null;
    }

    /// <summary>Does what a pointing hand shows. Returns null if there is none, or if following it several times has changed nothing.</summary>
    internal IEnumerator? FollowHand()
    {
        if (FindHand() is not { } hand) return null;
        if (hand != lastHand) (lastHand, followAttempts) = (hand, 0);
        // After the last attempt, the robot does something else about as often, and then tries again.
        followAttempts = (followAttempts + 1) % (MaxFollowAttempts * 2);
        if (followAttempts > MaxFollowAttempts) return null;
        return RunAndRest(hand is PointyFinger finger ? Drag(PixelsOf(finger)) : Tap(hand), 1);
    }

    /// <summary>Returns the pointing finger, or the map node that has one of its own. Null if there is none, or if it wants a tap where nothing can be tapped.</summary>
    internal Component? FindHand()
    {
        if (World.Scenes.Find(MapScene.Name) is { HasServices: true } map
            && map.Container.Resolve<ProgressionMapArea>().Object.GetAllInChildren<VellNodeViewEncounter>().Find(static node => node.IsPointedAt) is { } pointedNode
            && PixelOf(pointedNode) is { } pixel && FindTapTarget(pixel) == pointedNode.Object) return pointedNode;
        if (World.Scenes.Find<PointyFinger>(includeInactive: false) is not { } hand || !hand.EndPromise.IsPending()) return null;
        return hand.ScreenCoordinates.Count > 1 || FindTapTarget(PixelsOf(hand)[0]) != null ? hand : null;
    }

    internal static Vector2 GetPointedPixel(Component hand) => hand is PointyFinger finger ? PixelsOf(finger)[0] : PixelOrDefault(hand);

    static Vector2[] PixelsOf(PointyFinger hand) => [.. hand.ScreenCoordinates.Select(static point => new Vector2(point.X, point.Y))];

    /// <summary>Taps the dialogue box to continue. Returns null if nobody speaks, or if something covers the box.</summary>
    internal IEnumerator? TapDialogueBox(float restSeconds) => DialogueBox is { } speech ? TapIfUncovered(speech, restSeconds) : null;

    /// <summary>Taps a component and rests. Returns null if something covers the component.</summary>
    internal IEnumerator? TapIfUncovered(Component target, float restSeconds)
    {
        if (PixelOf(target) is not { } pixel) return null;
        for (var handler = FindTapTarget(pixel)?.Transform; handler != null; handler = handler.Parent)
            if (handler == target.Transform) return RunAndRest(Tap(target), restSeconds);
        return null;
    }

    /// <summary>Returns the object that would handle a tap. Null if the topmost object there handles none, such as the background of a panel.</summary>
    internal SceneObject? FindTapTarget(Vector2 pixel)
    {
        var hitObject = HitTest(pixel);
        var handler = hitObject?.GetInParents<IPointerClickHandler>() as Component ?? hitObject?.GetInParents<VellNodeView>();
        return handler?.Object;
    }

    /// <summary>Returns the topmost object at a pixel. Null if a finger would reach what is behind all screens.</summary>
    internal SceneObject? HitTest(Vector2 pixel)
    {
        EventSystem.Current?.RaycastAll(pixel, hits);
        var topmost = hits.FirstOrDefault().Object;
        // The hits would keep a scene in memory that is already unloaded.
        hits.Clear();
        return topmost;
    }

    /// <summary>Closes an advertisement, or declines the offer of one. Returns null if there is none, or if it can't be closed yet.</summary>
    internal IEnumerator? LeaveAdvertisement() =>
        World.Scenes.Find<RewardVideoModalDefeat>(includeInactive: false) is { myFadeGroup.Interactable: true } offer ? RunAndRest(Tap(offer.declineButton), .5f) :
        World.Scenes.Find<HouseAdScreen>() is { close.Object.IsActiveInHierarchy: true } advertisement ? RunAndRest(Tap(advertisement.close), .5f) : null;

    /// <summary>Runs an action and then rests, as people do.</summary>
    public static IEnumerator RunAndRest(IEnumerator action, float restSeconds)
    {
        yield return action;
        yield return new WaitRealSeconds(restSeconds);
    }

    /// <summary>Has to be called after each battle, to count the battles that <see cref="PlayBattles"/> asked for.</summary>
    public void CountBattle()
    {
        if (--battlesLeft == 0) whenDone?.Invoke();
    }

    protected override void Start() => StartRoutine(PlayForever());

    protected override void Frame()
    {
        fingers.Fill(touches);
        World.Input.Touches.AddRange(touches);
    }

    IEnumerator PlayForever()
    {
        // Idle time is measured with both clocks. The world's clock runs much faster than real time while the game waits for its server, and slower while a film is saved.
        var idleSince = GetTimes();
        while (true)
        {
            var action = IsPlaying ? NextAction() : null;
            if (action != null) yield return action;
            var now = GetTimes();
            if (action != null || !IsPlaying) idleSince = now;
            else if (Math.Min(now.Real - idleSince.Real, now.World - idleSince.World) > MaxIdleSeconds)
            {
                World.Log.Warning($"The robot has found nothing to do in '{World.Scenes.Active?.Name}' for a minute. "
                    + "It needs a scene that leads to battles, and a server that responds");
                idleSince = now;
            }
            yield return null;
        }
    }

    (double Real, double World) GetTimes() => (Environment.TickCount64 / 1000.0, World.Time.UnscaledNow);

    IEnumerator? NextAction()
    {
        if (World.Scenes.Find<HouseAdScreen>() != null) return LeaveAdvertisement();
        if (World.Scenes.Find<AgeGateModal>(includeInactive: false) is { ModalFullyOpen: true } birthday) return EnterBirthday(birthday);
        if (IsNewcomer) return Newcomer.NextAction();
        foreach (var (name, nextAction) in sceneActions)
            if (World.Scenes.Find(name) is { HasServices: true } scene) return IsInTutorial(scene) ? Newcomer.NextAction() : nextAction(scene);
        return null;
    }

    /// <summary>Whether the tutorial leads away from the bouts, or has left a screen open.</summary>
    static bool IsInTutorial(Scene scene) => scene.Name is MenuScene.Name or MapScene.Name
        && (!scene.Container.Resolve<TutorialTracker>().IsIdle || scene.Name == MenuScene.Name && !scene.Container.Resolve<PanelNavigationController>().AtRoot);

    /// <summary>Turns the wheel of years back until the date is accepted, and confirms it.</summary>
    IEnumerator EnterBirthday(AgeGateModal birthday)
    {
        while (birthday.IsAlive() && !birthday.confirmButton.IsUsable)
        {
            // The wheel of years is the last one.
            var year = birthday.Object.GetAllInChildren<RectMask>().Last();
            var middle = PixelOrDefault(year);
            yield return Drag([middle, middle + new Vector2(0, World.Screen.Height * -.12f)]);
            yield return new WaitRealSeconds(1);
        }
        yield return RunAndRest(Tap(birthday.confirmButton), 1.5f);
    }

    /// <summary>Returns the centre of a component, in pixels of the screen. Zero if it isn't on a canvas.</summary>
    internal static Vector2 PixelOrDefault(Component target) => PixelOf(target) ?? Vector2.Zero;

    /// <summary>Returns the centre of a component, in pixels of the screen. Null if it isn't on a canvas, or was destroyed.</summary>
    internal static Vector2? PixelOf(Component target)
    {
        if (!target.IsAlive() || target.Object.GetInParents<Canvas>()?.RenderCamera is not { } camera) return null;
        var rect = target.Object.GetOrCreateRect();
        var pixel = camera.WorldToScreen(rect.ToWorld(new(rect.Rect.Center, 0)));
        return new(pixel.X, pixel.Y);
    }
}
