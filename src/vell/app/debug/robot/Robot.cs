using System.Collections;
using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;

namespace Vell.App.Debug;

/// <summary>
/// A player with one finger. It sees where things are and touches the screen there, so that the game can't tell it from a person.
/// </summary>
[CallbackOrder(Frame = -1001)]
public sealed class Robot : Component
{
    const long Finger = 77;

    readonly FingerTracker fingers = new();
    readonly List<Touch> touches = [];
    Action? whenDone;
    int battlesLeft;

    /// <summary>Plays by itself while this is on.</summary>
    public bool IsPlaying { get; set; }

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
        if (Pixel(target) is not { } pixel) yield break;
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
        if (World.Scenes.Find(BattleScene.Name) is not { HasContextRun: true } battle) return null;
        if (battle.Find<BattleOutcomePanel>(includeInactive: false) is { IsReady: true } outcome) return GoOn(outcome);
        if (battle.Find<DialogShowHide>(includeInactive: false) is { Group.BlocksRaycasts: true } speech) return Then(Tap(speech), 1.2f);
        if (battle.Container.Resolve<AlienSelectionPanel.Pool>().OpenPanel is { } selection) return Choose(selection);
        if (battle.Container.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase != VellCombatPhase.Combat) return null;
        return UseDoor(battle) ?? MoveTile(battle);
    }

    IEnumerator GoOn(BattleOutcomePanel outcome)
    {
        if (--battlesLeft == 0) whenDone?.Invoke();
        yield return Tap(outcome.again);
        while (outcome.IsAlive()) yield return null;
    }

    IEnumerator Choose(AlienSelectionPanel panel)
    {
        yield return new WaitRealSeconds(.8f);
        var choices = new List<AlienSelectionPanelButton>();
        panel.Object.GetAllInChildren(choices);
        choices.RemoveAll(static choice => !choice.button.IsInteractable);
        if (choices.Count > 0) yield return Tap(choices[World.Random.Range(0, choices.Count)].button);
        yield return new WaitRealSeconds(1);
    }

    IEnumerator? UseDoor(Scene battle)
    {
        var abilities = battle.Container.Resolve<VellAbilityManager>();
        var hud = battle.Container.Resolve<BattleHUD>();
        for (int i = 0; i < abilities.AbilityMeters.Count; i++)
            if (abilities.AbilityMeters[i].PercentageValue.Current >= 1 && Door(hud, "Ability" + (i + 1)) is { } door) return Tap(door);
        bool canSwap = abilities.SwapMeter.PercentageValue.Current >= 1 && !hud.GetAlienSwitchDoorDisabled();
        return canSwap && Door(hud, "Swap") is { } swap ? Tap(swap) : null;
    }

    /// <summary>Null while the doors are away.</summary>
    static Button? Door(BattleHUD hud, string name) =>
        hud.Transform.Find("Content/Doors/" + name)!.Object.GetInChildren<BattleDoorUI>()?.ActivationButton;

    IEnumerator? MoveTile(Scene battle)
    {
        var board = battle.Container.Resolve<MatchGridManager>();
        var drag = new BoardEye(board.Get<GridBehaviour>()!).FindDrag();
        return drag.Count == 0 ? null : Then(Drag([.. drag.Select(cell => Pixel(board, cell))]), .35f);
    }

    static IEnumerator Then(IEnumerator action, float rest)
    {
        yield return action;
        yield return new WaitRealSeconds(rest);
    }

    static Vector2 Pixel(MatchGridManager board, GridCoordinate cell)
    {
        var pixel = board.GetCellScreenLocation(cell, CellScreenPositionLocation.Center);
        return new(pixel.X, pixel.Y);
    }

    static Vector2? Pixel(Component target)
    {
        if (!target.IsAlive() || target.Object.GetInParents<Canvas>()?.ShownBy is not { } camera) return null;
        var rect = target.Object.MakeRect();
        var pixel = camera.WorldToScreen(rect.ToWorld(new(rect.Rect.Center, 0)));
        return new(pixel.X, pixel.Y);
    }
}
