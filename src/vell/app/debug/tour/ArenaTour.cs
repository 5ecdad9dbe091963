/*
 * Follows one match and takes pictures at chosen moments, partly by waiting for phases and partly
 * by acting through an ability and the robot. The steps build on each other, so their order
 * matters. PhaseOf and InfoOf read the state afresh at each call and give null while there is
 * none, which lets the waits begin before the arena is loaded.
 */
using System.Collections;
using Vell.Arena;
using Vell.Game.Battle;

namespace Vell.App.Debug;

/// <summary>Takes pictures of a match of the arena, from its launch to the attacks of its first round.</summary>
public static class ArenaTour
{
    public static TourStop Stop { get; } = new(ArenaScene.Entrance.Name, Run);

    static IEnumerator Run(Scene entrance, ScreenPhotos photos)
    {
        var world = entrance.World;
        // While InfoOf gives null, the comparison is false and the wait goes on.
        yield return new WaitUntil(() => InfoOf(world)?.BoutInfo.BoutPhase == TorkCombatBoutPhase.LaunchCountdown);
        yield return new WaitRealSeconds(.7f);
        yield return photos.Take("arena_launch_1");
        yield return new WaitRealSeconds(1.8f);
        yield return photos.Take("arena_launch_2");
        yield return new WaitUntil(() => PhaseOf(world) == TorkCombatRoundPhase.Match);
        yield return new WaitRealSeconds(1.5f);
        yield return photos.Take("arena");
        var robot = world.Container.Resolve<Robot>();
        // Can rely on the arena and its services, because the wait for the match phase has only
        // ended once they were there.
        var fighter = world.Scenes.Find(ArenaScene.Name)!.Container.Resolve<CombatSystem>().LeftTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current!;
        // The steps below need the status effect that is expected from this ability. First throws
        // if the fighter on the left has no "Brace".
        fighter.CombatAbilityGroup.CombatAbilities.First(static technique => technique.BaseEquipment.AssetName == "Brace").RunAbility();
        yield return new WaitUntil(() => world.Scenes.Find<StatusEffectQueueVisual>(includeInactive: false) != null);
        yield return new WaitRealSeconds(1.2f);
        yield return robot.Tap(world.Scenes.Find<StatusEffectQueueVisual>(includeInactive: false)!);
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take("arena_status");
        // The window must have been opened by the tap on the status effect, as a missing one isn't
        // handled here.
        yield return robot.Tap(world.Scenes.Find<TooltipWindow>(includeInactive: false)!);
        // The technique has ended the round, so this waits for the next one.
        yield return new WaitUntil(() => PhaseOf(world) == TorkCombatRoundPhase.Match);
        // The robot plays only from here until the picture of the attack, so that it doesn't
        // interfere with the scripted taps before or the debug view after.
        robot.IsPlaying = true;
        yield return new WaitUntil(() => PhaseOf(world) == TorkCombatRoundPhase.Resolve);
        yield return new WaitRealSeconds(.8f);
        yield return photos.Take("arena_attack");
        robot.IsPlaying = false;
        // Without the debug component the tour ends here, with all pictures but the last.
        if (world.Scenes.Find<VellCombatDebug>() is not { } combatDebug) yield break;
        combatDebug.EnableCombatDebug();
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take("arena_debug");
        combatDebug.DisableCombatDebug();
    }

    /// <summary>
    /// Null outside of a round, so a wait for a certain phase also lasts through the countdown.
    /// </summary>
    static TorkCombatRoundPhase? PhaseOf(World world) =>
        InfoOf(world)?.BoutInfo is { BoutPhase: TorkCombatBoutPhase.Round } bout ? bout.RoundInfo.Phase : null;

    /// <summary>
    /// Checks for services first, since the scene can be found before its container is ready to
    /// resolve anything.
    /// </summary>
    static TorkCombatEncounterInfo? InfoOf(World world) =>
        world.Scenes.Find(ArenaScene.Name) is { HasServices: true } scene ? scene.Container.Resolve<CombatSystem>().CombatTurnManager.EncounterInfo.Current : null;
}
