using System.Collections;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Chooses what the robot does in a battle.</summary>
sealed class BattleActions(Robot robot)
{
    /// <summary>Returns the next action, or null if the robot has to wait.</summary>
    public IEnumerator? NextAction(Scene battle)
    {
        if (battle.Find<PausePanel>(includeInactive: false) is { ModalFullyClosed.Current: false }) return null;
        if (battle.Find<BattleResultPanel>(includeInactive: false) is { IsWaiting: true } result) return TapThroughResults(result);
        if (robot.TapDialogueBox(restSeconds: 1.2f) is { } dialogueTap) return dialogueTap;
        if (battle.Container.Resolve<AlienSelectionPanel.Pool>().OpenPanel is { } selection) return ChooseAlien(selection);
        if (battle.Container.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase != VellCombatPhase.Combat) return null;
        return UseAbilityOrSwap(battle) ?? MoveTile(robot, battle);
    }

    /// <summary>Taps through all result screens until the battle is gone.</summary>
    IEnumerator TapThroughResults(BattleResultPanel result)
    {
        robot.CountBattle();
        while (result.IsAlive()) yield return robot.LeaveAdvertisement() ?? robot.FollowHand() ?? Robot.RunAndRest(robot.Tap(result), .4f);
    }

    IEnumerator ChooseAlien(AlienSelectionPanel panel)
    {
        yield return new WaitRealSeconds(.8f);
        var choices = new List<AlienSelectionPanelButton>();
        panel.Object.GetAllInChildren(choices);
        choices.RemoveAll(static choice => !choice.button.IsUsable);
        if (choices.Count > 0) yield return robot.Tap(choices[robot.World.Random.Range(0, choices.Count)].button);
        yield return new WaitRealSeconds(1);
    }

    IEnumerator? UseAbilityOrSwap(Scene battle)
    {
        var abilities = battle.Container.Resolve<VellAbilityManager>();
        var hud = battle.Container.Resolve<BattleHUD>();
        for (int i = 0; i < abilities.AbilityMeters.Count; i++)
            if (abilities.AbilityMeters[i].PercentageValue.Current >= 1 && FindDoorButton(hud, "Ability" + (i + 1)) is { } door) return robot.Tap(door);
        bool canSwap = abilities.SwapMeter.PercentageValue.Current >= 1 && !hud.GetAlienSwitchDoorDisabled();
        return canSwap && FindDoorButton(hud, "Swap") is { } swap ? robot.Tap(swap) : null;
    }

    /// <summary>Returns the button for an ability or for swapping aliens, which the HUD calls doors. Null while the doors are hidden.</summary>
    static Button? FindDoorButton(BattleHUD hud, string name) =>
        hud.Transform.Find("Content/Doors/" + name)!.Object.GetInChildren<BattleDoorUI>()?.ActivationButton;

    /// <summary>Drags a tile so that it makes a match. Returns null if none is possible.</summary>
    internal static IEnumerator? MoveTile(Robot robot, Scene battle)
    {
        var board = battle.Container.Resolve<MatchGridManager>();
        var drag = new DragFinder(board.Get<GridBehaviour>()!).FindDrag();
        return drag.Count == 0 ? null : Robot.RunAndRest(robot.Drag([.. drag.Select(cell => GetPixel(board, cell))]), robot.RestBetweenMoves);
    }

    static Vector2 GetPixel(MatchGridManager board, GridCoordinate cell)
    {
        var pixel = board.GetCellScreenLocation(cell, CellScreenPositionLocation.Center);
        return new(pixel.X, pixel.Y);
    }
}
