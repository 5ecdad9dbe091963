using Vell.Game.Battle;
using Vell.Game.Board;
using Vell.Game.WorldMap;

namespace Vell.Arena;

/// <summary>Turns matched tiles into power for a team's techniques, and into attacks.</summary>
public sealed class CVXMatchProcessor(
    ICombatTeam combatTeam, IEncounterInstance combatEncounter, CombatAbilityPowerMessenger powerMessenger, IAttackRhythmSystem rhythm)
{
    static readonly (TileTags Tag, TileColor Color)[] Charges =
    [
        (TileTags.blueCharge, TileColor.blue), (TileTags.yellowCharge, TileColor.yellow), (TileTags.redCharge, TileColor.red),
    ];

    /// <summary>A tile needs one of these tags to have any effect for the team.</summary>
    public IReadOnlyList<TileTags> EffectiveTags => [.. Charges.Select(static charge => charge.Tag).Where(tag => !IsForbidden(tag))];

    /// <summary>Whether matches of the tile become attacks at all.</summary>
    public static bool BecomesAttack(ITileDataInfo tile) => Array.Exists(Charges, charge => tile.HasTag(charge.Tag));

    public void ProcessMatch(ITileDataInfo tileDataInfo, int tileCount)
    {
        foreach (var (tag, color) in Charges)
        {
            if (!tileDataInfo.HasTag(tag) || IsForbidden(tag)) continue;
            powerMessenger.PowerUp(color, tileCount);
            rhythm.AddAttack(TileColorToTorkSequenceTypeMapper.Map(color), tileCount, tileDataInfo);
        }
    }

    /// <summary>Whether the encounter denies the player tiles with this tag.</summary>
    bool IsForbidden(TileTags tag) =>
        combatTeam.TeamType == TeamType.Player && combatEncounter.EncounterScripting?.ExtraTileSettings?.InvalidTileTags.Contains(tag) == true;
}
