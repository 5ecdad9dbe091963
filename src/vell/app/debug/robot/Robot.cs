using System.Collections;
using Kestra.Vantrel.Dialog;
using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>
/// A player with one finger. It sees where things are and touches the screen there, so that the game can't tell it from a person.
/// What it does in each of the game's scenes stands in a class of its own.
/// </summary>
[CallbackOrder(Frame = -1002)]
public sealed class Robot : Component
{
    const long Finger = 77;

    /// <summary>Then a pointing hand seems to mean something else.</summary>
    const int MaxFollowAttempts = 6;

    readonly FingerTracker fingers = new();
    readonly List<Touch> touches = [];
    readonly List<RaycastHit> hits = [];
    readonly (string Scene, Func<Scene, IEnumerator?> NextAction)[] players;
    Component? lastHand;
    int followAttempts;
    Action? whenDone;
    int battlesLeft;

    public Robot()
    {
        Newcomer = new(this);
        players =
        [
            (BattleScene.Name, new BattlePlayer(this).NextAction), (ArenaScene.Name, new ArenaPlayer(this).NextAction),
            (MapScene.Name, new MapPlayer(this).NextAction), (MenuScene.Name, new MenuPlayer(this).NextAction),
        ];
    }

    /// <summary>Plays by itself while this is on.</summary>
    public bool IsPlaying { get; set; }

    /// <summary>Seconds to look at the board after each move.</summary>
    public float RestBetweenMoves { get; set; } = .35f;

    /// <summary>Plays as somebody who doesn't know the game.</summary>
    public bool IsNewcomer { get; set; }
    internal NewcomerPlayer Newcomer { get; }

    /// <inheritdoc cref="Debug.NewcomerPlayer.LastAction"/>
    public string LastAction => Newcomer.LastAction;

    /// <summary>The speech that waits for a tap, in whichever box. Null: nobody speaks.</summary>
    public DialogShowHide? DialogueBox => World.Scenes.Loaded.SelectMany(static scene => scene.Roots)
        .SelectMany(static root => root.GetAllInChildren<DialogShowHide>()).FirstOrDefault(static box => box.Group.BlocksRaycasts);

    /// <summary>Plays until so many battles have ended.</summary>
    public void Fight(int battles, Action whenDone)
    {
        IsPlaying = true;
        battlesLeft = battles;
        this.whenDone = whenDone;
    }

    /// <summary>Touches the middle of something for a moment.</summary>
    public IEnumerator Tap(Component target)
    {
        if (PixelOf(target) is not { } pixel) yield break;
        fingers.Down(Finger, pixel);
        yield return new WaitRealSeconds(.08f);
        fingers.Up(Finger, pixel);
        yield return new WaitRealSeconds(.15f);
    }

    /// <summary>Touches the first point and lets go at the last one.</summary>
    public IEnumerator Drag(Vector2[] points)
    {
        const int StepsBetween = 5;
        fingers.Down(Finger, points[0]);
        yield return null;
        for (int i = 0; i < (points.Length - 1) * StepsBetween; i++)
        {
            int at = i / StepsBetween;
            fingers.Move(Finger, Vector2.Lerp(points[at], points[at + 1], (i % StepsBetween + 1) / (float)StepsBetween));
            yield return null;
        }
        yield return new WaitRealSeconds(.05f);
        fingers.Up(Finger, points[^1]);
        yield return null;
    }

    /// <summary>Does what a pointing hand shows. Null: there is none.</summary>
    internal IEnumerator? FollowHand()
    {
        if (FindHand() is not { } hand) return null;
        if (hand != lastHand) (lastHand, followAttempts) = (hand, 0);
        followAttempts = (followAttempts + 1) % (MaxFollowAttempts * 2);
        if (followAttempts > MaxFollowAttempts) return null;
        return Then(hand is PointyFinger finger ? Drag(PixelsOf(finger)) : Tap(hand), 1);
    }

    /// <summary>A finger, or the node on the map that has one of its own; null: nothing that can be tapped is pointed at.</summary>
    internal Component? FindHand()
    {
        if (World.Scenes.Find(MapScene.Name) is { HasContextRun: true } map
            && map.Container.Resolve<ProgressionMapArea>().Object.GetAllInChildren<VellNodeViewEncounter>().Find(static node => node.IsPointedAt) is { } due
            && PixelOf(due) is { } place && FindTapTarget(place) == due.Object) return due;
        if (World.Scenes.Find<PointyFinger>(includeInactive: false) is not { } hand || !hand.HasEnded.IsPending()) return null;
        return hand.ScreenCoordinates.Count > 1 || FindTapTarget(PixelsOf(hand)[0]) != null ? hand : null;
    }

    internal static Vector2 GetPointedPixel(Component hand) => hand is PointyFinger finger ? PixelsOf(finger)[0] : PixelOrDefault(hand);

