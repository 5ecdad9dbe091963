using System.Collections;
using Vell.Game.Battle;

namespace Vell.Arena;

// This part of the class decides when a bout ends and who wins it.
public sealed partial class CombatTurnManager
{
    /// <summary>Whether an alien without stamina has ended the current bout.</summary>
    bool staminaDecides;

    /// <summary>Whether the bout is decided.</summary>
    /// <param name="staminaValid">Whether an alien without stamina decides the bout. If stamina has ended this bout already, it always does.</param>
    public bool CheckBoutEndConditions(bool staminaValid)
    {
        if (torkStadiumSlotSystem.LeftTorkKnockedOut || torkStadiumSlotSystem.RightTorkKnockedOut) return true;
        // This runs in each frame of a turn, and a loop allocates no memory.
        foreach (var team in controlledTeams)
            if (IsBurst(team) || (staminaValid || staminaDecides) && TorkOf(team).CheckTorkOutOfStamina) return true;
        return false;
    }

    IEnumerator ResolveBout()
    {
        foreach (var team in controlledTeams) team.CombatTeam.ClearAllCombatLogic();
        ClearQueuedLogic();
        var (result, winner) = CalculateResult();
        Publish(TorkCombatBoutPhase.Score);
        boutSummary.FinishBout(result, winner?.CombatTeam.TeamType == TeamType.Player);
        yield return ShowBoutEnd(result, winner);
        // An alien without stamina would lose the next bout before it began.
        foreach (var team in controlledTeams) TorkOf(team).RefillStamina();
    }

    (BoutResult Result, TeamFacade? Winner) CalculateResult()
    {
        // The player's team is checked first, so it wins if both aliens have burst or left the ring.
        foreach (var team in controlledTeams)
        {
            if (IsBurst(OpponentOf(team)))
            {
                team.EncounterScore.AddBurstFinish(1);
                return (BoutResult.BurstFinish, team);
            }
            if (team.Direction == Direction.Right ? torkStadiumSlotSystem.RightTorkKnockedOut : torkStadiumSlotSystem.LeftTorkKnockedOut)
            {
                team.EncounterScore.AddRingOutFinish(1);
                return (BoutResult.RingOutFinish, team);
            }
        }
        foreach (var team in controlledTeams)
        {
            if (!TorkOf(OpponentOf(team)).CheckTorkOutOfStamina || TorkOf(team).CheckTorkOutOfStamina) continue;
            team.EncounterScore.AddStaminaFinish(1);
            return (BoutResult.StaminaFinish, team);
        }
        return (BoutResult.Draw, null);
    }

    static TeamFacade OpponentOf(TeamFacade team) => team.CharacterSystemTargetter.TargetTeamFacade;

    /// <summary>Whether the team's alien has no health left.</summary>
    static bool IsBurst(TeamFacade team) => TorkOf(team).GetMeter(CombatTorkMeterType.Burst).CurrentValue.Current < 1;
}
