namespace Vell.Arena;

/// <summary>A match that the computer makes.</summary>
/// <param name="timesMatched">How many tiles the match consists of.</param>
public readonly record struct AIMatchInfo(int timesMatched, VellTileData tileMatched);

/// <summary>Chooses the matches of a hero whom the computer plays.</summary>
public sealed class AIBrains(IAIProfile aiProfile, ICombatTeam combatTeam)
{
    const int MatchesInATurn = 3, SmallestMatch = 3, LargestMatch = 4;

    public IAIProfile AiProfile => aiProfile;

    /// <summary>Creates random matches, of those tiles of the fighting alien that become attacks.</summary>
    public IReadOnlyList<AIMatchInfo> CreateMatches()
    {
        var tiles = combatTeam.CurrentCombatTorkInstance.Current!.Representation.AlienBase.AlienTiles.Where(CVXMatchProcessor.BecomesAttack).ToList();
        if (tiles.Count == 0) return [];
        var random = World.Current.Random;
        return [.. Enumerable.Range(0, MatchesInATurn).Select(
            _ => new AIMatchInfo(random.Range(SmallestMatch, LargestMatch + 1), tiles[random.Range(0, tiles.Count)]))];
    }

    public sealed class Factory : Factory<IAIProfile, AIBrains>;
}