    static Vector2[] PixelsOf(PointyFinger hand) => [.. hand.ScreenCoordinates.Select(static place => new Vector2(place.X, place.Y))];

    /// <summary>Taps what waits for an answer. Null: nobody does, or something lies over the speech.</summary>
    internal IEnumerator? TapDialogueBox(float rest) => DialogueBox is { } speech ? TapIfUncovered(speech, rest) : null;

    /// <summary>A tap and a rest. Null: something lies on top.</summary>
    internal IEnumerator? TapIfUncovered(Component target, float rest)
    {
        if (PixelOf(target) is not { } pixel) return null;
        for (var taker = FindTapTarget(pixel)?.Transform; taker != null; taker = taker.Parent)
            if (taker == target.Transform) return Then(Tap(target), rest);
        return null;
    }

    /// <summary>Who would take a tap. Null: what lies on top there doesn't, such as the ground of a panel that covers the rest.</summary>
    internal SceneObject? FindTapTarget(Vector2 pixel)
    {
        var touched = HitTest(pixel);
        var taker = touched?.GetInParents<IPointerClickHandler>() as Component ?? touched?.GetInParents<VellNodeView>();
        return taker?.Object;
    }

    /// <summary>What lies on top there. Null: a finger would move what is behind all screens.</summary>
    internal SceneObject? HitTest(Vector2 pixel)
    {
        EventSystem.Current?.RaycastAll(pixel, hits);
        var touched = hits.FirstOrDefault().Object;
        // They would keep a scene that is gone.
        hits.Clear();
        return touched;
    }

    /// <summary>Null: there is none, or it can't be closed yet.</summary>
    internal IEnumerator? LeaveAdvertisement() =>
        World.Scenes.Find<RewardVideoModalDefeat>(includeInactive: false) is { myFadeGroup.Interactable: true } offer ? Then(Tap(offer.declineButton), .5f) :
        World.Scenes.Find<HouseAdScreen>() is { close.Object.IsActiveInHierarchy: true } advertisement ? Then(Tap(advertisement.close), .5f) : null;

    /// <summary>An action and a rest, as people need one.</summary>
    public static IEnumerator Then(IEnumerator action, float rest)
    {
        yield return action;
        yield return new WaitRealSeconds(rest);
    }

    /// <summary>The battles that <see cref="Fight"/> asked for are counted by this.</summary>
    public void BattleEnded()
    {
        if (--battlesLeft == 0) whenDone?.Invoke();
    }

    protected override void Start() => StartRoutine(Play());

    protected override void Frame()
    {
        fingers.Fill(touches);
        World.Input.Touches.AddRange(touches);
    }

    IEnumerator Play()
    {
        while (true)
        {
            if (IsPlaying && NextAction() is { } action) yield return action;
            yield return null;
        }
    }

    IEnumerator? NextAction()
    {
        if (World.Scenes.Find<HouseAdScreen>() != null) return LeaveAdvertisement();
        if (World.Scenes.Find<AgeGateModal>(includeInactive: false) is { ModalFullyOpen: true } birthday) return EnterBirthday(birthday);
        if (IsNewcomer) return Newcomer.NextAction();
        foreach (var (name, next) in players)
            if (World.Scenes.Find(name) is { HasContextRun: true } scene) return IsInTutorial(scene) ? Newcomer.NextAction() : next(scene);
        return null;
    }

    /// <summary>A lesson is on that leads away from the bouts, or has left a screen open.</summary>
    static bool IsInTutorial(Scene scene) => scene.Name is MenuScene.Name or MapScene.Name
        && (!scene.Container.Resolve<TutorialTracker>().IsIdle || scene.Name == MenuScene.Name && !scene.Container.Resolve<PanelNavigationController>().AtRoot);

    /// <summary>Some day a few turns of the year's wheel ago.</summary>
    IEnumerator EnterBirthday(AgeGateModal birthday)
    {
        while (birthday.IsAlive() && !birthday.confirmButton.IsInteractable)
        {
            var year = birthday.Object.GetAllInChildren<RectMask>().Last();
            var middle = PixelOrDefault(year);
            yield return Drag([middle, middle + new Vector2(0, World.Screen.Height * -.12f)]);
            yield return new WaitRealSeconds(1);
        }
        yield return Then(Tap(birthday.confirmButton), 1.5f);
    }

    /// <summary>The middle of something, in pixels of the screen.</summary>
    internal static Vector2 PixelOrDefault(Component target) => PixelOf(target) ?? Vector2.Zero;

    internal static Vector2? PixelOf(Component target)
    {
        if (!target.IsAlive() || target.Object.GetInParents<Canvas>()?.RenderCamera is not { } camera) return null;
        var rect = target.Object.GetOrCreateRect();
        var pixel = camera.WorldToScreen(rect.ToWorld(new(rect.Rect.Center, 0)));
        return new(pixel.X, pixel.Y);
    }
}
